/*
 * Draws hanging light orbs with three fairies flying closed loops among them, each followed by
 * fading dots. `ORBS`, `FLIGHTS` and `TRAIL` hold the layout and timing, and the component expands
 * them into shapes. A fairy and her trail share one `loop` and one `dur`, which keeps the dots on
 * her path lap after lap.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  BothSides,
  cyclePick,
  Dot,
  each,
  Fade,
  Line,
  Oval,
  path,
  Scaling,
  Shape,
} from '../../../../kit/index.ts'
import { decorStarPath, DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * `hook` is where the wire meets the ceiling and `x`, `y` the orb's centre. The wire's bend also
 * depends on the place in this list: the first bows left (control x 99 - 4 = 95), the middle gets
 * no push and the last bows right (141.5 + 4 = 145.5).
 */
const ORBS = [
  { hook: 100, x: 98, y: 22, begin: 0 },
  { hook: 120, x: 121, y: 38, begin: 0.9 },
  { hook: 141, x: 142, y: 20, begin: 1.7 },
]
/** A loop is measured from where its fairy starts, so that she is there in a still picture too. */
const FLIGHTS = [
  { x: 100, y: 32, dur: 6.5, loop: 'M0 0C4-12 22-15 29-6C36 4 20 8 9 7.3C1 7-3 5 0 0Z' },
  { x: 124, y: 14, dur: 5.2, loop: 'M0 0C6-6 17-4 16.3 3C15 11 2 11-3 7C-6 4-3 3 0 0Z' },
  { x: 90, y: 10, dur: 7.4, loop: 'M0 0C4 9 18 11 22 2C24-7 6-8 0 0Z' },
]
/** `lag` is in seconds behind the fairy. */
const TRAIL = [
  { lag: 0.28, r: 1.7, o: 0.65 },
  { lag: 0.56, r: 1.25, o: 0.47 },
  { lag: 0.84, r: 0.8, o: 0.29 },
]

function Fairy({ dress, wings, light }: { dress: string; wings: string; light: string }) {
  // Drawn around the origin because AnimMotion carries the group along the loop and the
  // surrounding At adds the starting point. The light dot comes first so that it glows behind her,
  // and the star ends up at the tip of the wand.
  return (
    <>
      <Dot r={9} fill={light} o={0.16} />
      <Scaling v="1 1;0.45 1;1 1" d={0.35}>
        <BothSides>
          <Shape d="M0 0C3-7 11-7.5 10.3-2C9.5 2.5 4 2.5 0 0Z" fill={wings} o={0.8} />
        </BothSides>
      </Scaling>
      <Shape d={trapezoidPath([0.5, -1.8, 1.8], [7.5, -4.2, 4.2])} fill={dress} />
      <Dot y={-2.6} r={2.4} fill={light} />
      <Line d="M-2.2-3.6Q0-5.8 2.2-3.6" stroke={dress} sw={1.2} />
      <Shape d="M2 2L6-1" stroke={light} sw={0.7} />
      <Shape d={decorStarPath(6.6, -3.4, 1.6)} fill="#fff" />
    </>
  )
}

export function FadasLuzArt({ c: [pink, cyan, light] }: RoomArtProps) {
  // The third fairy asks for index 3 for her wings, past the end of the two colours, so this
  // relies on `cyclePick` wrapping round. Asking for `at + 1` gives wings the other colour than
  // the dress.
  const hue = (index: number) => cyclePick([pink, cyan], index)
  // Each trail dot gets an offset of one lap less its lag, 6.5 - 0.28 = 6.22 s for the first dot
  // of the first fairy, so it follows any change to `dur`. The loops end where they begin, which
  // avoids a jump at the end of a lap.
  return (
    <g>
      <Oval x={120} y={24} rx={34} ry={24} fill={pink} o={0.06}>
        <Fade v={[0.06, 0.16, 0.06]} d={4} />
      </Oval>
      {each(ORBS, ({ hook, x, y, begin }, at) => (
        <>
          <Shape
            d={path`M${hook} 0Q${(hook + x) / 2 + 4 * (at - 1)} ${0.45 * y} ${x} ${y - 3}`}
            stroke={light}
            sw={0.8}
            o={0.8}
          />
          <Shape d={path`M${x} ${y / 2}l-3-1.4l2.4-2.4Z`} fill="#86efac" o={0.85} />
          <Dot x={x} y={y} r={6} fill={hue(at)} o={0.18}>
            <AnimAttr a="r" v={[6, 10, 6]} d={2.8} begin={begin} />
          </Dot>
          <Dot x={x} y={y} r={3.6} fill={light} />
          <Dot x={x - 1} y={y - 1} r={1.2} fill="#fff" />
        </>
      ))}
      {each(FLIGHTS, ({ x, y, dur, loop }, at) => (
        <At x={x} y={y}>
          {each(TRAIL, ({ lag, ...dot }) => (
            <Dot {...dot} fill={light}>
              <AnimMotion path={loop} d={dur} b={dur - lag} />
            </Dot>
          ))}
          <g>
            <AnimMotion path={loop} d={dur} />
            <Fairy dress={hue(at)} wings={hue(at + 1)} light={light} />
          </g>
        </At>
      ))}
      <DecorTwinkleStar x={110} y={10} s={3.2} dur={2.4} />
      <DecorTwinkleStar x={150} y={34} s={3} fill={cyan} dur={3.1} begin={0.8} />
      <DecorTwinkleStar x={134} y={44} s={2.4} fill={pink} dur={2.7} begin={1.5} />
    </g>
  )
}
