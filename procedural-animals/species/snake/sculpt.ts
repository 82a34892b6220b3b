/*
 * Builds the whole snake as shapes in one model. The rig's spine joints are paired with the body's
 * half-widths, and the trunk is laid along them. The head follows, then one large carving flattens
 * the underside of both. Mouth and rattle come after that cut and are parts of their own, so it
 * leaves them whole.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { snakePlan, type SnakePlan } from './body-plan.ts'
import { sculptHead, sculptMouth } from './sculpt-head.ts'
import { SEGMENTS } from './skeleton.ts'
import type { SnakeParams } from './variation.ts'

/** Shapes cut only what stands before them, so their order matters: the belly is flattened last. */
export function sculpt(model: SdfModel, rig: RigRecord, params: SnakeParams): void {
  const plan = snakePlan(params)
  const spine = Array.from({ length: SEGMENTS + 1 }, (_, at) => rig.J[`v${at}`])
  const widths = widthsAlong(spine, plan)
  sculptTrunk(model, spine, widths, plan)
  sculptHead(model, rig, params, plan)
  const [, , tailEnd] = spine[SEGMENTS]
  // The ellipsoid's top just touches the ground at y = 0, and it is so long and wide that it is
  // nearly flat under the snake. The bone's name needs `SEGMENTS` to be even: 50 gives `spine25`.
  sculptor(model).ell('belly', `spine${SEGMENTS / 2}`, {
    at: [0, -0.012, tailEnd / 2],
    radii: [0.4, 0.012, 3.2],
    blend: 0.18 * widths[SEGMENTS / 2],
    carve: true,
  })
  sculptMouth(model, rig, params, plan)
  if (plan.rattle) sculptRattle(model, spine, params, plan)
}

/**
 * The first pass adds up the distances between joints, so `along` holds the full length only once
 * it is done. The second pass divides by it: the first joint gets 0, the last 1. A spine without
 * length would divide by zero.
 */
function widthsAlong(spine: readonly Vec3[], { halfWidth }: SnakePlan): number[] {
  let along = 0
  const places = spine.map((joint, at) => (along += at ? vLength(vSub(joint, spine[at - 1])) : 0))
  return places.map((place) => halfWidth(place / along))
}

function sculptTrunk(
  model: SdfModel,
  spine: readonly Vec3[],
  widths: readonly number[],
  { tail }: SnakePlan,
): void {
  const { cone, ell } = sculptor(model)
  // Neighbouring cones share the width at their common joint, so they meet without a step and need
  // no blend. With a tail share of 0.2, the tail starts at segment 40.
  for (let at = 0; at < SEGMENTS; at++) {
    const tag = at >= SEGMENTS * (1 - tail) ? 'tail' : at < 3 ? 'neck' : 'body'
    const radii = [widths[at], widths[at + 1]] as const
    cone(tag, `spine${at}`, { from: spine[at], to: spine[at + 1], radii, blend: 0 })
  }
  // Coarse meshes would lose the thin end.
  for (let at = SEGMENTS - 12; at < SEGMENTS; at++) {
    const along = vSub(spine[at], spine[at + 1])
    // Just under the cone's mean radius. The half-length of 0.62 segments exceeds one half, so
    // that neighbours overlap.
    const across = (0.98 * (widths[at] + widths[at + 1])) / 2
    ell('tailtip', `spine${at}`, {
      at: vLerp(spine[at], spine[at + 1], 0.5),
      axis: along,
      radii: [across, across, 0.62 * vLength(along)],
      blend: 0,
      thin: true,
    })
  }
}

/** Dry rings that grow smaller toward the end. */
function sculptRattle(
  model: SdfModel,
  spine: readonly Vec3[],
  { rattleSegs }: SnakeParams,
  { rattle, girth, halfWidth }: SnakePlan,
): void {
  const { ell } = sculptor(model, 1, { part: 'rattle', group: 'rattle' })
  const bone = `spine${SEGMENTS - 1}`
  const end = spine[SEGMENTS]
  const axis = vNormalize(vSub(end, spine[SEGMENTS - 1]))
  const { length, segments } = rattle!
  const ring = (length / segments) * girth
  const width = halfWidth(1)
  // Counts in rings from the tail's end along its axis. The centre is raised if needed, so that a
  // shape of that half-height stays 0.3 mm above the ground.
  const beyond = (rings: number, height: number): Vec3 => {
    const [x, y, z] = vAdd(end, vScale(axis, ring * rings))
    return [x, Math.max(y, height + 0.0003), z]
  }
  // The ring count comes from the parameters, ring length and taper from the plan. With 10 planned
  // segments the first ring has 1.35 times the tail's half-width and the tenth 1.05. A count of 0
  // is kept and leaves just the button.
  for (let at = 0; at < (rattleSegs ?? segments); at++) {
    const radius = width * (1.35 - (0.3 * at) / Math.max(1, segments - 1))
    const centre = beyond(at + 0.55, 0.78 * radius)
    ell('rattle', bone, {
      at: centre,
      axis,
      radii: [radius, 0.78 * radius, 0.62 * ring],
      blend: 0.25 * ring,
    })
    ell('rattle', bone, {
      at: vAdd(centre, vScale(axis, 0.35 * ring)),
      axis,
      radii: [0.82 * radius, 0.62 * radius, 0.38 * ring],
      blend: 0.2 * ring,
    })
  }
  // Sits across the tail's end, a fifth of a ring before it, and so joins the tail to the rattle.
  ell('button', bone, {
    at: beyond(-0.2, 0.9 * width),
    axis,
    radii: [1.05 * width, 0.9 * width, 0.7 * ring],
    blend: 0,
  })
}
