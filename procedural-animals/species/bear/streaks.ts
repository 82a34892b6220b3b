import { fract } from '../../core/motion/easing.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { vDot, vScale, vSub, type Vec3 } from '../../core/vec.ts'

/** Cells per metre: noise that is drawn out from the body's origin would shear more and more away from it. */
const CELLS = 25

/** How far a place is from the faces of its cell. */
const toFace = (cell: Vec3): number => Math.min(...cell.map((at) => Math.min(fract(at), 1 - fract(at))))

/**
 * Noise around 0 in streaks along the hair: so many across a metre, each `stretch` times as long as wide. Mostly from
 * −0.5 to 0.5.
 */
export function streakNoise(point: Vec3, hair: Vec3, across: number, stretch: number, seed: number): number {
  const drawnOut = across * (1 - 1 / stretch)
  const sample = (anchor: Vec3, offset: number): number => {
    const along = vDot(vSub(point, anchor), hair) * drawnOut
    const [x, y, z] = vSub(vScale(point, across), vScale(hair, along))
    return valueNoise3(x + offset, y, z)
  }
  const cell = vScale(point, CELLS)
  // The other lattice's cells have their middles where these have their corners.
  const other: Vec3 = [cell[0] + 0.5, cell[1] + 0.5, cell[2] + 0.5]
  const anchor = ([x, y, z]: Vec3, shift: number): Vec3 => [
    (Math.floor(x) - shift) / CELLS,
    (Math.floor(y) - shift) / CELLS,
    (Math.floor(z) - shift) / CELLS,
  ]
  const first = sample(anchor(cell, 0), seed)
  const second = sample(anchor(other, 0.5), seed + 17.3)
  const near = toFace(cell) ** 2
  const share = near / (near + toFace(other) ** 2 + 1e-6)
  // Where both mix, their mean varies less than either.
  return (second + (first - second) * share - 0.5) / Math.hypot(share, 1 - share)
}
