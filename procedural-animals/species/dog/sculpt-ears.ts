/*
 * Sculpts one of three kinds of ear from flat, blended plates. ears measures the left ear from
 * base to tip and passes that length to the sculptor for earType. Each sculptor divides it by a
 * reference length of its own, so the same plates serve ears of any size, and has the second ear
 * made by mirroring.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { prickEars } from '../../kit/carnivore-head.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { DogParams } from './variation.ts'

/** Longer ears are wider too, but no thicker. */
type EarSculptor = (tools: Sculptor, J: Joints, length: number) => void

export function ears(tools: Sculptor, J: Joints, { earType }: DogParams): void {
  // The table is made inside the call because the three constants are only defined further down;
  // at module level here it would fail on loading.
  const sculptEars = { prick: standing, drop: hanging, button: folded }[earType]
  sculptEars(tools, J, vLength(vSub(J.earTipL, J.earBaseL)))
}

const standing: EarSculptor = (tools, J, length) => {
  // An ear of 0.15 has size 1.2: the first plate's 0.031 becomes 0.0372, while its thickness of
  // 0.0085 stays.
  const size = length / 0.125
  prickEars(tools, J, {
    opening: [0.5, 0.05, 1],
    plates: [
      { at: 0.22, radii: [0.031 * size, 0.042 * size, 0.0085], blend: 0.012 },
      { at: 0.55, radii: [0.02 * size, 0.042 * size, 0.006], blend: 0.012 },
      { at: 0.85, radii: [0.0085 * size, 0.026 * size, 0.0042], blend: 0.01 },
    ],
    hollows: [
      { at: 0.34, out: 0.0075, radii: [0.022 * size, 0.044 * size, 0.0075], blend: 0.004 },
      { at: 0.67, out: 0.0055, radii: [0.011 * size, 0.03 * size, 0.0048], blend: 0.003 },
    ],
  })
}

const hanging: EarSculptor = (tools, { earBaseL: base, earTipL: tip }, length) => {
  const size = length / 0.09
  const along = vNormalize(vSub(tip, base))
  // Square to both the ear and the x axis. An ear hanging straight down gets (0, 0, 1), so its
  // plates lie flat against the side of the head. An ear running along x would give no direction.
  const across = vNormalize(vCross(along, [1, 0, 0]))
  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    const plate = (at: number, radii: Vec3) =>
      orientedEll('ear', 'earL', { at: vLerp(base, tip, at), along, across, radii, blend: 0.012, thin: true })
    plate(0.12, [0.022 * size, 0.02 * size, 0.008])
    plate(0.45, [0.033 * size, 0.04 * size, 0.0055])
    plate(0.8, [0.026 * size, 0.026 * size, 0.005])
  })
}

/** They stand at the root and fall over forward. */
const folded: EarSculptor = (tools, { earBaseL: base, earTipL: tip }, length) => {
  const size = length / 0.05
  const along = vNormalize(vSub(tip, base))
  const outward = vNormalize([0.8, 0.6, 0.1])
  // The ear's own line bent downward and brought back to unit length: (0, 0.6, 0.8) becomes (0, 0,
  // 1), level and forward.
  const flap = vNormalize(vAdd(along, [0, -0.6, 0]))
  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    // The root stands upright whatever way the ear points.
    orientedEll('ear', 'earL', {
      at: vAdd(base, [0.004, 0.006, 0]),
      along: [0, 1, 0],
      across: [0, 0, 1],
      radii: [0.019 * size, 0.013 * size, 0.008],
      blend: 0.01,
      thin: true,
    })
    orientedEll('ear', 'earL', {
      at: vLerp(base, tip, 0.5),
      along,
      across: vNormalize(vCross(outward, along)),
      radii: [0.022 * size, 0.026 * size, 0.005],
      blend: 0.01,
      thin: true,
    })
    // Pushed a little on along the flap from 88 percent of the ear, so the fold hangs over beyond
    // the plate before it.
    orientedEll('ear', 'earL', {
      at: vAdd(vLerp(base, tip, 0.88), vScale(flap, 0.008 * size)),
      along: flap,
      across: vNormalize(vCross(outward, flap)),
      radii: [0.017 * size, 0.014 * size, 0.0045],
      blend: 0.01,
      thin: true,
    })
  })
}
