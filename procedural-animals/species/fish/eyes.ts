/*
 * Describes a mirrored pair of round-pupilled eyes, sized and placed by the fish's frame.
 */
import type { EyeEntry } from '../../core/species.ts'
import { irisOf, pairOfEyes } from '../../kit/eyes.ts'
import { fishFrame, type FishForm } from './frame.ts'

/** Without lids: fish neither blink nor close their eyes. */
export function eyeSpecs(form: FishForm): EyeEntry[] {
  const { kind, eye, headOrigin } = fishFrame(form)
  const { iris } = kind
  // The frame has already sunk the eye into the flank by 0.62 of its radius, so `x` goes in
  // unchanged, relative to `headOrigin`.
  const { x, radius } = eye
  return pairOfEyes(
    {
      c: [x, 0, 0],
      r: radius,
      back: 0,
      yaw: 1.28,
      pitch: 0.1,
      lid: 0,
      R: radius,
      d: 0,
      off: 0,
      tilt: 0,
      irisZ: 0.42 * radius,
      irisR: 0.86 * radius,
    },
    headOrigin,
    {
      pupil: 'round',
      lids: 'none',
      pupilSize: [0.34, 0.42],
      iris: irisOf(iris),
      sclera: { color: [0.05, 0.05, 0.05], visible: false },
    },
  )
}
