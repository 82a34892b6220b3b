/*
 * Draws a tiered garden fountain with falling water, a bird and flowers in the room corner.
 * FonteJardimArt stacks a basin, two Bowls and a finial from the bottom up, then lays the moving
 * water over them. Water is drawn for the right side only and mirrored by BothSides. The falls are
 * fixed coordinates, so they have to agree with the heights and widths given to the bowls.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  BothSides,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
  SIDES,
  times,
  TwinkleDot,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import { Flower, Leaf } from '../../../blocks/garden.tsx'
import { Ripples } from '../../../blocks/ripples.tsx'
import { Songbird } from '../../../blocks/songbird.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Five falls, each written downwards so that the dashes run down. They link the levels: the second
 * goes from the top bowl's rim at y -58 to the middle bowl at -41, and the third from there to the
 * basin at -16.
 */
const FALLS = 'M0-70C2-86 9-80 9-60M10-58Q15-57 15-41M18-38.4Q23-36 22.4-16M5-56.6Q7-52 7-40M9-36Q11-30 11-14'

function Bowl({
  uid,
  y,
  half,
  depth,
  stone,
  water,
}: {
  uid: string
  y: number
  /**
   * Half the bowl's width; the water is 1.4 narrower on each side, so it must stay above that.
   */
  half: number
  depth: number
  stone: string
  water: string
}) {
  // The body is the lower half of an ellipse, and the rim painted over it hides the tops of the
  // flutes. Flutes are numbered from -2 to 2 around the centre: with half 18 the outer one starts
  // at x 12.96 and closes in to 4.32 near the foot, while the middle one is straight.
  return (
    <At y={y}>
      <Shape d={`M${-half} 0A${half} ${depth} 0 0 0 ${half} 0Z`} {...lit(uid, stone)} />
      <Line
        d={seriesPath(
          5,
          (flute) =>
            path`M${0.36 * half * (flute - 2)} 1Q${0.32 * half * (flute - 2)} ${0.65 * depth} ${0.12 * half * (flute - 2)} ${depth - 0.6}`,
        )}
        stroke={darker(stone, 0.3)}
        sw={0.45}
      />
      <Oval rx={half + 0.6} ry={0.2 * half} {...inked(lighter(stone, 0.4))} />
      <Oval y={-0.1} rx={half - 1.4} ry={0.13 * half} fill={water} />
    </At>
  )
}

export function FonteJardimArt({ c: [stone, water, trim], uid }: RoomArtProps) {
  const bowl = { uid, stone, water }
  // Each stem comes after the bowl it stands in and before the bowl it carries, which hides both
  // its ends. The dashes repeat every 2.4 + 3.6 = 6 units, matching the offset's run from 6 to 0.
  // Three drops start 0.5 seconds apart on a 1.5 second arc; their fade needs the same duration
  // and start, so that a drop stays solid for the first half and vanishes as it lands.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[stone, water, trim]} />
      <GroundShadow cx={0} cy={0} rx={29} />
      <Shape d="M-28-5V-2Q0 5 28-2V-5Z" {...lit(uid, trim)} />
      <Shape d="M-26.6-15V-4Q0 2.6 26.6-4V-15Z" {...lit(uid, stone)} />
      <BothSides>
        <Shape d="M1.4-8.2L10.6-8.6V-3.4L1.4-2.8ZM13.4-8.8L23.6-10.4V-5.4L13.4-3.8Z" {...inked(trim, 0.3)} />
      </BothSides>
      <Oval y={-15} rx={28} ry={5.4} {...inked(lighter(stone, 0.4))} />
      <Oval y={-15.2} rx={25} ry={3.8} {...lit(uid, water)} />
      {each(SIDES, (side) => (
        <Ripples x={15 * side} y={-14.8} reach={8} />
      ))}
      <Shape d="M-3-33Q-2-29-4.6-25T-3-19L-6-15Q0-13 6-15L3-19Q7.2-21 4.6-25T3-33Z" {...lit(uid, stone)} />
      <Line d="M-3.4-19h6.8M-3.2-29.6h6.4" stroke={trim} sw={1.4} />
      <Bowl {...bowl} y={-39} half={18} depth={8.4} />
      <Shape
        d="M-2-54Q-1.4-50-3.2-47T-2-42.4L-3.6-39.4Q0-38 3.6-39.4L2-42.4Q5-44 3.2-47T2-54Z"
        {...lit(uid, stone)}
      />
      <Bowl {...bowl} y={-58.6} half={10.4} depth={6} />
      <Shape d="M-2-58.6L-1-62C-6-64-3-69 0-72C3-69 6-64 1-62L2-58.6Z" {...lit(uid, trim)} />
      <BothSides>
        <Line d={FALLS} stroke={water} sw={1.7} o={0.8} />
        <Line d={FALLS} stroke="#fff" sw={0.65} strokeDasharray="2.4 3.6">
          <AnimAttr a="stroke-dashoffset" v={[6, 0]} d={0.5} />
        </Line>
        {times(3, (drop) => (
          <Dot r={0.7} fill={lighter(water, 0.5)}>
            <AnimMotion path={`M0-72Q${5 + 2 * drop} -94 ${13 + 2 * drop} -68`} d={1.5} b={0.5 * drop} />
            <Fade v={[1, 1, 0]} d={1.5} b={0.5 * drop} />
          </Dot>
        ))}
        <Line d="M20.4-16l1-1.4l1 1l1.4-1.2l.6 1.6M9-14l1-1.4l1 1l1.4-1.2l.6 1.6" stroke="#fff" sw={0.7}>
          <Fade v={[1, 0.3, 1]} d={0.7} />
        </Line>
      </BothSides>
      <At x={-16} y={-38.4} scale={0.95}>
        <Songbird color="#fb7185" />
      </At>
      {each(
        [
          [-26, -1, -110],
          [-25, -1, -60],
          [-22, 0, -20],
          [25, -1, -75],
          [24, 0, -130],
          [21, 1, -170],
        ],
        ([x, y, turn]) => (
          <Leaf x={x} y={y} length={7.4} turn={turn} color="#4d9a3a" />
        ),
      )}
      <Flower x={-24} y={-2.4} r={3} color="#f9a8d4" />
      <Flower x={23} y={-1.6} r={2.8} color="#fde047" heart="#f97316" />
      <Oval x={2} y={-12.6} rx={3.6} ry={1} fill="#4d9a3a" />
      <Flower x={2} y={-13.8} r={1.8} color="#fdf2f8" />
      {each(
        [
          [-9, -76],
          [16, -50],
          [-17, -20],
        ],
        ([x, y], glint) => (
          <TwinkleDot x={x} y={y} begin={-0.9 * glint} />
        ),
      )}
    </At>
  )
}
