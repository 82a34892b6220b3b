import { frameFromAxis, vAdd, vDot, vScale, vSub, type Vec3 } from '../vec.ts'
import type { SdfModel } from './sdf.ts'

/** An eye's shape, told for the left one. Lengths in metres, angles in radians. */
export interface EyeSpec {
  /** Its centre, from the head's origin. */
  c: Vec3
  /** Radius of the ball. */
  r: number
  /** Moves the centre backward. */
  back: number
  /** Where it looks: outward and upward. */
  yaw: number
  pitch?: number
  /** Roll about the gaze. */
  tilt: number
  /** Thickness of the lid over the ball. */
  lid: number
  /** The opening is where two discs overlap: their radius (1.15 r when absent) and … */
  R?: number
  /** … how far above and below the middle their centres lie (0.7 r). */
  d?: number
  /** Moves the opening upward. */
  off?: number
  /** Depth of the iris toward the front (0.6 r), and its radius (0.8 r). */
  irisZ?: number
  irisR?: number
}

/** An eye's centre and unit axes: x across, y up, z where it looks. */
export interface EyeFrame {
  c: Vec3
  x: Vec3
  y: Vec3
  z: Vec3
}

/** +1 on the animal's left, −1 on its right. */
export type Side = 1 | -1

/** The shape with everything that a species may leave out. */
export const fullEyeSpec = (spec: EyeSpec): Required<EyeSpec> => ({
  pitch: 0,
  R: 1.15 * spec.r,
  d: 0.7 * spec.r,
  off: 0,
  irisZ: 0.6 * spec.r,
  irisR: 0.8 * spec.r,
  ...spec,
})

export function eyeFrame(spec: EyeSpec, headOrigin: Vec3, side: Side): EyeFrame {
  const { c, back, yaw, pitch = 0, tilt } = spec
  const gaze: Vec3 = [
    side * Math.sin(yaw) * Math.cos(pitch),
    Math.sin(pitch),
    Math.cos(yaw) * Math.cos(pitch),
  ]
  const [across, up, z] = frameFromAxis(gaze)
  const cos = Math.cos(side * tilt)
  const sin = Math.sin(side * tilt)
  return {
    c: vAdd(headOrigin, [side * c[0], c[1], c[2] - back]),
    x: vAdd(vScale(across, cos), vScale(up, sin)),
    y: vSub(vScale(up, cos), vScale(across, sin)),
    z,
  }
}

/** The roll that lays the left eye's corners along a direction. */
export function eyeTiltToward(spec: EyeSpec, headOrigin: Vec3, direction: Vec3): number {
  const { x, y } = eyeFrame({ ...spec, tilt: 0 }, headOrigin, 1)
  const angle = Math.atan2(vDot(direction, y), vDot(direction, x))
  if (angle > Math.PI / 2) return angle - Math.PI
  return angle < -Math.PI / 2 ? angle + Math.PI : angle
}

interface SocketOptions {
  bone?: string
  /** Skinning group, for eyes that move on their own. */
  group?: string
  /** A hollow around the eye, told in its frame; `at` is for the left eye. */
  orbit?: { at: Vec3; r: Vec3; k?: number }
  /** How far out the opening reaches; twice the ball's radius when absent. */
  zMax?: number
}

/** Adds the lid and cuts its opening. */
export function sculptEyeSocket(
  model: SdfModel,
  spec: EyeSpec,
  headOrigin: Vec3,
  side: Side,
  { bone = 'head', group, orbit, zMax = 2 * spec.r }: SocketOptions = {},
): EyeFrame {
  const frame = eyeFrame(spec, headOrigin, side)
  const { r, lid, R, d, off } = fullEyeSpec(spec)
  if (orbit) {
    const [across, up, out] = orbit.at
    model.ell({
      tag: 'orbit',
      bone,
      group,
      c: fromEye(frame, [side * across, up, out]),
      axis: frame.z,
      up: frame.y,
      r: orbit.r,
      k: orbit.k ?? 0.65 * r,
      carve: true,
    })
  }
  model.sphere({ tag: 'eyelid', bone, group, c: frame.c, rad: r + lid, k: 0.4 * r })
  const { x, y, z } = frame
  const opening = { c: fromEye(frame, [0, off, 0]), x, y, z, R, d, zMin: -0.16 * r, zMax }
  model.lens({ tag: 'eyesocket', bone, group, ...opening, k: 0.18 * r, carve: true })
  return frame
}

/** A place told in an eye's frame. */
export const fromEye = ({ c, x, y, z }: EyeFrame, [across, up, out]: Vec3): Vec3 =>
  [vScale(x, across), vScale(y, up), vScale(z, out)].reduce(vAdd, c)
