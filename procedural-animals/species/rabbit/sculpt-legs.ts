/*
 * Puts flesh on the rabbit's fore and hind legs with ellipsoids, cones and spheres, each tied to a
 * named bone. `legs` builds the left pair and lets `bothSides` see to the other. Most shapes sit
 * part of the way between two joints and point from one to the next, so they follow when a joint
 * is moved; small fixed offsets push the muscle off the line of the bone.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { archBack } from './skeleton.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

function frontLeg({ cone, orientedEll, sphere }: Sculptor, J: Joints): void {
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  // The rig lists this name and `flankfold` among its `webTags`, so a new name has to be changed
  // there too.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.004, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.012, 0.038, 0.026],
    blend: 0.025,
    bias: 0.001,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.016, 0.012], blend: 0.02 })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.5), [0, 0, -0.008]),
    along: vSub(elbow, shoulder),
    radii: [0.012, 0.028, 0.014],
    blend: 0.015,
  })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.0105, 0.0068], blend: 0.004 })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vLerp(elbow, wrist, 0.28),
    along: vSub(wrist, elbow),
    radii: [0.0095, 0.02, 0.0105],
    blend: 0.004,
  })
  sphere('wrist', 'metacarpusL', { at: wrist, radius: 0.0072, blend: 0.005 })
  cone('pastern', 'metacarpusL', { from: wrist, to: mcp, radii: [0.0068, 0.0066], blend: 0.005 })
  // Normalised because it also measures out the paw's offset; the other directions here are passed
  // as plain differences between joints.
  const forward = vNormalize(vSub(toe, mcp))
  // The reduce starts from the joint and adds both offsets to it: 0.004 ahead along the paw, then
  // 0.0005 down.
  orientedEll('paw', 'fpawL', {
    at: [vScale(forward, 0.004), [0, -0.0005, 0] as const].reduce(vAdd, mcp),
    along: forward,
    radii: [0.0085, 0.0125, 0.0055],
    blend: 0.005,
  })
  for (const [across, ahead] of FRONT_TOES) {
    // The height is fixed instead of taken from the toe joint. With a radius of 0.0036 the toe's
    // underside lies at 0.0004, and the hind toes come to the same: 0.0042 less 0.0038.
    const at = [toe[0] + across, 0.004, toe[2] - 0.004 + ahead] as const
    sphere('toe', 'fpawL', { at, radius: 0.0036, blend: 0.003 })
  }
}

/** From the inner toe to the outer: to the side, and forward. */
const FRONT_TOES = [
  [-0.0055, -0.002],
  [-0.0019, 0],
  [0.0019, 0],
  [0.0055, -0.002],
] as const
/**
 * Neighbours are 0.0036 to 0.0038 apart, no more than a toe's radius, so the spheres overlap into
 * one row.
 */
const HIND_TOES = [
  [-0.0055, -0.003],
  [-0.0019, 0],
  [0.0019, 0],
  [0.0055, -0.003],
] as const

function hindLeg({ cone, orientedEll, sphere }: Sculptor, J: Joints): void {
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  const thigh = vSub(knee, hip)
  const shin = vSub(hock, knee)
  orientedEll('haunch', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.35), [0.006, 0.002, -0.006]),
    along: thigh,
    radii: [0.026, 0.05, 0.038],
    blend: 0.03,
    bias: 0.001,
  })
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.6), [0.008, 0, 0]),
    along: thigh,
    radii: [0.019, 0.034, 0.026],
    blend: 0.02,
  })
  // The one shape here placed by trunk coordinates and not by leg joints. It goes through
  // `archBack` so that it rises with the arched back: at z -0.008 its height of 0.07 becomes about
  // 0.079.
  orientedEll('flankfold', 'femurL', {
    at: archBack([0.036, 0.07, -0.008]),
    along: [0, 0.2, 0.1],
    radii: [0.012, 0.028, 0.02],
    blend: 0.025,
  })
  orientedEll('haunchlow', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.5), [0.002, 0.012, 0.008]),
    along: shin,
    radii: [0.02, 0.036, 0.022],
    blend: 0.008,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.002, 0, 0.002]), radius: 0.011, blend: 0.012 })
  cone('shin', 'tibiaL', { from: knee, to: hock, radii: [0.0115, 0.0075], blend: 0.005 })
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.35), [0.002, 0.006, -0.002]),
    along: shin,
    radii: [0.012, 0.03, 0.014],
    blend: 0.005,
  })
  sphere('heel', 'metatarsusL', { at: vAdd(hock, [0, 0, -0.005]), radius: 0.0095, blend: 0.006 })
  cone('metatarsus', 'metatarsusL', {
    from: vAdd(hock, [0, -0.002, 0]),
    to: mtp,
    radii: [0.0088, 0.0078],
    blend: 0.006,
  })
  const forward = vNormalize(vSub(toe, mtp))
  // Its centre is 0.01 ahead of the joint and its half-length 0.0205, so it ends 0.0305 ahead,
  // just past the toe joint at about 0.028.
  orientedEll('hpaw', 'hpawL', {
    at: vAdd(mtp, vScale(forward, 0.01)),
    along: forward,
    radii: [0.0095, 0.0205, 0.0058],
    blend: 0.006,
  })
  for (const [across, ahead] of HIND_TOES) {
    const at = [toe[0] + across, 0.0042, toe[2] - 0.003 + ahead] as const
    sphere('toe', 'hpawL', { at, radius: 0.0038, blend: 0.003 })
  }
}
