export interface Walker {
  x: number
  z: number
  yaw: number
}

/** Takes a guest so many metres along the points, which are used up. False when there was nowhere to go. */
export function walkAlong(walker: Walker, way: { x: number; z: number }[], metres: number): boolean {
  const walks = way.length > 0
  while (way.length && metres > 0) {
    const [dx, dz] = [way[0].x - walker.x, way[0].z - walker.z]
    const distance = Math.hypot(dx, dz)
    const share = distance > metres ? metres / distance : 1
    if (distance > 0) walker.yaw = Math.atan2(dx, dz)
    walker.x += dx * share
    walker.z += dz * share
    metres -= distance
    if (share === 1) way.shift()
  }
  return walks
}

/** The height of a robot that has been falling for so long. */
export const fallenTo = (ms: number): number => Math.max(-30, -12 * (ms / 1000) ** 2)
