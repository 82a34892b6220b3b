/*
 * Draws two swaying party pieces: a string of triangular flags and a star-shaped piñata with a
 * face. Both use room units and turn about (120, 0) at the ceiling, so cord and decoration swing
 * as one.
 */
import {
  At,
  cyclePick,
  Dot,
  each,
  fivePointStarPath,
  Line,
  Oval,
  Shape,
  times,
  type Point,
} from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const FLAGS = 9

/**
 * The same curve as the string's path "M80 3Q120 30 160 3", written as a function: halfway along
 * gives (120, 16.5). The flags leave the string if only one of the two changes.
 */
const onString = (along: number): Point => [80 + 80 * along, 3 + 54 * along * (1 - along)]

export function BandeirinhasArt({ c }: RoomArtProps) {
  return (
    <SwayGroup x={120} y={0} deg={1.2} dur={5}>
      <Shape d="M80 3Q120 30 160 3" stroke="#78716c" sw={0.8} />
      {times(FLAGS, (flag) => {
        // The half step keeps the flags off the end knots: the nine run from 1/18 to 17/18.
        const along = (flag + 0.5) / FLAGS
        const [x, y] = onString(along)
        // A point slightly further on gives the string's slope, so a flag's top edge lies along
        // it: the first flag turns about 31 degrees, the middle one almost none.
        const [nextX, nextY] = onString(along + 0.01)
        return (
          <At x={x} y={y} turn={(Math.atan2(nextY - y, nextX - x) * 180) / Math.PI}>
            <Shape d="M-4 0H4L0 10Z" fill={cyclePick(c, flag)} />
            <Shape d="M0 0H4L2 10Z" fill="#000" o={0.1} />
          </At>
        )
      })}
      {each([80, 160], (x) => (
        <Dot x={x} y={3} r={1.4} fill="#78716c" />
      ))}
    </SwayGroup>
  )
}

const pinataStar = (r: number) => fivePointStarPath(120, 30, r, 0.48)
/**
 * The loose ends of the short threads in PinataArt's first path, where the streamers start. Move
 * both together.
 */
const STREAMERS = [
  [107, 39],
  [133, 39],
  [112, 46],
  [128, 46],
]

/**
 * The cord stops at y = 13, as high as the outer star reaches: 30 - 17. A new radius needs a new
 * cord length.
 */
export function PinataArt({ c: [paper, fringe, centre] }: RoomArtProps) {
  return (
    <SwayGroup x={120} y={0} deg={7} dur={3.2}>
      <Shape d="M120 0V13M107 39l5-3M133 39l-5-3M112 46v-5M128 46v-5" stroke="#a8a29e" sw={0.8} />
      <Shape d={pinataStar(17)} fill={paper} stroke="#9d174d" sw={0.8} />
      <Shape d={pinataStar(13.5)} stroke={fringe} sw={1.6} strokeDasharray="1.6 1.2" />
      <Shape d={pinataStar(9)} fill={centre} o={0.9} />
      {each(STREAMERS, ([x, y], streamer) => (
        <Line
          d={`M${x} ${y}q-2 2-1.4 4t-1 4M${x} ${y}q.4 1.8 1.4 3.5t.8 3.5`}
          stroke={streamer % 2 ? centre : fringe}
        />
      ))}
      {each([116.5, 123.5], (x) => (
        <Dot x={x} y={29} r={1.1} fill="#1f2937" />
      ))}
      <Line d="M117.5 32Q120 34 122.5 32" stroke="#1f2937" sw={0.8} />
      {each([114.5, 125.5], (x) => (
        <Oval x={x} y={31.6} rx={1.4} ry={0.8} fill="#fb7185" o={0.7} />
      ))}
    </SwayGroup>
  )
}
