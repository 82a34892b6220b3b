import { round1 } from '#shared/numbers.ts'
import { Dot, each, Fade, hash01, Shape, sparkleCuspPath, times } from '../../kit/index.ts'

interface Rhythm {
  /** The opacity that it dims to. */
  low?: number
  /** Its shortest period; the seed adds up to 2 s. */
  base?: number
}

/** Makes the shape that it stands in twinkle, out of step with those of other seeds. */
export function Twinkle({ seed, low = 0.2, base = 2.4 }: Rhythm & { seed: number }) {
  return <Fade v={[low, 1, low]} d={base + 2 * hash01(seed + 7)} b={4 * hash01(seed + 3)} />
}

interface SparkleFieldProps extends Rhythm {
  spots: readonly (readonly [x: number, y: number, r: number])[]
  /** The first sparkle's; the others count on from it. */
  seed: number
  fill?: string
}

export function SparkleField({ spots, seed, fill = '#fff', ...rhythm }: SparkleFieldProps) {
  return each(spots, ([x, y, r], sparkle) => (
    <Shape d={sparkleCuspPath(x, y, r)} fill={fill}>
      <Twinkle seed={seed + sparkle} {...rhythm} />
    </Shape>
  ))
}

type Range = readonly [least: number, spread: number]

interface StarFieldProps extends Rhythm {
  count: number
  seeds: readonly [x: number, y: number, r: number]
  y: Range
  r: Range
  /** Stars are white, but for one in so many. */
  tinted?: readonly [every: number, color: string]
}

/** Twinkling dots, scattered over the room's width. */
export function StarField({ count, seeds: [xSeed, ySeed, rSeed], y, r, tinted, ...rhythm }: StarFieldProps) {
  return times(count, (star) => (
    <Dot
      x={240 * hash01(star + xSeed)}
      y={y[0] + y[1] * hash01(star + ySeed)}
      r={round1(r[0] + r[1] * hash01(star + rSeed))}
      fill={tinted && star % tinted[0] === 0 ? tinted[1] : '#fff'}
    >
      <Twinkle seed={star} {...rhythm} />
    </Dot>
  ))
}
