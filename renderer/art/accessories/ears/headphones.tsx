/*
 * Draws three kinds of headphones, each a band arched over the head with a cup at either end. The
 * plain and neon pairs compute their sizes from the head radius R, while the cat pair is drawn in
 * fixed units and left to HeadScale to fit. The neon pair hands its cups to NeonCup, and NeonCycle
 * runs the same colour loop on band, cups and sound waves.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  Glow,
  Line,
  path,
  Shape,
  SIDES,
  times,
  TwinkleSparkle,
  type Side,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { archPath, HeadScale, NEON_CYCLE } from '../kit/head.tsx'

/**
 * Works in page coordinates, so the mirroring needs hx as its axis. The cup's outer edge lies at
 * hx + 1.1 * R and its fixed width of 9 reaches inwards from there.
 */
export function Headphones({ hx, hy, R }: AccessoryGeometry) {
  return (
    <>
      <Line d={archPath(hx, hy, 0.95 * R, 1.05 * R)} stroke="#1f2937" sw={4} />
      <BothSides x={hx}>
        <Box x={hx + 1.1 * R - 9} y={hy - 6} w={9} h={14} r={4} fill="#2dd4bf" />
      </BothSides>
    </>
  )
}

export function CatHeadphones(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <Line d={archPath(0, 0, 27, 29)} stroke="#f472b6" sw={3.6} />
      <BothSides>
        <Shape d="M9 -26L12 -37L20 -30L19 -21Z" fill="#f472b6" stroke="#db2777" sw={0.6} />
        <Shape d="M11.4 -27.4L13.2 -33.6L17.8 -29.4L17.4 -25Z" fill="#fbcfe8" />
        <At x={27} y={3}>
          <Box x={-5} y={-8} w={10} h={16} r={5} fill="#f472b6" />
          <Box x={-5.6} y={-6} w={4} h={12} r={2} fill="#fbcfe8" />
          <Dot x={1} r={1.6} fill="#a5f3fc">
            <AnimAttr a="fill" v="#a5f3fc;#f0abfc;#bef264;#a5f3fc" d={3} />
          </Dot>
        </At>
      </BothSides>
    </HeadScale>
  )
}

/**
 * The colour shown before a NeonCycle takes over.
 */
const NEON = '#22d3ee'
const DARK = '#0f172a'

const NeonCycle = ({ a, begin }: { a: 'fill' | 'stroke'; begin?: number }) => (
  <AnimAttr a={a} v={NEON_CYCLE} d={4} begin={begin} />
)

export function NeonHeadphones({ hx, hy, R }: AccessoryGeometry) {
  // Drawn twice: a wide, faint line that pulses as a halo, then a thin, solid one as the tube
  // itself. Both must share the path to stay centred on each other.
  const tube = archPath(0, -3, 0.98 * R, 1.07 * R)
  // The cups go through each rather than BothSides because NeonCup needs to know its side to shift
  // its timing.
  return (
    <At x={hx} y={hy}>
      <Line d={archPath(0, -1, R, 1.1 * R)} stroke={DARK} sw={5} />
      <Line d={tube} stroke={NEON} sw={6} o={0.22}>
        <NeonCycle a="stroke" />
        <Fade v={[0.12, 0.38, 0.12]} d={1.6} />
      </Line>
      <Line d={tube} stroke={NEON} sw={1.5}>
        <NeonCycle a="stroke" />
      </Line>
      <Line
        d={path`M${-0.6 * R} ${-1.02 * R}Q0 ${-1.12 * R} ${0.6 * R} ${-1.02 * R}`}
        stroke="#fff"
        sw={0.6}
        o={0.5}
      />
      {each(SIDES, (side) => (
        <At x={side * 1.03 * R}>
          <NeonCup side={side} />
        </At>
      ))}
      <TwinkleSparkle x={-0.55 * R} y={-1.12 * R} r={3} dur={2.2} begin={0.4} />
      <TwinkleSparkle x={0.7 * R} y={-1.02 * R} r={2.4} fill="#f5d0fe" dur={2.2} begin={1.3} />
    </At>
  )
}

function NeonCup({ side }: { side: Side }) {
  // The left cup counts as 0 and the right as 1, so the right one's colours run half a second
  // behind.
  const nth = side < 0 ? 0 : 1
  const begin = 0.5 * nth
  // Shared by the dark casing and the neon outline. Their strokes of 2.4 and 1.5 are centred on
  // the same edge, which leaves 0.45 of dark rim on either side of the neon.
  const cup = { x: -5.8, y: -9.6, w: 11.6, h: 20.2, r: 5.4 }
  // The three equalizer bars animate y and height together: 5 + 3.4 and 7 + 1.4 both give 8.4, so
  // the feet stay still while the tops move.
  return (
    <>
      <Box x={-7} y={-11} w={14} h={23} r={6.5} fill={NEON} o={0.2}>
        <NeonCycle a="fill" begin={begin} />
        <Fade v={[0.12, 0.4, 0.12]} d={1.6} begin={begin} />
      </Box>
      <Box {...cup} fill="#111827" stroke={DARK} sw={2.4} />
      <Box {...cup} stroke={NEON} sw={1.5}>
        <NeonCycle a="stroke" begin={begin} />
      </Box>
      <Dot y={0.5} r={3.4} fill={DARK} />
      <Glow>
        <Dot y={0.5} r={2.4} fill={NEON}>
          <NeonCycle a="fill" begin={begin} />
        </Dot>
      </Glow>
      {each([-2.6, 0, 2.6], (x, bar) => (
        <Box x={x - 0.6} y={5} w={1.2} h={3.4} r={0.5} fill="#fff" o={0.85}>
          <AnimAttr a="y" v={[5, 7, 5]} d={0.8} begin={0.2 * bar} />
          <AnimAttr a="height" v={[3.4, 1.4, 3.4]} d={0.8} begin={0.2 * bar} />
        </Box>
      ))}
      {times(2, (wave) => {
        // Keeps both arcs centred on y 0: the first runs from -3 to 3, the second from -5.6 to
        // 5.6. Multiplying x by side makes them bulge away from the head.
        const height = 6 + 5.2 * wave
        return (
          <Line
            d={path`M${side * (9 + 3.4 * wave)} ${-3 - 2.6 * wave}q${side * (3 + 2 * wave)} ${height / 2} 0 ${height}`}
            stroke={NEON}
            sw={1.2}
            o={0}
          >
            <NeonCycle a="stroke" begin={begin} />
            <Fade v={[0, 0.9, 0]} d={1.4} begin={0.35 * wave + 0.2 * nth} />
          </Line>
        )
      })}
    </>
  )
}
