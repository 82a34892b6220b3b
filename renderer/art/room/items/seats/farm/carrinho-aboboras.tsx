/*
 * Draws a wooden cart loaded with pumpkins. The shaft and pumpkins are painted before the cart
 * body, whose front and rim hide the parts that reach into it, and the wheel goes on last. The uid
 * prefix keeps the gradient and clip ids of one drawing apart from those of another.
 */
import {
  At,
  Box,
  Clip,
  Dot,
  each,
  GroundShadow,
  Line,
  Linear,
  Oval,
  path,
  seriesPath,
  Shape,
  sinHash,
  times,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const WOOD_EDGE = '#5e4023'

/**
 * Painted in this order, so the largest ends up in front of the other two. The seed bends the stem
 * and also completes the clip id, so it must stay unique within the list.
 */
const PUMPKINS = [
  { x: 26, y: 103, r: 13, seed: 1 },
  { x: 64, y: 104, r: 12, seed: 2 },
  { x: 44, y: 95, r: 15, seed: 3 },
]

/**
 * Seams follow the body's taper: each starts 1.8 further right and is 3.4 shorter, going from 69
 * long at y 114 to 62.2 at y 128.
 */
const SEAMS = seriesPath(3, (seam) => path`M${9.4 + 1.8 * seam} ${114 + 7 * seam}h${69 - 3.4 * seam}`)

export function CarrinhoAboborasArt({ c: [wood, pumpkin, green], uid }: RoomArtProps) {
  // The ribs need the clip, as the outer ones, centred at 0.62 of the radius, are taller than the
  // pumpkin is there. The '-wheel' gradient fills the cart body, not the wheel. Four spokes span
  // the full diameter at steps of 45 degrees, so they read as eight.
  return (
    <g>
      <Linear id={`${uid}-wheel`} stops={['#b98a55', wood]} />
      <GroundShadow cx={50} cy={146} rx={42} ry={3.6} />
      <Line d="M72 122L96 138" stroke="#6b4423" sw={3.2} />
      <Line d="M90 134L96 146" stroke="#6b4423" sw={2.4} />
      {each(PUMPKINS, ({ x, y, r, seed }) => (
        <At x={x} y={y}>
          <Oval rx={r} ry={0.86 * r} fill={pumpkin} stroke="#c2410c" sw={0.6} />
          <Clip id={`${uid}-pumpkin${seed}`} shape={<Oval rx={r} ry={0.86 * r} />}>
            {each([-0.62, -0.25, 0.25, 0.62], (rib) => (
              <Oval x={rib * r} rx={0.26 * r} ry={0.84 * r} stroke="#c2410c" sw={0.5} o={0.7} />
            ))}
          </Clip>
          <Oval x={-0.35 * r} y={-0.35 * r} rx={0.22 * r} ry={0.14 * r} fill="#fff" o={0.32} />
          <Line d={path`M0 ${-0.8 * r}q${3 * sinHash(seed) - 1.5} -3 2 -4.4`} stroke={green} sw={1.6} />
        </At>
      ))}
      <Shape d="M60 94Q65 85.6 73 90.6Q68 99 60 94Z" fill={green} stroke="#365314" sw={0.5} />
      <Line d="M22 92Q17 86 21 83C25 81 28 85 26 88" stroke={green} sw={0.8} />

      <Shape d="M8 108H80L74 134H16Z" fill={url(`${uid}-wheel`)} stroke={WOOD_EDGE} sw={0.8} />
      <Shape d={SEAMS} stroke={WOOD_EDGE} sw={0.55} />
      <Shape d="M22 108l1 26M44 108v26M66 108l-1 26" stroke={WOOD_EDGE} sw={0.45} o={0.7} />
      <Box x={6} y={105.5} w={76} h={3.5} r={1.2} fill="#8a6238" stroke={WOOD_EDGE} sw={0.5} />
      <At x={34} y={135}>
        <Dot r={11} fill="#57534e" stroke="#1c1917" sw={0.7} />
        <Dot r={8.4} fill="#a87c49" stroke={WOOD_EDGE} sw={0.5} />
        {times(4, (spoke) => (
          <Shape d="M0-8V8" turn={45 * spoke} stroke={WOOD_EDGE} sw={1.1} />
        ))}
        <Dot r={2} fill="#44403c" />
      </At>
    </g>
  )
}
