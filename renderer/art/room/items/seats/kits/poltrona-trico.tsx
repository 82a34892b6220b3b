/*
 * Draws a knitted armchair with a patterned band, and a ball of wool joined to it by a strand. The
 * knit texture is line work laid over filled shapes: a helper repeats small Vs in rows, and a clip
 * trims them to the curved back. The band covers the stitches behind it, and the seat and arms are
 * painted afterwards over the foot of the back.
 */
import {
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  GroundShadow,
  heartPath,
  Line,
  path,
  seriesPath,
  Shape,
  times,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Fill, clip and darker outline of the backrest. The outline is drawn after the clipped pattern,
 * which would otherwise cover its inner half.
 */
const BACK = 'M-23-20V-46Q-23-61 0-61T23-46V-20Z'

/** Rows of knitted Vs, from their upper left corner. */
const stitches = (x: number, y: number, columns: number, rows: number) =>
  seriesPath(rows, (row) => path`M${x} ${y + 3 * row}${'l1.2 1.8l1.2-1.8m1.1 0'.repeat(columns)}`)

export function PoltronaTricoArt({ c: [wool, cream, wood], uid }: RoomArtProps) {
  // knit fills a surface, while purl is just a stroke for the stitches, ribs and curls drawn on
  // top of it.
  const [knit, purl] = [lit(uid, wool), { stroke: lighter(wool, 0.22), sw: 0.6 }]
  // The x after the spread replaces the anchor's own, making room for the wool on the right. The
  // stitches overshoot on purpose of coverage: 14 Vs of 3.5 make 49 from -24, past the back's edge
  // at 23, and the clip trims them. The band's zigzag has 12 teeth of 4, exactly its width of 48.
  // Its motifs stand at -13, 0 and 13; 0 is falsy, so the middle gets the heart and the others get
  // four crossed lines.
  return (
    <At {...SLOT_ANCHOR.assento} x={46}>
      <Lighting uid={uid} colors={[wool, cream]} />
      <GroundShadow cx={4} cy={-0.5} rx={41} />
      <BothSides>
        <Shape d="M19-8h7q1 4-1.6 8h-3.8Q18-4 19-8Z" {...inked(wood)} />
      </BothSides>
      <Shape d={BACK} {...knit} />
      <Clip id={`${uid}-back`} shape={BACK}>
        <Line d={stitches(-24, -61, 14, 13)} {...purl} />
        <Box x={-24} y={-50} w={48} h={15} fill={cream} />
        <Shape d={`M-24-50${'l2 2l2-2'.repeat(12)}ZM-24-35${'l2-2l2 2'.repeat(12)}Z`} fill={wool} />
        {each([-13, 0, 13], (x) => (
          <At x={x} y={-42.5}>
            {x ? (
              times(4, (arm) => (
                <Line
                  d="M-3.6 0H3.6"
                  turn={45 * arm}
                  stroke={wool}
                  sw={0.9}
                  strokeDasharray="1.8 1.8 0 1.8"
                />
              ))
            ) : (
              <Shape d={heartPath(0, 0, 4)} fill={wool} />
            )}
          </At>
        ))}
      </Clip>
      <Shape d={BACK} stroke={darker(wool, 0.4)} sw={0.6} />
      <Box x={-24} y={-17} w={48} h={11} r={3} {...knit} />
      <Line d={seriesPath(15, (rib) => `M${-21 + 3 * rib} -14v6.4`)} {...purl} />
      <Box x={-21} y={-26} w={42} h={11} r={5} {...lit(uid, cream)} />
      <Line d={stitches(-17, -23, 10, 2)} stroke={darker(cream, 0.2)} sw={0.6} />
      <BothSides>
        <Shape d="M19-9V-28C15-41 36-42 34-30Q33-26 31-25L30-9Q30-6 27-6H22Q19-6 19-9Z" {...knit} />
        <Line d="M25-25q-5 2.6 0 5.4t0 5.4t0 5.4M25-25q5 2.6 0 5.4t0 5.4t0 5.4" stroke={cream} sw={1} />
        <Line d="M26-31.4c2 0 1.6-3-.6-2.8c-4 .4-3.4 6 .6 5.8c5-.4 5.4-6.4 1-8" {...purl} sw={0.8} />
      </BothSides>
      {/* The ball of wool is still attached */}
      <Line d="M30-12C36-10 28 1 38-1" stroke={cream} sw={0.7} />
      <Rod d="M39-4L37-18M40-4L46-16" color={wood} sw={0.6} />
      <Line d="M37-18h0M46-16h0" stroke="#facc15" sw={2} />
      <Dot x={40} y={-5.6} r={5.6} {...lit(uid, cream)} />
      <Line
        d="M35.4-8q5-1 9 5M37-10q5 0 8.2 5M35-5q4-.6 7 4.4M36.4-1.8l2-2.4M43.6-9.6l-1.4 1.4"
        stroke={darker(cream, 0.3)}
        sw={0.45}
      />
    </At>
  )
}
