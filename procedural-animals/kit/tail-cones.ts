import type { Joints } from '../core/rig/rig.ts'
import type { Sculptor } from './sculptor.ts'

interface TailForm {
  segments: number
  /** Metres, by the share of the tail's length from root to tip. */
  radius: (share: number) => number
  /** How far the first segment melts into the body. The others don't into each other: it would ring the tail. */
  rootBlend?: number
  /** The segment from which coarse meshes need it thicker. */
  thinFrom?: number
}

/** A round tail along its joints. */
export function tailCones(
  { cone }: Sculptor,
  J: Joints,
  { segments, radius, rootBlend = 0, thinFrom = segments }: TailForm,
): void {
  for (let i = 0; i < segments; i++) {
    cone('tail', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [radius(i / segments), radius((i + 1) / segments)],
      blend: i ? 0 : rootBlend,
      thin: i >= thinFrom,
    })
  }
}
