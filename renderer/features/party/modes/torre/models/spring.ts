/*
 * Samples a helix at 16 points per turn and sweeps a six-sided tube along the smooth curve through
 * them.
 */
import { CatmullRomCurve3, TubeGeometry, Vector3 } from 'three'
import { TURN } from '../../../core/models.ts'

/** A coil spring along z. */
export function helixTube(radius: number, height: number, turns: number, tube: number): TubeGeometry {
  const steps = 16 * turns
  const points = Array.from({ length: steps + 1 }, (_, step) => {
    const angle = (step / 16) * TURN
    // Subtracting a half centres the coil: height 0.16 runs from -0.08 to 0.08.
    return new Vector3(radius * Math.cos(angle), radius * Math.sin(angle), height * (step / steps - 0.5))
  })
  return new TubeGeometry(new CatmullRomCurve3(points), 32 * turns, tube, 6)
}
