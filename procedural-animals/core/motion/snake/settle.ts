import type { SnakeEngine } from './state.ts'

/** Lays the path under the body as it lies, and on beyond its tail, so that it stays there. */
export function settleBody(engine: SnakeEngine): void {
  const { trail, joints, terrainH, body, pos, leader } = engine
  const end = trail.end
  const last = joints.length - 1
  const tail = joints[last].ground
  const x = tail.x - joints[last - 1].ground.x
  const z = tail.z - joints[last - 1].ground.z
  const length = Math.hypot(x, z) || 1
  trail.clear()
  for (let step = 4; step > 0; step--) {
    const beyond = (0.2 * body.totalLength * step) / 4
    const placeX = tail.x + (x / length) * beyond
    const placeZ = tail.z + (z / length) * beyond
    trail.push(placeX, terrainH(placeX, placeZ), placeZ, end - body.length - beyond)
  }
  for (let at = last; at >= 0; at--) {
    const { ground, along } = joints[at]
    trail.push(ground.x, ground.y, ground.z, end - along)
  }
  engine.setOut = true
  pos.copy(joints[0].ground)
  leader.place.copy(pos)
}
