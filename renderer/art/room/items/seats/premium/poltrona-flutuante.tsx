/*
 * Draws an egg-shaped chair that hovers over a beam of light. What belongs to the floor, such as
 * the shadow, beam and spreading rings, stays in place, while the chair, its dashed ring, motes
 * and sparkles sit in one sliding group and rise together. The shadow and the slide share their
 * timing, so the two must change as one.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  Shape,
  Sliding,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Spread into the slide and both shadow animations. At the top of the rise, 5 units up, the shadow
 * is at its smallest (rx 23) and faintest (0.14); a different duration in one place would let them
 * drift apart.
 */
const HOVER = { d: 3.6, ease: true }
/**
 * Each pair is a horizontal position and a start delay, which keeps the motes from rising in a
 * single row.
 */
const MOTES = [
  [26, 0],
  [40, 1.1],
  [60, 0.5],
  [74, 1.7],
  [50, 2.2],
]

/**
 * Holds no hover motion of its own; the caller's sliding group moves it. The lights share a period
 * of 1.8, and the one under the seat is brightest when the headrest light and the nozzle are
 * dimmest. The seat cushion comes after the armrests and overlaps their inner edges.
 */
function EggChair({ c: [shell, lining, light] }: { c: VariantColors }) {
  return (
    <>
      <Shape d="M22 120C11 96 22 64 50 64S89 96 78 120Z" fill={shell} stroke={lining} sw={1} />
      <Shape d="M31 114C24 96 32 72 50 72S76 96 69 114Z" fill={lining} stroke={light} sw={0.6} o={0.28} />
      <Shape d="M50 74V112M40 75Q38 93.5 40 112M60 75Q62 93.5 60 112" stroke={lining} sw={0.9} o={0.5} />
      <Line d="M23 100Q22 86 27 78" stroke="#fff" sw={1} o={0.3} />
      <Box x={37} y={66} w={26} h={9} r={4.5} fill={lining} stroke={shell} sw={0.8} />
      <Dot x={50} y={70.5} r={2.2} fill={light}>
        <Fade v={[1, 0.4, 1]} d={1.8} />
      </Dot>
      <Dot x={50} y={70.5} r={4.2} stroke={light} sw={0.6} o={0.6} />
      {each([10, 76], (x) => (
        <At x={x}>
          <Shape d="M0 124V104a7 8 0 0 1 14 0V124Z" fill={shell} stroke={lining} sw={0.9} />
          <Oval x={7} y={98.4} rx={5} ry={1.8} fill={lining} o={0.6} />
          <Line d="M3.5 105V120" stroke={light} sw={0.9} o={0.8} />
        </At>
      ))}
      <Oval x={50} y={126.5} rx={31} ry={5} fill={shell} stroke={light} sw={1} />
      <Oval x={50} y={129} rx={22} ry={3} fill={light} o={0.55}>
        <Fade v={[0.35, 0.8, 0.35]} d={1.8} />
      </Oval>
      <Box x={19} y={108} w={62} h={15} r={7.5} fill={lining} stroke={shell} sw={1} />
      <Box x={25} y={110} w={50} h={3.2} r={1.6} fill="#fff" o={0.4} />
      <Line d="M23 119Q50 125 77 119" stroke={light} sw={1} o={0.85} />
      <Shape d="M42 130H58L50 138Z" fill={light} stroke={lining} sw={0.6}>
        <Fade v={[1, 0.55, 1]} d={1.8} />
      </Shape>
    </>
  )
}

export function PoltronaFlutuanteArt({ c, uid }: RoomArtProps) {
  const light = c[2]
  // The two floor rings start 1.2 apart, half of their 2.4 period, so one is midway while the
  // other begins. The dashes repeat every 5 + 4 = 9 units and the offset runs to -36, exactly four
  // repeats, so the loop shows no jump; new dash lengths need a new offset.
  return (
    <g>
      <Linear id={`${uid}-beam`} stops={glowStops(light, 0.6)} />
      <Oval x={50} y={145} rx={30} ry={3} fill="#000" o={0.25}>
        <AnimAttr a="rx" v={[30, 23, 30]} {...HOVER} />
        <Fade v={[0.26, 0.14, 0.26]} {...HOVER} />
      </Oval>
      <Oval x={50} y={145} rx={36} ry={4} fill={light} o={0.12}>
        <Fade v={[0.08, 0.24, 0.08]} d={2.4} />
      </Oval>
      <Shape d={trapezoidPath([133, 32, 68], [145, 16, 84])} fill={url(`${uid}-beam`)}>
        <Fade v={[0.6, 1, 0.6]} d={2.4} />
      </Shape>
      {each([0, 1.2], (begin) => (
        <Oval x={50} y={141} rx={14} ry={2.2} stroke={light} sw={1}>
          <AnimAttr a="rx" v={[12, 38]} d={2.4} begin={begin} />
          <AnimAttr a="ry" v={[1.8, 5]} d={2.4} begin={begin} />
          <Fade v={[0.9, 0]} d={2.4} begin={begin} />
        </Oval>
      ))}
      <Sliding v="0 0;0 -5;0 0" {...HOVER}>
        <EggChair c={c} />
        <Oval x={50} y={132} rx={38} ry={5.8} stroke={light} sw={0.9} strokeDasharray="5 4" o={0.8}>
          <AnimAttr a="stroke-dashoffset" v={[0, -36]} d={3} />
        </Oval>
        {each(MOTES, ([x, begin]) => (
          <Speck
            x={x}
            y={138}
            r={1.1}
            fill={light}
            peak={0.95}
            way={[
              [0, 0],
              [0, -26],
            ]}
            dur={3}
            begin={begin}
          />
        ))}
        <AnimatedSparkle x={30} y={78} dur={2.5} />
        <AnimatedSparkle x={72} y={86} s={0.9} fill={light} dur={2.9} begin={1} />
        <AnimatedSparkle x={50} y={62} s={0.8} dur={2.2} begin={0.5} />
      </Sliding>
    </g>
  )
}
