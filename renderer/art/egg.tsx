import { type ReactNode, useId, useMemo } from 'react'
import type { Egg, EggPattern, EggShape } from '#shared/pet/egg.ts'
import { paletteById, type PetPalette } from '#shared/pet/palettes.ts'
import { mulberry32 } from '#shared/random.ts'
import {
  Clip,
  Dot,
  each,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  straightStarPath,
  times,
  url,
} from './kit/index.ts'

const EGG_SHAPES: Record<EggShape, string> = {
  classico: 'M50 6C76 6 92 52 92 76C92 100 73 114 50 114C27 114 8 100 8 76C8 52 24 6 50 6Z',
  redondo: 'M50 12C80 12 94 50 94 75C94 100 74 114 50 114C26 114 6 100 6 75C6 50 20 12 50 12Z',
  alto: 'M50 2C72 2 88 50 88 76C88 100 71 114 50 114C29 114 12 100 12 76C12 50 28 2 50 2Z',
}

const EGG_CRACKS = [
  'M50 30l-4 7 5 5-3 8',
  'M28 52l7 3 2 7 7 2',
  'M72 48l-6 5 1 7-6 4',
  'M38 80l6-4 6 3 5-5',
  'M64 84l-5-3-6 4-2 7',
  'M22 72l8 1 3 6',
  'M80 70l-7 2-2 7 4 5',
  'M44 22l3 7-4 6',
  'M58 62l-4 6 4 6-3 6',
  'M34 98l6-5 7 2',
  'M68 102l-4-6 5-5',
  'M50 46l7 4 0 7 6 3',
]

/** From this share of the taps on, light shines through the cracks. */
const GLOWS_FROM = 0.68
const SPARKLES = [
  [76, 30, 3.2],
  [20, 66, 2.4],
  [70, 96, 2],
]

const eggRandom = (seed: number) => mulberry32(seed >>> 0 || 1)
const eggStarPath = (x: number, y: number, r: number) => straightStarPath(x, y, r, 0.38)

interface Brush extends PetPalette {
  random: () => number
  x: () => number
  y: () => number
  glow: string
}

/** The order of the draws is the egg's look: keep it. */
const PATTERNS: Record<EggPattern, (brush: Brush) => ReactNode> = {
  spots: ({ x, y, random, second }) =>
    times(9, () => (
      <Oval x={x()} y={y()} rx={3 + 6 * random()} ry={2.5 + 5 * random()} fill={second} o={0.85} />
    )),
  speckles: ({ x, y, random, second }) =>
    times(34, () => <Dot x={x()} y={y()} r={0.8 + 1.6 * random()} fill={second} o={0.8} />),
  stars: ({ x, y, random, second }) =>
    times(8, () => <Shape d={eggStarPath(x(), y(), 2.5 + 3.5 * random())} fill={second} />),
  stripes: ({ random, second }) =>
    times(4, (band) => {
      const height = 34 + 20 * band + 4 * random()
      const wave = path`M0 ${height}Q25 ${height - 7} 50 ${height}T100 ${height}`
      return <Shape d={wave} stroke={second} sw={4 + 2 * random()} o={0.9} />
    }),
  geometric: ({ second, shine }) => (
    <>
      {times(6, (at) => (
        <Shape d={`M${10 + 16 * at} 70l8-10 8 10-8 10z`} fill={at % 2 ? second : shine} o={0.85} />
      ))}
      <Line d="M0 56h100M0 84h100" stroke={second} sw={2} />
    </>
  ),
  marks: ({ x, y, random, second, glow }) =>
    times(4, () => {
      const arc = path`M${x()} ${y()}q${6 + 6 * random()} ${-4 - 6 * random()} ${12 + 6 * random()} 0`
      return <Line d={arc} stroke={second} sw={2.4} filter={glow} />
    }),
  swirl: ({ second }) => (
    <>
      <Line d="M20 60c2-14 24-16 28-3 3 11-11 17-16 9-3-5 2-9 6-7" stroke={second} sw={3} />
      <Line d="M58 92c-3-12 12-20 20-12 6 7-1 15-7 12-4-2-3-6 0-7" stroke={second} sw={3} />
      <Line d="M56 30c5-6 14-1 12 6-2 5-8 4-8 0" stroke={second} sw={2.5} />
    </>
  ),
}

function layOut(seed: number, pattern: EggPattern, palette: PetPalette, glow: string) {
  const random = eggRandom(seed)
  const brush = { ...palette, random, glow, x: () => 14 + 72 * random(), y: () => 16 + 94 * random() }
  const marks = PATTERNS[pattern]?.(brush)
  const cracks = EGG_CRACKS.map((crack, at) => ({ crack, key: random() + 0.001 * at })).sort(
    (a, b) => a.key - b.key,
  )
  return { marks, cracks: cracks.map(({ crack }) => crack) }
}

interface EggArtProps {
  egg: Egg
  taps?: number
  required?: number
  /** Its width. */
  size?: number
}

export function EggArt({ egg, taps = 0, required = 25, size = 160 }: EggArtProps) {
  const uid = useId()
  const palette = paletteById(egg.palette)
  const glow = url(`${uid}glow`)
  const { marks, cracks } = useMemo(
    () => layOut(egg.seed, egg.pattern, palette, glow),
    [egg.seed, egg.pattern, palette, glow],
  )
  const outline = EGG_SHAPES[egg.shape] ?? EGG_SHAPES.classico
  const progress = required > 0 ? Math.min(1, taps / required) : 0
  const glows = progress >= GLOWS_FROM
  const { base, shine } = palette
  return (
    <svg aria-hidden className="egg-art" width={size} height={1.2 * size} viewBox="0 0 100 120">
      <Radial
        id={`${uid}fill`}
        cx={0.35}
        cy={0.3}
        r={0.75}
        stops={[
          [0, shine, 0.9],
          [0.35, base],
          [1, base],
        ]}
      />
      <Linear
        id={`${uid}shade`}
        dir="diagonal"
        stops={[
          [0, '#000', 0],
          [1, '#000', 0.35],
        ]}
      />
      <filter id={`${uid}glow`} x={-0.5} y={-0.5} width={2} height={2}>
        <feGaussianBlur stdDeviation={1.6} />
        <feMerge>
          <feMergeNode />
          <feMergeNode in="SourceGraphic" />
        </feMerge>
      </filter>
      <Oval x={50} y={115} rx={30} ry={4} fill="#000" o={0.25} />
      <Shape d={outline} fill={url(`${uid}fill`)} />
      <Clip id={`${uid}clip`} shape={outline}>
        {marks}
        <Shape d={outline} fill={url(`${uid}shade`)} />
        <Oval x={34} y={34} rx={9} ry={14} turn={-24} fill="#fff" o={0.28} />
        {each(cracks.slice(0, Math.round(cracks.length * progress)), (crack) => (
          <g className="egg-crack">
            {glows && <Line d={crack} stroke={shine} sw={4} o={0.55} filter={glow} />}
            <Line d={crack} stroke="#120d1a" sw={glows ? 2.2 : 1.5} />
          </g>
        ))}
      </Clip>
      {egg.sparkle && each(SPARKLES, ([x, y, r]) => <Shape d={eggStarPath(x, y, r)} fill="#fff" />)}
    </svg>
  )
}
