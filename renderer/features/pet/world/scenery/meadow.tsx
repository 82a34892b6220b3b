import { At, Dot, each, Line, Shape, url } from '#art/kit/index.ts'
import { round1 } from '#shared/numbers.ts'
import { type Painted, SoftShadow } from './defs.tsx'
import { blobPath, parkMiller, petalsPath } from './seeded.ts'

interface TuftProps {
  x: number
  y: number
  h?: number
  color?: string
  tip?: string
  seed?: number
}

export function GrassTuft({ x, y, h = 7, color = '#4d7c2a', tip = '#9cc25a', seed = 1 }: TuftProps) {
  const next = parkMiller(seed)
  const blades = Array.from({ length: 5 }, (_, b) => {
    const foot = (b - 2) * 0.18 * h
    const lean = (next() - 0.5) * 0.9 * h + 0.6 * foot
    const height = h * (0.6 + 0.5 * next())
    const at = (dx: number, dy: number) => `${round1(x + foot + dx)} ${round1(y - dy)}`
    return `M${at(-0.6, 0)}Q${at(0.2 * lean - 0.5, 0.6 * height)} ${at(lean, height)}Q${at(0.3 * lean + 0.7, 0.5 * height)} ${at(0.8, 0)}Z`
  })
  const every = (rest: number) => blades.filter((_, b) => b % 2 === rest).join('')
  return (
    <>
      <path d={every(0)} fill={color} />
      <path d={every(1)} fill={tip} />
    </>
  )
}

interface FieldProps {
  x0: number
  x1: number
  y0: number
  y1: number
  /** Spots that are tried. */
  n: number
  seed: number
  /** Nothing grows where this holds. */
  avoid?: (x: number, y: number) => boolean
}

type Spot = Record<'x' | 'y' | 'depth' | 'index', number>

/** `draw` may take further numbers for a spot that isn't avoided. */
function growOn<Plant>(field: FieldProps, draw: (spot: Spot, next: () => number) => Plant): Plant[] {
  const { x0, x1, y0, y1, n, seed, avoid } = field
  const next = parkMiller(seed)
  const plants: Plant[] = []
  for (let index = 0; index < n; index++) {
    const x = x0 + next() * (x1 - x0)
    const y = y0 + next() * (y1 - y0)
    if (!avoid?.(x, y)) plants.push(draw({ x, y, depth: (y - y0) / Math.max(1, y1 - y0), index }, next))
  }
  return plants
}

export function GrassField({ color, tip, ...field }: FieldProps & Pick<TuftProps, 'color' | 'tip'>) {
  const spots = growOn(field, (spot) => spot).toSorted((a, b) => a.y - b.y)
  return each(spots, ({ x, y, depth, index }) => (
    <GrassTuft {...{ x, y, color, tip }} h={4 + 6 * depth} seed={field.seed + index} />
  ))
}

const FLOWER_COLORS = ['#f9a8d4', '#fde68a', '#ffffff', '#c4b5fd']

/** All in one path: each turned petal by itself would have to be laid into the page's layers anew in every frame. */
const PETALS = petalsPath({ y: -4, away: 1.3, rx: 0.9, ry: 1.4 })

export function FlowerField({ colors = FLOWER_COLORS, ...field }: FieldProps & { colors?: string[] }) {
  const flowers = growOn(field, ({ x, y, depth }, next) => ({
    x: round1(x),
    y: round1(y),
    scale: round1(0.8 + 0.7 * depth),
    color: colors[Math.floor(next() * colors.length)],
  }))
  return each(flowers, ({ color, ...place }) => (
    <At {...place}>
      <Line d="M0 0Q-0.6-2 0-4" stroke="#4d7c2a" sw={0.6} />
      <path d={PETALS} fill={color} />
      <Dot y={-4} r={0.7} fill="#f59e0b" />
    </At>
  ))
}

interface RockProps extends Painted {
  x: number
  y: number
  w: number
  seed: number
  moss?: boolean
}

export function Rock2D({ p, x, y, w, seed, moss = true }: RockProps) {
  const o = 0.55 * w
  return (
    <>
      <SoftShadow p={p} x={x} y={y} w={0.9 * w} h={0.25 * o} />
      <Shape d={blobPath(x, y - 0.45 * o, 0.5 * w, 0.5 * o, seed, 0.18, 8)} fill={url(`${p}rock`)} />
      <Shape
        d={blobPath(x - 0.14 * w, y - 0.68 * o, 0.22 * w, 0.16 * o, seed + 1, 0.2, 7)}
        fill="#f2efe8"
        fillOpacity={0.55}
      />
      {moss && (
        <Shape
          d={blobPath(x + 0.05 * w, y - 0.86 * o, 0.2 * w, 0.09 * o, seed + 2, 0.3, 7)}
          fill="#6b8f3a"
          fillOpacity={0.8}
        />
      )}
    </>
  )
}
