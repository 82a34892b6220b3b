/*
 * Lays two chains of cones along the tail joints: the fleshy dock, and the hair around it, which
 * runs on to the tip in adults. Neighbouring cones share the radius at their joint, so neither
 * chain has steps.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vLerp } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'

/** How many of the tail's segments have flesh. */
const DOCK = 6
/**
 * Must equal the number of tail segments in skeleton.ts, as joints are looked up by number.
 */
const TAIL = 10

export function dock({ cone }: Sculptor, J: Joints): void {
  const radius = (segment: number) => 0.062 - (0.03 * segment) / DOCK
  for (let i = 0; i < DOCK; i++) {
    cone('dock', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [radius(i), radius(i + 1)],
      blend: i ? 0.01 : 0.06,
    })
  }
}

/** A foal's covers only the dock. */
export function tailHair({ cone }: Sculptor, J: Joints, foal: boolean): void {
  const radius = foal ? (segment: number) => FOAL_HAIR[segment] : hairRadius
  // The first cone starts 0.4 along its segment and narrower, leaving the root of the dock bare.
  for (let i = 0; i < (foal ? DOCK : TAIL); i++) {
    const [from, to] = [J[`tail${i}`], J[`tail${i + 1}`]]
    cone('tailhair', `tail${i}`, {
      from: i ? from : vLerp(from, to, 0.4),
      to,
      radii: [radius(i) * (i ? 1 : 0.8), radius(i + 1)],
      blend: i ? 0.015 : 0.03,
    })
  }
}

/**
 * One radius per joint, so DOCK + 1 entries.
 */
const FOAL_HAIR = [0.06, 0.068, 0.072, 0.07, 0.06, 0.045, 0.03]

/**
 * Swells from 0.066 to 0.084 at share 0.55, where both branches meet, then thins to 0.034 at the
 * tip.
 */
function hairRadius(segment: number): number {
  const share = segment / TAIL
  return share < 0.55 ? 0.066 + (0.018 * share) / 0.55 : 0.084 - 0.05 * ((share - 0.55) / 0.45) ** 1.5
}
