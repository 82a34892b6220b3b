/*
 * Shapes the head and, as separate parts, the jaw, tongue and fangs. Sizes are mostly shares of
 * the head's width, height and length, so the same recipe fits small and large heads; tongue and
 * fangs start from the rig's joints instead. Order counts within the head: skull, brow and nape
 * come first, then the eye sockets, and the openings are carved last, since a carving cuts only
 * what is already there.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vLength, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, sculptor, type Sculptor } from '../../kit/sculptor.ts'
import type { SnakePlan } from './body-plan.ts'
import { snakeEye } from './eyes.ts'
import type { SnakeParams } from './variation.ts'

/** Shares of the head's width, height and length. */
type OfHead = (x: number, y: number, z: number) => Vec3

/**
 * Serves for places and for radii. As a place, x counts from the middle, y from the ground and z
 * forward from the head's base, so `of(0.5, 0, 0)` is half a head's width to one side.
 */
const ofHead =
  ({ width, height, length }: SnakePlan['head']): OfHead =>
  (x, y, z) => [x * width, y * height, z * length]

export function sculptHead(model: SdfModel, { J }: RigRecord, params: SnakeParams, plan: SnakePlan): void {
  const tools = sculptor(model)
  const of = ofHead(plan.head)
  const [, neckHeight] = J.v0
  const rattles = params.variant === 'rattlesnake'
  const eye = snakeEye(params)
  if (rattles) {
    rattlesnakeSkull(tools, plan.head.width, of)
    // The eye's centre is measured from `v0`, not from the ground, so the neck's height is added.
    // In x and z `v0` is 0 and needs no correction.
    const [x, y, z] = eye.c
    pair(tools, 'brow', {
      at: [0.95 * x, neckHeight + y + 0.95 * eye.r, z],
      radii: [1.25 * eye.r, 0.5 * eye.r, 1.5 * eye.r],
      blend: 0.0015,
    })
  } else cornSkull(tools, plan.head.width, of)

  // Reaches from inside the skull to behind the head's base, where it is 2% wider than the body's
  // start and so covers the trunk's first end.
  tools.cone('nape', 'head', {
    from: [0, neckHeight, 0.18 * plan.head.length],
    to: [0, neckHeight, -0.25 * plan.head.length],
    radii: [0.3 * plan.head.width, 1.02 * plan.halfWidth(0)],
    blend: 0.01,
  })
  // The orbit's sizes are all shares of the eye's radius, so it grows with the eye.
  for (const side of [1, -1] as const) {
    sculptEyeSocket(model, eye, J.v0, side, {
      orbit: { at: [0, 0, eye.r], r: [0.95 * eye.r, 0.8 * eye.r, 0.45 * eye.r], k: 0.35 * eye.r },
    })
  }
  // A shape added after this could fill the openings again.
  cutOpenings(tools, plan.head.width, of, rattles)
}

/** The left one, then the right one. */
const pair = (tools: Sculptor, tag: string, shape: Parameters<Sculptor['ell']>[2]) =>
  bothSides(tools, ({ ell }) => ell(tag, 'head', shape))

/** A broad wedge with a narrow neck. */
function rattlesnakeSkull(tools: Sculptor, width: number, of: OfHead): void {
  const { ell, sphere } = tools
  ell('cranium', 'head', { at: of(0, 0.62, 0.36), radii: of(0.33, 0.34, 0.36), blend: 0.004 })
  // Centre 0.31 plus radius 0.28 brings the glands to about 0.59 of the width from the middle,
  // beyond the nominal half of 0.5. This makes the wedge.
  pair(tools, 'gland', {
    at: of(0.31, 0.5, 0.22),
    radii: of(0.28, 0.34, 0.27),
    axis: vNormalize([0.35, 0, 1]),
    blend: 0.005,
  })
  // The axis leans toward the middle as it runs forward, which narrows the head toward the snout.
  pair(tools, 'cheek', {
    at: of(0.2, 0.5, 0.52),
    radii: of(0.22, 0.3, 0.3),
    axis: vNormalize([-0.25, 0, 1]),
    blend: 0.005,
  })
  ell('snout', 'head', { at: of(0, 0.58, 0.7), radii: of(0.29, 0.28, 0.25), blend: 0.005 })
  pair(tools, 'lip', {
    at: of(0.26, 0.38, 0.5),
    radii: of(0.16, 0.16, 0.44),
    axis: vNormalize([-0.28, 0, 1]),
    blend: 0.004,
  })
  // The snout ends at 0.7 + 0.25 = 0.95 of the length; a ball centred at 0.94 makes that end
  // blunt.
  sphere('rostral', 'head', { at: of(0, 0.5, 0.94), radius: 0.13 * width, blend: 0.004 })
}

/** Hardly wider than the neck. */
function cornSkull(tools: Sculptor, width: number, of: OfHead): void {
  const { ell, sphere } = tools
  ell('cranium', 'head', { at: of(0, 0.6, 0.34), radii: of(0.42, 0.4, 0.4), blend: 0.004 })
  // These reach 0.2 + 0.28 = 0.48 of the width, so the sides stay within the nominal half.
  pair(tools, 'temporal', { at: of(0.2, 0.5, 0.2), radii: of(0.28, 0.36, 0.3), blend: 0.004 })
  ell('snout', 'head', {
    at: of(0, 0.56, 0.72),
    radii: of(0.29, 0.34, 0.3),
    axis: vNormalize([0, -0.08, 1]),
    blend: 0.005,
  })
  pair(tools, 'lip', {
    at: of(0.24, 0.4, 0.52),
    radii: of(0.19, 0.2, 0.42),
    axis: vNormalize([-0.22, 0, 1]),
    blend: 0.004,
  })
  sphere('rostral', 'head', { at: of(0, 0.5, 0.92), radius: 0.17 * width, blend: 0.004 })
}

/** Nostrils, heat pits, the notch for the tongue and the mouth. */
function cutOpenings(tools: Sculptor, width: number, of: OfHead, pits: boolean): void {
  // The small blend keeps the rims of these holes crisp.
  const hole = (tag: string, at: Vec3, radius: number) =>
    bothSides(tools, ({ sphere }) => sphere(tag, 'head', { at, radius, blend: 0.0006, carve: true }))
  hole('nostril', of(0.17, 0.62, 0.95), 0.04 * width)
  if (pits) hole('pit', of(0.33, 0.48, 0.8), 0.05 * width)
  const { ell } = tools
  ell('notch', 'head', { at: of(0, 0.36, 0.99), radii: of(0.07, 0.07, 0.05), blend: 0.0006, carve: true })
  // Hollows the skull from below up to 0.1 + 0.26 = 0.36 of the height. That is the height of the
  // notch's centre, so the notch opens into the mouth.
  ell('palate', 'head', { at: of(0, 0.1, 0.62), radii: of(0.33, 0.26, 0.5), blend: 0.0012, carve: true })
}

/** Lower jaw, forked tongue and fangs: meshes of their own. */
export function sculptMouth(model: SdfModel, { J }: RigRecord, params: SnakeParams, plan: SnakePlan): void {
  const rattles = params.variant === 'rattlesnake'
  const { width, height } = plan.head
  const of = ofHead(plan.head)
  // The part names here and below have to match those of the mesh regions.
  const jaw = sculptor(model, 1, { part: 'jaw', group: 'jaw' })
  // `x` is still a share of the width, but `radius` is a finished length, because the radii of a
  // cone do not pass through `of`.
  const hinge = rattles
    ? { x: 0.34, radius: 0.14 * height + 0.05 * width }
    : { x: 0.3, radius: 0.11 * height + 0.03 * width }
  const tip = (rattles ? 0.1 : 0.085) * height
  bothSides(jaw, ({ cone }) =>
    cone('mandible', 'jaw', {
      from: of(hinge.x, 0.22, 0.08),
      to: of(0.07, 0.17, 0.88),
      radii: [hinge.radius, tip],
      blend: 0.003,
    }),
  )
  // Fills the gap between the two mandibles, which converge toward the chin.
  jaw.ell('jawfloor', 'jaw', { at: of(0, 0.19, 0.46), radii: of(0.3, 0.18, 0.42), blend: 0.003 })
  jaw.sphere('chin', 'jaw', { at: of(0, 0.2, 0.9), radius: 0.14 * height, blend: 0.003 })

  const thick = 0.0007 * plan.headScale * (rattles ? 1.25 : 1)
  const tongue = sculptor(model, 1, { part: 'tongue', group: 'tongue' })
  // The tongue runs one `thick` past the fork's joint and the prongs start half a `thick` before
  // it. This overlap of 1.5 hides the change from one mesh to the other.
  tongue.cone('tongue', 'tongue', {
    from: J.tongueBase,
    to: vAdd(J.tongueFork, [0, 0, thick]),
    radii: [1.1 * thick, 0.85 * thick],
    blend: 0,
  })
  // Fork and tip lie 0.22 of the head's length apart, so each prong's end stands about 0.06 of
  // that length off the middle.
  const spread = 0.28 * vLength(vSub(J.tongueTip, J.tongueFork))
  bothSides(tongue.within({ part: 'fork' }), ({ cone }) =>
    cone('fork', 'tongueTip', {
      from: vAdd(J.tongueFork, [0, 0, -0.5 * thick]),
      to: vAdd(J.tongueTip, [spread, 0, 0]),
      radii: [0.8 * thick, 0.32 * thick],
      blend: 0.6 * thick,
    }),
  )
  // The mesh regions likewise add a fang box only for a snake with a rattle.
  if (!rattles) return
  // The fang's joints lie in the middle of the head, so each fang is moved aside here.
  const beside: Vec3 = [0.2 * width, 0, 0]
  bothSides(jaw.within({ part: 'fang', group: 'fang' }), ({ cone }) =>
    cone('fang', 'fang', {
      from: vAdd(J.fangBase, beside),
      to: vAdd(J.fangTip, beside),
      radii: [0.0009 * plan.headScale, 0.00015],
      blend: 0,
    }),
  )
}
