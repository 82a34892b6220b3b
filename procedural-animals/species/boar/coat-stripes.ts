import { fbmNoise3, mulberry32, valueNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import type { BoarParams } from './variation.ts'

/** Along each flank, in radians around the trunk from the middle of the back. */
const STRIPES = [
  { at: 0.26, width: 0.06 },
  { at: 0.52, width: 0.055 },
  { at: 0.79, width: 0.055 },
  { at: 1.06, width: 0.055 },
  { at: 1.33, width: 0.06 },
  { at: 1.62, width: 0.07 },
]

/** Metres from a place to a piglet's next stripe, negative in it. */
export function stripeFinder({ coatSeed }: BoarParams): (place: Place) => number {
  const offset = 100 * mulberry32(9173 + coatSeed)()
  return ({ zone, point, onHead }) =>
    zone === 'head' || zone === 'jaw' ? toFaceStripe(onHead, offset) : toFlankStripe(point, offset)
}

/** One on each side of the face. */
function toFaceStripe([x, up, ahead]: Vec3, offset: number): number {
  const around = Math.atan2(Math.abs(x), up + 0.02)
  const aside = (Math.abs(around - 1.05) - 0.07) * Math.hypot(x, up + 0.02)
  const ragged = 0.008 * (fbmNoise3(60 * x + offset, 60 * up, 30 * ahead, 2) - 0.5)
  return Math.max(aside, 0.3 * (ahead - 0.2), 0.3 * (-0.08 - ahead)) + ragged
}

/** Wavy and broken here and there. They end at shoulders and haunches. */
function toFlankStripe([x, y, z]: Vec3, offset: number): number {
  const up = y - lerp(0.47, 0.45, smoothstep(0.2, -0.4, z))
  const around = Math.atan2(Math.abs(x), up)
  const radius = Math.hypot(x, up)
  const wave = 0.12 * (fbmNoise3(9 * x + offset, 9 * y, 5 * z, 3) - 0.5)
  const toStripes = STRIPES.map(({ at, width }, i) => {
    const middle = at + wave + 0.05 * Math.sin(6 * z + i)
    return (Math.abs(around - middle) - width / 2) * radius
  })
  const gaps = 0.05 * (valueNoise3(18 * z + offset, 6 * around, 3.1) - 0.8)
  const toStripe = Math.max(Math.min(1, ...toStripes), gaps)
  const shown = smoothstep(0.42, 0.3, z) * smoothstep(-0.6, -0.5, z)
  return lerp(Math.max(toStripe, 0.01 + 0.02 * (1 - shown)), toStripe, shown)
}
