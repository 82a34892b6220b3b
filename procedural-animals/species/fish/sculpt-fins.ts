/*
 * Adds the fins to the distance model as flat fans of rays. Dorsal, adipose, anal and tail fins
 * lie in the middle plane, where a point is a pair of z and y, and their bases follow the frame's
 * outline. Pectoral and pelvic fins come in pairs and lie in planes spanned by three rig joints,
 * so their points count from the fin's base instead. In both cases a form function turns a ray's
 * share of the way along the fin, 0 to 1, into a factor on its length.
 */
import { addRayFin, fanRays, type FinPoint, type FinRay } from '../../core/rig/ray-fin.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { DEG, lerp } from '../../core/scalar.ts'
import { vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { FishFrame } from './frame.ts'
import type { RayFinShape } from './kinds.ts'
import { finestCell } from './regions.ts'
import { boneAt } from './skeleton.ts'

/** The fish's middle, seen from its left. */
const MIDDLE: { origin: Vec3; u: Vec3; v: Vec3 } = { origin: [0, 0, 0], u: [0, 0, 1], v: [0, 1, 0] }

export function sculptFins(model: SdfModel, rig: RigRecord, frame: FishFrame): void {
  const { kind, SL, z, middle, halfDepth } = frame
  const { dorsal, adipose, anal } = kind.fins
  const thickness = finThickness(frame)
  // Bases start 0.006 SL inside the outline, on the belly likewise, so that the rays are rooted in
  // flesh and leave no slit.
  const back = (u: number): FinPoint => [z(u), middle(u) + halfDepth(u) - 0.006 * SL]
  const belly = (u: number): FinPoint => [z(u), middle(u) - halfDepth(u) + 0.006 * SL]
  const upright = (shape: RayFinShape, name: string, rays: FinRay[]) =>
    addRayFin(model, {
      ...MIDDLE,
      rays,
      name,
      t: thickness,
      k: 1.2 * thickness,
      sink: 0.022 * SL,
      notch: shape.notch,
      bone: boneAt(frame, (shape.from + shape.to) / 2),
      tag: 'fin',
    })
  for (const [i, shape] of dorsal.entries()) {
    upright(shape, `dorsal${i}`, raysOf(shape, back, SL, dorsalForm(shape)))
  }
  upright(anal, 'anal', raysOf(anal, belly, SL, analForm(anal)))
  if (adipose) {
    // The adipose fin has no ray data of its own, so it borrows the ray fin's shape: equal
    // lengths, leaning back from 100° to 160°, with the outline left to the form below.
    const shape: RayFinShape = {
      ...adipose,
      rays: 6,
      angles: [100, 160],
      lengths: [adipose.height, adipose.height],
    }
    // Gives 0.58 at the front, 1.1 a little before the middle and 0.35 at the rear.
    const form = (share: number) => 0.35 + 0.75 * Math.sin(Math.PI * Math.min(1, 0.9 * share + 0.1))
    addRayFin(model, {
      ...MIDDLE,
      rays: raysOf(shape, back, SL, form),
      t: 0.01 * SL,
      round: 0.004 * SL,
      k: 0.006 * SL,
      sink: 0.022 * SL,
      bone: boneAt(frame, adipose.from),
      tag: 'adipose',
    })
  }
  caudalFin(model, frame)
  for (const S of ['L', 'R'] as const) {
    pectoralFin(model, rig, frame, S)
    pelvicFin(model, rig, frame, S)
  }
}

/**
 * Taken from the finest cell and not from the cell in use, so a fin is equally thick at every
 * quality. At res 2 it spans 1.45 cells instead of 2.9.
 */
const finThickness = (frame: FishFrame): number => finestCell(frame) * 2.9

/** How long a ray is, by its share of the way along the fin. */
type Form = (share: number) => number

const dorsalForm =
  ({ form }: RayFinShape): Form =>
  (share) => {
    // Starts near 0.86, swells to 1.12 at about a third and ends at 0.78. Without the cap at 1 the
    // sine would turn negative past share 0.8 and shorten the last rays further.
    if (form === 'round') return 0.78 + 0.34 * Math.sin(Math.PI * Math.min(1, 1.15 * share + 0.08))
    if (form === 'spiny') return 1 - 0.18 * share ** 2
    // Full length at both ends with a shallow dip between: about 0.91 at share 0.5.
    return 1 - 0.12 * share ** 0.7 * (1 - share) * 2.5
  }

const analForm =
  ({ form }: RayFinShape): Form =>
  (share) =>
    form === 'round' ? 0.8 + 0.3 * Math.sin(Math.PI * Math.min(1, 1.1 * share + 0.1)) : 1

const raysOf = (
  { from, to, rays, angles, lengths }: RayFinShape,
  baseAt: (u: number) => FinPoint,
  SL: number,
  form: Form,
): FinRay[] =>
  Array.from({ length: rays }, (_, i) => {
    // A single ray takes the front end; dividing by rays - 1 would give NaN.
    const share = rays > 1 ? i / (rays - 1) : 0
    const [z, y] = baseAt(lerp(from, to, share))
    // Angles turn from forward (0°) over up (90°) to backward (180°), so the anal fin needs angles
    // whose sine is negative.
    const angle = lerp(...angles, share) * DEG
    const length = lerp(...lengths, share) * form(share) * SL
    return [
      [z, y],
      [z + length * Math.cos(angle), y + length * Math.sin(angle)],
    ]
  })

function caudalFin(model: SdfModel, frame: FishFrame): void {
  const { kind, SL, z, middle, halfDepth, tailLength } = frame
  const { fork, spread, rays, lobe } = kind.fins.caudal
  const thickness = finThickness(frame)
  addRayFin(model, {
    ...MIDDLE,
    rays: Array.from({ length: rays }, (_, i): FinRay => {
      // Runs from 1 at the upper edge to -1 at the lower one, which takes at least two rays.
      const up = 1 - (2 * i) / (rays - 1)
      const base: FinPoint = [z(1) + 0.012 * SL, middle(1) + up * 0.78 * halfDepth(1)]
      // Straight back is π. With a spread of 30 the top ray has 210°: cosine -0.87 and sine -0.5,
      // and as the sine is subtracted below, its tip goes back and up.
      const angle = Math.PI + up * spread * DEG
      // 1 for the middle ray and 0 for the outermost, so the fork shortens the middle most. With
      // fork 0.4 the middle ray keeps 0.6 of its length; halfway out a pointed tail keeps 0.76,
      // the others 0.69 before rounding.
      const inner = 1 - Math.abs(up) ** (lobe === 'pointed' ? 1.3 : 2.2)
      const length = tailLength * SL * (1 - fork * inner) * (lobe === 'rounded' ? 1 - 0.1 * up ** 4 : 1)
      return [base, [base[0] + Math.cos(angle) * length, base[1] - Math.sin(angle) * length]]
    }),
    name: 'caudal',
    t: thickness,
    k: 1.5 * thickness,
    sink: 0.03 * SL,
    bone: 'caudal0',
    tag: 'fin',
  })
}

/** From a fin's base toward its tip, and across it toward a guiding joint. */
function finPlane(base: Vec3, tip: Vec3, guide: Vec3): { origin: Vec3; u: Vec3; v: Vec3 } {
  // What the guide has along u is taken away, which leaves v square to it. The guide must not lie
  // on the line from base to tip, or no direction is left for v.
  const u = vNormalize(vSub(tip, base))
  const across = vSub(guide, base)
  return { origin: base, u, v: vNormalize(vSub(across, vScale(u, vDot(across, u)))) }
}

/**
 * The name serves as bone and group too, so it has to match a bone of the rig, such as pectoralL.
 */
function pairedFin(
  model: SdfModel,
  frame: FishFrame,
  name: string,
  plane: ReturnType<typeof finPlane>,
  rays: FinRay[],
): void {
  const thickness = finThickness(frame)
  addRayFin(model, {
    ...plane,
    rays,
    name,
    t: thickness,
    k: 0.9 * thickness,
    sink: 0.006 * frame.SL,
    bone: name,
    group: name,
    tag: 'fin',
  })
}

/**
 * The second factor of the first two forms holds back the leading rays: a pointed fin starts at
 * 0.8, nears full length around share 0.17 and ends at 0.45.
 */
const PECTORAL_FORMS: Record<FishFrame['kind']['fins']['pectoral']['shape'], Form> = {
  pointed: (share) => (1 - 0.55 * share ** 1.2) * (0.8 + 0.2 * Math.min(1, 6 * share)),
  sickle: (share) => (1 - 0.78 * share ** 0.8) * (0.7 + 0.3 * Math.min(1, 8 * share)),
  rounded: (share) => 0.72 + 0.3 * Math.sin(Math.PI * Math.min(1, 1.05 * share + 0.12)),
}

function pectoralFin(model: SdfModel, { J }: RigRecord, frame: FishFrame, S: 'L' | 'R'): void {
  const { kind, SL, finK } = frame
  const { length, rays, shape } = kind.fins.pectoral
  const width = 0.036 * SL
  const fan = fanRays({
    base0: [-0.004 * SL, 0.55 * width],
    base1: [0.002 * SL, -0.45 * width],
    n: rays,
    angle0: shape === 'sickle' ? 12 : 15,
    angle1: -17,
    // finK lengthens the rays but leaves the width of the base alone.
    length: (share) => length * finK * SL * PECTORAL_FORMS[shape](share),
  })
  const plane = finPlane(J[`pecBase${S}`], J[`pecTip${S}`], J[`pecUp${S}`])
  pairedFin(model, frame, `pectoral${S}`, plane, fan)
}

function pelvicFin(model: SdfModel, { J }: RigRecord, frame: FishFrame, S: 'L' | 'R'): void {
  const { kind, SL, finK } = frame
  const { length, rays } = kind.fins.pelvic
  const width = 0.026 * SL
  const fan = fanRays({
    base0: [0.002 * SL, 0.5 * width],
    base1: [-0.002 * SL, -0.5 * width],
    n: rays,
    angle0: 18,
    angle1: -14,
    length: (share) =>
      length * finK * SL * (1 - 0.45 * share ** 1.1) * (0.85 + 0.15 * Math.min(1, 5 * share)),
  })
  const plane = finPlane(J[`pelBase${S}`], J[`pelTip${S}`], J[`pelFront${S}`])
  pairedFin(model, frame, `pelvic${S}`, plane, fan)
}
