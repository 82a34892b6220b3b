/*
 * Builds the head, with its snout, jaw, teeth, eye sockets and ears. Points and sizes are written
 * in the head's own numbers and turned into the body's by HEAD's helpers; the ears instead span
 * two joints of the rig. Whatever must move with the muzzle factor is placed through
 * headWithMuzzle, the rest through the plain head. Paired shapes are described once, for the left,
 * and handed to bothSides.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { eyeOf } from './eyes.ts'
import { HEAD, HEAD_ORIGIN, HEAD_SCALE, headWithMuzzle } from './head.ts'
import type { RatParams } from './variation.ts'

const onHead = HEAD.point
/**
 * For single lengths such as cone radii; points from onHead or onMuzzle must not go through it
 * again.
 */
const scaled = (length: number) => HEAD_SCALE * length
const { radii } = HEAD

export function head(tools: Sculptor, { headWidth, muzzle }: RatParams): void {
  const { ell, cone } = tools
  const onMuzzle = headWithMuzzle(muzzle).point
  ell('cranium', 'head', {
    at: onHead(0, 0.0005, -0.0125),
    radii: radii(0.0108 * headWidth, 0.0098, 0.0165),
    blend: 0.008,
  })
  // Runs from a fixed point on the skull to one that follows the muzzle factor, so a longer or
  // shorter muzzle stays joined to the head.
  cone('nasal', 'head', {
    from: onHead(0, 0.0015, -0.004),
    to: onMuzzle(0, -0.0075, 0.0185),
    radii: [scaled(0.0082 * headWidth), scaled(0.0041)],
    blend: 0.006,
  })
  bothSides(tools, (left) => {
    left.ell('cheek', 'head', {
      at: onHead(0.0072 * headWidth, -0.0095, -0.0085),
      radii: radii(0.0058, 0.0074, 0.0105),
      blend: 0.007,
    })
    left.ell('brow', 'head', {
      at: onHead(0.0062, 0.0052, 0.0005),
      radii: radii(0.004, 0.0028, 0.0065),
      blend: 0.004,
    })
    left.ell('jowl', 'head', {
      at: onHead(0.0058, -0.0135, -0.016),
      radii: radii(0.0056, 0.0064, 0.0085),
      blend: 0.007,
    })
  })
  ell('muzzle', 'head', {
    at: onMuzzle(0, -0.0098, 0.0095),
    radii: radii(0.0058 * headWidth, 0.0064, 0.009),
    blend: 0.005,
  })
}

/**
 * Works on the model itself, since the sockets need the frame of each eye and not a bone. The same
 * orbit serves both sides; only the sign differs.
 */
export function eyes(model: SdfModel, params: RatParams): void {
  const orbit = { r: radii(0.0036, 0.003, 0.0018), at: [0, 0, scaled(0.0028)] as Vec3, k: 0.0014 }
  for (const side of [1, -1] as const) sculptEyeSocket(model, eyeOf(params), HEAD_ORIGIN, side, { orbit })
}

/** What twitches as it sniffs. */
export function snout(tools: Sculptor, { muzzle }: RatParams): void {
  const onMuzzle = headWithMuzzle(muzzle).point
  const front = tools.within({ group: 'snout' })
  bothSides(front, ({ ell, sphere }) => {
    ell('whisker', 'snout', {
      at: onMuzzle(0.0037, -0.0124, 0.0148),
      radii: radii(0.0041, 0.0042, 0.0062),
      blend: 0.003,
    })
    sphere('nostril', 'snout', {
      at: onMuzzle(0.0014, -0.0113, 0.0238),
      radius: scaled(0.0005),
      blend: 0.0005,
      carve: true,
    })
  })
  front.ell('nose', 'snout', {
    at: onMuzzle(0, -0.0112, 0.0222),
    radii: radii(0.0027, 0.0021, 0.002),
    axis: [0, 0.5, 1],
    blend: 0.002,
  })
  front.cone('lipcleft', 'snout', {
    from: onMuzzle(0, -0.0142, 0.0222),
    to: onMuzzle(0, -0.0168, 0.0196),
    radii: [scaled(0.0004), scaled(0.0007)],
    blend: 0.0006,
    carve: true,
  })
}

export function jaw(tools: Sculptor, { muzzle }: RatParams): void {
  const onMuzzle = headWithMuzzle(muzzle).point
  // The jaw gets a group and a part of its own, and its mandible starts with no blend, so that it
  // isn't smoothed into the head above it.
  const { cone, ell } = tools.within({ group: 'jaw', part: 'jaw' })
  cone('mandible', 'jaw', {
    from: onHead(0, -0.0145, -0.012),
    to: onMuzzle(0, -0.0178, 0.0135),
    radii: [scaled(0.0055), scaled(0.0032)],
    blend: 0,
  })
  ell('chin', 'jaw', {
    at: onMuzzle(0, -0.0188, 0.0128),
    radii: radii(0.0034, 0.0026, 0.0036),
    blend: 0.002,
  })
}

export function incisors(tools: Sculptor, { muzzle }: RatParams): void {
  const onMuzzle = headWithMuzzle(muzzle).point
  bothSides(tools.within({ group: 'teeth' }), (left) => {
    left.within({ part: 'uteeth' }).cone('incisor', 'head', {
      from: onMuzzle(0.0008, -0.0146, 0.0178),
      to: onMuzzle(0.0008, -0.0167, 0.0177),
      radii: [scaled(0.00058), scaled(0.0005)],
      blend: 0,
    })
    // Hangs from the jaw bone, so it drops as the mouth opens, while the upper tooth stays with
    // the head. In the head's numbers the tips stop 0.0005 apart in height (-0.0167 and -0.0172),
    // the lower one 0.0013 further back.
    left.within({ part: 'lteeth' }).cone('incisor', 'jaw', {
      from: onMuzzle(0.00072, -0.019, 0.0146),
      to: onMuzzle(0.00072, -0.0172, 0.0164),
      radii: [scaled(0.0005), scaled(0.00043)],
      blend: 0,
    })
  })
}

export function ears(
  tools: Sculptor,
  { earBaseL: base, earTipL: tip }: Joints,
  { earWidth, hollowEars }: RatParams,
): void {
  const length = vLength(vSub(tip, base))
  const along = vNormalize(vSub(tip, base))
  const forward = vNormalize([0.55, 0.05, 0.85])
  // Takes from the forward direction its share along the ear, which leaves the opening at right
  // angles to the ear. With across, these make the frame for both ellipsoids. An ear pointing
  // straight along forward would leave nothing to normalize.
  const opening = vNormalize(vSub(forward, vScale(along, vDot(forward, along))))
  const across = vCross(along, opening)
  bothSides(tools.within({ group: 'earL' }), ({ cone, orientedEll }) => {
    cone('earbase', 'earL', {
      from: vLerp(base, tip, -0.15),
      to: vLerp(base, tip, 0.18),
      radii: [0.0042, 0.0036],
      blend: 0.004,
    })
    // The half length of 0.52 around the middle reaches 2% past base and tip. These widths are
    // final sizes, not put through scaled.
    orientedEll('ear', 'earL', {
      at: vLerp(base, tip, 0.5),
      along,
      across,
      radii: [0.0086 * earWidth, 0.52 * length, 0.0015],
      blend: 0.003,
      thin: true,
    })
    if (!hollowEars) return
    // Its centre lies 0.0017 towards the opening and its half thickness is 0.0013, so at the
    // middle it cuts down to 0.0004 in front of the ear's midplane. With 0.0015 behind that plane,
    // a wall of about 0.0019 remains.
    orientedEll('earinner', 'earL', {
      at: vAdd(vLerp(base, tip, 0.52), vScale(opening, 0.0017)),
      along,
      across,
      radii: [0.0073 * earWidth, 0.45 * length, 0.0013],
      blend: 0.001,
      carve: true,
    })
  })
}
