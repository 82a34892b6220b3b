/*
 * Adds what only some cows have: an udder, male parts, ear tags and a nose ring. The caller
 * decides which apply. Udder and male parts melt into the body, while tags and ring are put in
 * parts of their own, which lets them be meshed with much finer cells.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { TAU } from '../../core/scalar.ts'
import { vAdd, vLerp, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'

/** `size`: 1 is full. */
export function udder(tools: Sculptor, size: number): void {
  const { ell } = tools
  const wide = 0.75 + 0.35 * size
  const height = 0.73 + 0.04 * (1 - size)
  // The lowest point of the main ellipsoid, from which quarters and teats are placed so that they
  // follow its size. Size 1 gives 0.73 - 0.165 = 0.565; a smaller udder hangs higher, with its
  // bottom at about 0.65 for size 0.05.
  const bottom = height - 0.15 * wide
  ell('udder', 'spine1', {
    at: [0, height, -0.55],
    radii: [0.15 * wide, 0.15 * wide, 0.22 * wide],
    blend: 0.06,
  })
  ell('udder', 'pelvis', { at: [0, 0.92, -0.74], radii: [0.12 * wide, 0.2, 0.1], blend: 0.08 })
  ell('udder', 'spine1', { at: [0, 0.76, -0.36], radii: [0.13 * wide, 0.1 * wide, 0.18 * wide], blend: 0.1 })
  bothSides(tools, (left) => {
    left.ell('udder', 'spine1', {
      at: [0.075, bottom + 0.1, -0.62],
      radii: [0.085 * wide, 0.1 * wide, 0.12 * wide],
      blend: 0.05,
    })
    left.ell('udder', 'spine1', {
      at: [0.07, bottom + 0.1, -0.45],
      radii: [0.075 * wide, 0.09 * wide, 0.1 * wide],
      blend: 0.05,
    })
    for (const z of [-0.64, -0.44]) {
      left.cone('teat', 'spine1', {
        from: [0.06, bottom + 0.03, z],
        to: [0.062, bottom - 0.05, z + 0.005],
        radii: [0.017, 0.013],
        blend: 0.02,
      })
    }
  })
}

export function maleParts({ ell }: Sculptor, calf: boolean): void {
  ell('sheath', 'spine2', {
    at: [0, 0.66, -0.05],
    radii: [0.045, 0.06, 0.14],
    axis: [0, 0.35, 1],
    blend: 0.06,
  })
  ell('sheath', 'spine2', { at: [0, 0.6, 0.08], radii: [0.03, 0.04, 0.05], blend: 0.04 })
  if (calf) return
  ell('scrotum', 'pelvis', {
    at: [0, 0.66, -0.66],
    radii: [0.075, 0.13, 0.08],
    axis: [0, 0.1, 1],
    blend: 0.05,
  })
}

export function earTags(tools: Sculptor, { earBaseL, earTipL }: Joints): void {
  const middle = vAdd(vLerp(earBaseL, earTipL, 0.42), [0, -0.01, 0.02])
  bothSides(tools.within({ group: 'earL', part: 'tagL' }), ({ cone, ell }) => {
    // A short stud through the ear. It ends at 0.012 with a radius of 0.007, far enough forward to
    // meet the plate centred at 0.017.
    cone('eartag', 'earL', {
      from: vAdd(middle, [0, 0.012, 0]),
      to: vAdd(middle, [0, 0.012, 0.012]),
      radii: [0.007, 0.007],
      blend: 0.002,
    })
    ell('eartag', 'earL', {
      at: vAdd(middle, [0, -0.028, 0.017]),
      radii: [0.028, 0.034, 0.0028],
      axis: [0, 0.1, 1],
      blend: 0.004,
    })
  })
}

const RING_SEGMENTS = 14

/** Hangs through the nostrils. */
export function noseRing(tools: Sculptor): void {
  const { cone } = tools.within({ part: 'ring', frame: HEAD })
  const at = (i: number): Vec3 => {
    const angle = (TAU * i) / RING_SEGMENTS
    return [0, -0.078 + 0.03 * Math.cos(angle), 0.402 + 0.0255 * Math.sin(angle)]
  }
  // The last cone ends at `at(14)`, a full turn from `at(0)`, which closes the ring. Its points
  // are in the head's frame, upright in the plane x = 0.
  for (let i = 0; i < RING_SEGMENTS; i++) {
    cone('ring', 'head', { from: at(i), to: at(i + 1), radii: [0.0042, 0.0042], blend: 0.001 })
  }
}
