import { MATERIAL } from '../../core/coat-kit.ts'
import { fbmNoise3, valueNoise3 } from '../../core/noise.ts'
import { vAdd, vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface SheepPaint extends Paint {
  gloss: number
  /** How dense the wool is near the skin. */
  undercoat: number
}

export type Painter = (place: Place) => SheepPaint
/** Changes what lies beneath it. */
export type Layer = (paint: SheepPaint, place: Place) => void

export const hair = (colour: Rgb, fur: number): SheepPaint => ({
  ...paintFur(colour, fur),
  gloss: 0.22,
  undercoat: 0,
})

export const bare = (colour: Rgb, gloss: number, material: number = MATERIAL.KERATIN): SheepPaint => ({
  ...hair(colour, 0),
  gloss,
  material,
})

const NOWHERE: Vec3 = [0, 0, 0]

/** From 0 to 1, with so many features per metre. */
export const noiseAt = (point: Vec3, frequency: number, shift: Vec3 = NOWHERE): number =>
  valueNoise3(...vAdd(vScale(point, frequency), shift))

/** The same in two octaves. */
export const roughNoiseAt = (point: Vec3, frequency: number, shift: Vec3 = NOWHERE): number =>
  fbmNoise3(...vAdd(vScale(point, frequency), shift), 2)

/** A small random direction. */
export const jitter = (point: Vec3, frequency: number, shiftY: Vec3, shiftZ: Vec3): Vec3 => [
  noiseAt(point, frequency) - 0.5,
  noiseAt(point, frequency, shiftY) - 0.5,
  noiseAt(point, frequency, shiftZ) - 0.5,
]
