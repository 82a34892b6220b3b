/*
 * Turns the frame's eye into the entries for a pair. The sideways part goes into `c`, height and
 * length into `headOrigin`, and together they give back the frame's eye position, so a change to
 * one must keep the other in step.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeEntry } from '../../core/species.ts'
import { irisOf, pairOfEyes } from '../../kit/eyes.ts'
import { sharkFrame, type SharkForm } from './frame.ts'

export function eyeSpecs(form: SharkForm): EyeEntry[] {
  const { kind, eye, eyeRadius: r, headOrigin } = sharkFrame(form)
  const { iris, sclera, pupil, lids } = kind.eye
  const lidded = lids === 'bird'
  return pairOfEyes(
    {
      c: [eye[0], 0, 0],
      r,
      back: 0,
      yaw: 1.38,
      pitch: 0.05,
      lid: 0,
      R: r * (lidded ? 1.1 : 1),
      d: lidded ? 0.42 * r : 0,
      off: 0,
      tilt: 0,
      irisZ: r * (lidded ? 0.42 : 0.3),
      irisR: r * (lidded ? 0.84 : 0.95),
    },
    headOrigin,
    {
      pupil: 'round',
      lids,
      blink: false,
      pupilSize: pupil,
      iris: irisOf(iris),
      sclera: { color: hexToLinear(sclera), visible: true },
      lidColor: hexToLinear(kind.colours.back),
    },
  )
}
