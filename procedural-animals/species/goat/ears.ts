/*
 * Sculpts hanging or erect ears from a few overlapping solids and a carved hollow. The ear's
 * joints and the wished opening give a set of axes at right angles, in which both shapes are laid
 * out. Only the left ear is described; bothSides takes care of the pair. Positions along the ear
 * are shares from base to tip, so the shapes stretch with its length.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import { isKid, type GoatParams } from './variation.ts'

/** Where the left ear's hollow looks: a hanging one lies against the head. */
export const earOpening = ({ ear }: GoatParams): Vec3 =>
  vNormalize(ear === 'lop' ? vAdd([-0.9, 0, 0], vScale(HEAD.forward, 0.4)) : [0.25, -0.3, 1])

export function ears(tools: Sculptor, { earBaseL: base, earTipL: tip }: Joints, params: GoatParams): void {
  const along = vNormalize(vSub(tip, base))
  // The wished opening need not be at right angles to the ear. Crossing it with along, and the
  // result with along again, drops the part that runs along the ear: for along [1, 0, 0] and a
  // wish toward [1, 0, 1], the opening becomes [0, 0, 1]. The wish must not be parallel to the
  // ear, or the cross product is zero.
  const across = vNormalize(vCross(along, earOpening(params)))
  const ear: Ear = {
    base,
    tip,
    along,
    across,
    opening: vNormalize(vCross(across, along)),
    length: vLength(vSub(tip, base)),
  }
  bothSides(tools, (left) => {
    const own = left.within({ group: 'earL' })
    if (params.ear === 'lop') lopEar(own, ear, isKid(params))
    else erectEar(own, ear)
    // Sculpted with left rather than own, and on the head bone, so this root stays outside the
    // ear's group.
    left.sphere('earbase', 'head', { at: vAdd(base, vScale(along, -0.006)), radius: 0.016, blend: 0.02 })
  })
}

interface Ear {
  base: Vec3
  tip: Vec3
  /** Unit vectors toward the tip, across the leaf and out of its hollow. */
  along: Vec3
  across: Vec3
  opening: Vec3
  length: number
}

const OUTWARD: Vec3 = [1, 0, 0]

/** A broad leaf, widest below its middle, with a rolled front edge. */
function lopEar({ cone, orientedEll }: Sculptor, ear: Ear, kid: boolean): void {
  const { base, tip, along, opening, length } = ear
  const half = kid ? 0.044 : 0.05
  // Scales thickness and small offsets for a kid. Lengths do not need it, as they follow the
  // distance between the joints.
  const size = kid ? 0.82 : 1
  // The cross product may point either way, so it is flipped to have z at 0 or above; otherwise
  // the rolled edge could land on the rear side.
  const forward = ear.across[2] < 0 ? vScale(ear.across, -1) : ear.across
  const aside = vNormalize(vAdd(forward, vScale(OUTWARD, 0.5)))
  const at = (t: number, ...offsets: Vec3[]) => offsets.reduce(vAdd, vLerp(base, tip, t))
  const outward = (by: number) => vScale(OUTWARD, by * size)

  cone('ear', 'earL', {
    from: at(0, vScale(along, 0.004)),
    to: at(0.28, outward(0.003)),
    radii: [0.0115 * size, 0.0062 * size],
    blend: 0.018 * size,
  })
  const leaf = { along, thin: true }
  // The three ellipsoids overlap along the ear: this one covers shares 0.12 to 0.76, the next 0.41
  // to 0.97 and the last 0.71 to 1.01. The middle one is the widest.
  orientedEll('ear', 'earL', {
    ...leaf,
    at: at(0.44, vScale(forward, 0.002)),
    across: forward,
    radii: [0.84 * half, 0.32 * length, 0.0075 * size],
    blend: 0.016,
  })
  orientedEll('ear', 'earL', {
    ...leaf,
    at: at(0.69, outward(0.0015)),
    across: aside,
    radii: [half, 0.28 * length, 0.0072 * size],
    blend: 0.018,
  })
  orientedEll('eartip', 'earL', {
    ...leaf,
    at: at(0.86, outward(0.002)),
    across: aside,
    radii: [0.8 * half, 0.15 * length, 0.0065 * size],
    blend: 0.016,
  })
  cone('ear', 'earL', {
    from: at(0.14, vScale(forward, 0.4 * half)),
    to: at(0.64, vScale(aside, 0.86 * half), outward(0.003)),
    radii: [0.003 * size, 0.0055 * size],
    blend: 0.01 * size,
  })
  // The offset of 6.8 mm exceeds the 5.2 mm radius, so the hollow stops 1.6 mm short of the line
  // from base to tip and leaves the back of the leaf standing.
  orientedEll('earinner', 'earL', {
    at: at(0.55, vScale(opening, 0.0068)),
    along,
    across: forward,
    radii: [0.6 * half, 0.28 * length, 0.0052],
    blend: 0.004,
    carve: true,
    thin: true,
  })
}

function erectEar({ cone, orientedEll }: Sculptor, ear: Ear): void {
  const { base, tip, along, across, opening, length } = ear
  const half = 0.029
  cone('ear', 'earL', {
    from: vAdd(base, vScale(along, 0.004)),
    to: vLerp(base, tip, 0.27),
    radii: [0.011, 0.0105],
    blend: 0.014,
  })
  orientedEll('ear', 'earL', {
    at: vLerp(base, tip, 0.44),
    along,
    across,
    radii: [half, 0.42 * length, 0.0085],
    blend: 0.014,
    thin: true,
  })
  orientedEll('eartip', 'earL', {
    at: vLerp(base, tip, 0.78),
    along,
    across,
    radii: [0.5 * half, 0.24 * length, 0.0065],
    blend: 0.012,
    thin: true,
  })
  // Set 8.5 mm toward the opening with a radius of 4.5 mm, so it ends 4 mm before the ear's middle
  // plane.
  orientedEll('earinner', 'earL', {
    at: vAdd(vLerp(base, tip, 0.6), vScale(opening, 0.0085)),
    along,
    across,
    radii: [0.66 * half, 0.28 * length, 0.0045],
    blend: 0.008,
    carve: true,
    thin: true,
  })
}
