/*
 * Builds the head, lower jaw, throat and tongue from blended shapes, most of them placed in the
 * frame of HEAD. `head` adds the skull and snout, then the paired features, and carves the palate
 * after them. Its ear drums measure the model as built so far, so the shapes around them have to
 * be there first. Jaw and tongue are marked as parts of their own, which are meshed apart from the
 * head.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { evalList, type SdfModel } from '../../core/rig/sdf.ts'
import { mirrorX, vAdd, vLerp, vScale, type Vec3 } from '../../core/vec.ts'
import { lastClear } from '../../kit/last-clear.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { FROG_EYE_SPEC } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { tympanumSpec } from './tympanum.ts'
import type { FrogParams } from './variation.ts'

export function head(model: SdfModel, tools: Sculptor, params: FrogParams): void {
  const { headWidth } = params
  const onHead = tools.within({ frame: HEAD })
  onHead.ell('cranium', 'head', {
    at: [0, -0.01, -0.008],
    radii: [0.0268 * headWidth, 0.0105, 0.03],
    blend: 0.012,
  })
  onHead.ell('snout', 'head', {
    at: [0, -0.0115, 0.013],
    radii: [0.019 * headWidth, 0.0088, 0.027],
    blend: 0.01,
  })
  // Runs once for each side, with coordinates written for the left. The ear drum has to follow the
  // face, whose cheek and temple shape the surface it looks for.
  bothSides(onHead, (left) => {
    face(left, params)
    earDrum(model, left, params)
    foldOverEar(left)
    eye(model, left)
  })
  // Hollows the head from below, so that the mouth is a line against the jaw.
  onHead.ell('palate', 'head', {
    at: [0, -0.028, 0.005],
    radii: [0.05, 0.0115, 0.06],
    axis: [0, 0.04, 1],
    blend: 0.0008,
    carve: true,
  })
}

/**
 * `headWidth` moves the cheek, lip wall and temple sideways without changing their size: at 1.1
 * the cheek's centre goes from 20.5 to 22.6 mm. The canthus and nostrils near the midline stay
 * put.
 */
function face({ cone, ell, sphere }: Sculptor, { headWidth }: FrogParams): void {
  cone('canthus', 'head', {
    from: [0.0105, -0.0028, 0.006],
    to: [0.0052, -0.0045, 0.0305],
    radii: [0.0028, 0.0018],
    blend: 0.005,
  })
  ell('cheek', 'head', {
    at: [0.0205 * headWidth, -0.0145, -0.017],
    radii: [0.0095, 0.0092, 0.0145],
    blend: 0.009,
  })
  ell('lipwall', 'head', {
    at: [0.0165 * headWidth, -0.0142, 0.002],
    radii: [0.0075, 0.0048, 0.028],
    axis: [-0.32, 0, 1],
    blend: 0.008,
  })
  ell('temple', 'head', {
    at: [0.02 * headWidth, -0.0065, -0.028],
    radii: [0.009, 0.008, 0.011],
    blend: 0.008,
  })
  sphere('naris', 'head', { at: [0.0056, -0.0048, 0.0318], radius: 0.0019, blend: 0.0025 })
  // Cut into the bump added just before. The centres are 1.4 mm apart, and with its own 0.9 mm the
  // hole reaches past the bump's radius of 1.9 mm, so it opens through the upper side.
  sphere('nostril', 'head', { at: [0.0058, -0.0035, 0.0322], radius: 0.0009, blend: 0.0006, carve: true })
}

/** A shallow dish, cut where the head's surface lies. */
function earDrum(model: SdfModel, { ell, side }: Sculptor, params: FrogParams): void {
  const { centre, outward, radius } = tympanumSpec(params)
  const body = model.forPart('body')
  const along = (way: number): Vec3 => vAdd(centre, vScale(outward, way))
  // A negative distance is inside. The model is sampled directly, not through the sculptor, so the
  // left-hand point must be mirrored here for the right ear.
  const isInside = (way: number) => {
    const place = HEAD.point(...along(way))
    return evalList(body, ...(side === 1 ? place : mirrorX(place))) < 0
  }
  // The search goes along the outward direction, from 20 mm below the given centre to 20 mm above
  // it. The ellipsoid then sits 1.55 mm farther out with a half thickness of 1.9 mm, so that it
  // bites only about 0.35 mm deep.
  ell('tympanum', 'head', {
    at: along(lastClear(-0.02, 0.02, 40, isInside) + 0.00155),
    radii: [radius, radius, 0.0019],
    axis: outward,
    blend: 0.0012,
    carve: true,
  })
}

/** From behind the eye over the ear drum down to the shoulder. */
function foldOverEar({ cone }: Sculptor): void {
  const [aboveEar, behindEar] = [
    [0.0228, -0.001, -0.0245],
    [0.0268, -0.0075, -0.037],
  ] as const
  cone('stfold', 'head', {
    from: [0.0142, 0.0012, -0.0095],
    to: aboveEar,
    radii: [0.0017, 0.0021],
    blend: 0.004,
  })
  cone('stfold', 'head', { from: aboveEar, to: behindEar, radii: [0.0021, 0.002], blend: 0.004 })
  // Given in the model's coordinates, and converted because this sculptor works in the head's
  // frame. The last piece belongs to the chest bone, unlike the two before it.
  const shoulder = HEAD.local([0.024, 0.037, 0.018])
  cone('stfold', 'chest', { from: behindEar, to: shoulder, radii: [0.002, 0.0015], blend: 0.005 })
}

function eye(model: SdfModel, left: Sculptor): void {
  // The socket is sculpted on the model itself and needs the bone of the actual side. The shape
  // after it goes through the sculptor, and so is written for the left.
  const bone = left.side === 1 ? 'eyeL' : 'eyeR'
  const orbit = { at: [0, -0.001, 0.007], r: [0.0085, 0.006, 0.004], k: 0.003 } as const
  sculptEyeSocket(model, FROG_EYE_SPEC, HEAD_ORIGIN, left.side, { bone, group: bone, orbit })
  left.within({ group: 'eyeL' }).ell('eyebase', 'eyeL', {
    at: vAdd(FROG_EYE_SPEC.c, [0.0005, -0.004, -0.0005]),
    radii: [0.0075, 0.005, 0.0082],
    blend: 0.006,
  })
}

/**
 * Its width follows `headWidth` as the skull's does, to keep the two edges of the mouth together.
 */
export function jaw(tools: Sculptor, { headWidth }: FrogParams): void {
  const onJaw = tools.within({ frame: HEAD, group: 'jaw', part: 'jaw' })
  onJaw.ell('mandible', 'jaw', {
    at: [0, -0.0185, 0.004],
    radii: [0.0232 * headWidth, 0.0066, 0.028],
    blend: 0,
  })
  onJaw.ell('chin', 'jaw', { at: [0, -0.0188, 0.0255], radii: [0.0105, 0.0055, 0.0068], blend: 0.006 })
  bothSides(onJaw, ({ ell }) => {
    ell('jawcorner', 'jaw', {
      at: [0.0195 * headWidth, -0.0188, -0.017],
      radii: [0.0062, 0.0062, 0.0105],
      blend: 0.006,
    })
  })
}

/**
 * Placed in the model's coordinates, not in the head's frame. The group is the one that the rig
 * lists as an appendage.
 */
export function throat(tools: Sculptor): void {
  const { ell } = tools.within({ group: 'throat' })
  ell('throat', 'throat', { at: [0, 0.0355, 0.036], radii: [0.0205, 0.0082, 0.019], blend: 0.012 })
  ell('gular', 'throat', { at: [0, 0.0335, 0.022], radii: [0.0195, 0.0095, 0.012], blend: 0.012 })
}

/** Thicker toward its free end. */
export function tongue(tools: Sculptor, { tongueBase, tongueTip }: Joints): void {
  const { cone, ell } = tools.within({ group: 'tongue', part: 'tongue' })
  // The cone stops at 82% of the way and the ellipsoid at 88% makes the end. On a tongue 33 mm
  // long, its 5.5 mm reach about 1.5 mm past the tip joint.
  cone('tongue', 'tongue', {
    from: tongueBase,
    to: vLerp(tongueBase, tongueTip, 0.82),
    radii: [0.0028, 0.0048],
    blend: 0,
  })
  ell('tonguetip', 'tongue', {
    at: vLerp(tongueBase, tongueTip, 0.88),
    radii: [0.0068, 0.0032, 0.0055],
    blend: 0.003,
  })
}
