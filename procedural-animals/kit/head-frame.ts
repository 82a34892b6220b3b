import { vAdd, vDot, vScale, vSub, type Vec3 } from '../core/vec.ts'

/** A head's own axes: x to its left, y up through the skull, z along the face. */
export interface HeadFrame {
  origin: Vec3
  forward: Vec3
  up: Vec3
  /** From the head's numbers to a place on the body. */
  point: (x: number, y: number, z: number) => Vec3
  /** The same for a direction, which keeps its length. */
  direction: (x: number, y: number, z: number) => Vec3
  radii: (across: number, up: number, along: number) => Vec3
  /** Back from a place on the body to the head's numbers. */
  local: (point: Vec3) => Vec3
}

interface HeadSettings {
  origin: Vec3
  /** Radians by which the face points down. */
  pitch?: number
  /** Metres for each of the head's units. */
  scale?: number
  /** Factor on what lies to the side. */
  width?: number
  /** Lengthens what lies farther ahead than `from`, in the head's units. */
  muzzle?: { from: number; stretch: number }
}

/** Stretches places ahead in a head by a factor beyond `from`. */
export const lengthened =
  (from: number, stretch: number) =>
  (ahead: number): number =>
    ahead > from ? from + (ahead - from) * stretch : ahead

export function headFrame({ origin, pitch = 0, scale = 1, width = 1, muzzle }: HeadSettings): HeadFrame {
  const forward: Vec3 = [0, -Math.sin(pitch), Math.cos(pitch)]
  const up: Vec3 = [0, Math.cos(pitch), Math.sin(pitch)]
  const { from, stretch } = muzzle ?? { from: Infinity, stretch: 1 }
  const alongMuzzle = lengthened(from, stretch)
  const direction = (x: number, y: number, z: number): Vec3 => [
    x,
    y * up[1] + z * forward[1],
    y * up[2] + z * forward[2],
  ]
  return {
    origin,
    forward,
    up,
    direction,
    point(x, y, z) {
      return vAdd(origin, vScale(direction(x * width, y, alongMuzzle(z)), scale))
    },
    radii: (across, high, along) => [across * width * scale, high * scale, along * scale],
    local(point) {
      const offset = vScale(vSub(point, origin), 1 / scale)
      const ahead = vDot(offset, forward)
      return [offset[0] / width, vDot(offset, up), ahead > from ? from + (ahead - from) / stretch : ahead]
    },
  }
}
