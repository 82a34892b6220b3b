/*
 * Draws a bamboo water feature: a spout feeds a rocking cane, which tips into a stone basin with a
 * carp and a lotus. Cane and Stream are the building blocks; canes are drawn lying down and then
 * turned or moved into place. The pouring water and the rocker share the timing in ROCK, so they
 * stay in step without any code running between frames. Painting goes from back to front.
 */
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
  Sliding,
  Turning,
  TwinkleDot,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { Ripples } from '../../../blocks/ripples.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** The rocker fills slowly, tips, pours and knocks back on its stone. */
const ROCK = { d: 6, k: [0, 0.6, 0.7, 0.82, 0.88, 0.92, 1] }
/**
 * Horizontal position, length and girth. Both stand on y -4, so the first one's top is at -84.
 */
const STALKS = [
  [22, 80, 3],
  [15.4, 68, 2.4],
]
/**
 * Leaf base and direction. The x values repeat those of the stalks, so a moved stalk needs its
 * leaves moved too.
 */
const SHOOTS = [
  [22, -74, -150],
  [22, -74, -110],
  [22, -74, 170],
  [22, -60, -60],
  [15.4, -66, -160],
  [15.4, -66, 160],
  [22, -46, -55],
  [22, -79, -50],
]
const PEBBLES = [
  [-24, -3, 4],
  [-17, -1.4, 4.6],
  [-8, -0.8, 4],
  [1, -1, 5],
  [10, -1.4, 4],
]

/** Lies along the x axis from the origin, with a node every ten units. */
function Cane({ length, girth, color }: { length: number; girth: number; color: string }) {
  // Nodes sit at 8, 18, 28 and so on. The count keeps the last one at least 5 units from the end:
  // length 35 gives 3 nodes, the last at 28, and a cane shorter than 13 gets none.
  const nodes = seriesPath(
    Math.floor((length - 3) / 10),
    (node) => path`M${8 + 10 * node} ${-girth / 2}v${girth}`,
  )
  return (
    <>
      <Box y={-girth / 2} w={length} h={girth} r={0.8} {...inked(color, 0.4)} />
      <Glint d={path`M1.4 ${-girth / 5}H${length - 1.4}`} sw={girth / 5} o={0.3} />
      <Line d={nodes} stroke={darker(color, 0.4)} sw={0.9} />
    </>
  )
}

function Stream({ d, color }: { d: string; color: string }) {
  // The dash pattern is 2 + 3 = 5 long, so shifting it from 5 to 0 repeats without a jump. A
  // falling offset moves the dashes along the path, so paths must be written from top to bottom
  // for water to fall.
  return (
    <>
      <Line d={d} stroke={color} sw={1.5} />
      <Line d={d} stroke="#fff" sw={0.5} strokeDasharray="2 3">
        <AnimAttr a="stroke-dashoffset" v={[5, 0]} d={0.4} />
      </Line>
    </>
  )
}

export function FonteBambuArt({ c: [bamboo, water, stone], uid }: RoomArtProps) {
  const dry = lighter(bamboo, 0.3)
  // Value lists used with ROCK need seven entries, one for each key time. The rocker eases from 38
  // to 34 degrees until 3.6 seconds, tips to -24 by 4.2, holds until 4.92, then swings back with a
  // small bounce; the second stream is visible only around that tilt. Its mouth, 17 units left of
  // the pivot (8, -32), is near (-5.4, -42) at rest, where the first stream ends, and near (-7.5,
  // -25) when tipped, where the pouring starts. Changing the pivot, angles or length means moving
  // both streams.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[stone, water]} />
      <GroundShadow cx={0} cy={0} rx={28} />
      {each(STALKS, ([x, length, girth]) => (
        <At x={x} y={-4} turn={-90}>
          <Cane length={length} girth={girth} color={darker(bamboo, 0.12)} />
        </At>
      ))}
      <SwayGroup x={22} y={-50} deg={2} dur={4}>
        {each(SHOOTS, ([x, y, turn]) => (
          <Leaf x={x} y={y} length={10.4} turn={turn} girth={0.24} color={bamboo} />
        ))}
      </SwayGroup>
      {/* The spout, on its post */}
      <At x={-23} y={-8} turn={-90}>
        <Cane length={58} girth={5} color={bamboo} />
      </At>
      <At x={-27} y={-60} turn={10}>
        <Cane length={20} girth={3.8} color={dry} />
        <Oval x={20} rx={1} ry={1.8} fill={darker(bamboo, 0.55)} />
      </At>
      <Line d="M-25.4-62l4.8 5.4m0-5.4l-4.8 5.4" stroke="#3f2a1d" sw={0.9} />
      {/* The basin, with a carp and a lotus */}
      <Shape d="M-27-15C-28-4-20-1-7-1S14-4 13-15Z" {...lit(uid, stone)} />
      <Oval x={-7} y={-15} rx={20} ry={6} {...inked(lighter(stone, 0.25))} />
      <Oval x={-7} y={-15} rx={17} ry={4.4} {...lit(uid, water)} />
      <Line d="M-21-7.6q3 1.6 6 1.6M3-6.6l4-1.4" stroke="#65a30d" sw={1.6} />
      <Ripples x={-8} y={-15} reach={10} />
      <Sliding v="-4 -13.4;0 -13;-4 -13.4" d={5} ease>
        <Shape d="M-4 0Q-1-2.2 2-.3L4-1.4V1.4L2 .3Q-1 2.2-4 0Z" fill="#f97316" />
        <Oval x={-1} rx={0.9} ry={0.8} fill="#fff" />
      </Sliding>
      <Oval x={-18} y={-14.6} rx={4.4} ry={1.4} fill="#3f8f3a" />
      {each([-155, -25, -120, -60, -90], (turn) => (
        <Leaf x={-18} y={-14.8} length={4.6} turn={turn} color="#f9a8d4" />
      ))}
      <Stream d="M-7.4-56q2 1 2 6V-42" color={water} />
      <g opacity={0}>
        <Fade v={[0, 0, 1, 1, 0, 0, 0]} {...ROCK} />
        <Stream d="M-5.4-42V-29M-7.6-25q-1.4 3-1 10" color={water} />
      </g>
      <Shape d="M14-1Q13-17 20-19Q28-19 28-1Z" {...lit(uid, stone)} />
      <Shape d="M15.6-15q3-6 9-2.6q-3 3.6-9 2.6Z" fill="#65a30d" />
      <At x={8} y={-32}>
        <Turning v={[38, 34, -24, -24, 38, 32, 38]} {...ROCK}>
          <At x={-17}>
            <Cane length={35} girth={5.4} color={dry} />
            <Oval
              x={1}
              y={-0.4}
              rx={3}
              ry={2.4}
              turn={-30}
              fill={darker(bamboo, 0.55)}
              stroke={lighter(bamboo, 0.6)}
              sw={0.7}
            />
          </At>
        </Turning>
      </At>
      <At x={8} y={-3} turn={-90}>
        <Cane length={32} girth={3.8} color={bamboo} />
      </At>
      <Dot x={8} y={-32} r={1.2} fill="#3f2a1d" />
      {each(PEBBLES, ([x, y, rx], pebble) => (
        <Oval x={x} y={y} rx={rx} ry={2.4} {...inked(lighter(stone, pebble % 2 ? 0.5 : 0.2), 0.4)} />
      ))}
      <TwinkleDot x={-2} y={-18} />
    </At>
  )
}
