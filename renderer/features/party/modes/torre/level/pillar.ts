import type { BufferGeometry } from 'three'
import { lerp } from '#shared/numbers.ts'
import type { Random } from '#shared/party/levels/random.ts'
import { type CourseBlock, TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { lerpAngle } from '../../../core/motion.ts'
import { TURN } from '../../../core/models.ts'
import { MeshAccumulator, outward, steps, upward } from './mesh-accumulator.ts'
import { partyValueNoise as noise } from './noise.ts'
import { facesMouth, pastMouth, pastWear } from './tunnel-outline.ts'

const { PILLAR_R, TOP_Y, TUNNEL_Y, TUNNEL_H } = TOWER_ISLAND
const { cos, sin, max, min } = Math
const MOSS_TINT = [0.62, 0.95, 0.4]
const COLUMNS = 128
const RINGS = 58
const MOST_DENTS = 30

interface Dent {
  angle: number
  y: number
  radius: number
  depth: number
}

function insideDent(dent: Dent, angle: number, y: number): number {
  // Most dents are too far away to count, and this is asked half a million times.
  if (Math.abs(y - dent.y) > 4 * dent.radius) return 0
  const along = (lerpAngle(dent.angle, angle, 1) - dent.angle) * PILLAR_R
  return Math.exp(-(along ** 2 + (y - dent.y) ** 2) / dent.radius ** 2)
}

/** The pillar's shape. Its dents keep away from the mouths and from the ledges on its wall. */
export class TowerDimples {
  readonly dimples: Dent[] = []

  constructor(draw: Random, ledges: readonly CourseBlock[]) {
    for (let tries = 0; tries < 200 && this.dimples.length < MOST_DENTS; tries++) {
      const [angle, y] = [TURN * draw(), 1.8 + 16.5 * draw()]
      const isAtMouth = facesMouth(angle) && y > TUNNEL_Y - 1.8 && y < TUNNEL_Y + TUNNEL_H + 2.4
      const isAtLedge = ledges.some(
        (ledge) =>
          Math.hypot(ledge.x - cos(angle) * PILLAR_R, ledge.z - sin(angle) * PILLAR_R) < 1.8 &&
          Math.abs(ledge.y - y) < 1.6,
      )
      if (!isAtMouth && !isAtLedge)
        this.dimples.push({ angle, y, radius: 0.35 + 0.45 * draw(), depth: 0.12 + 0.2 * draw() })
    }
  }

  /** The surface's distance from the axis. */
  rad(angle: number, y: number): number {
    const ripples =
      0.06 * sin(5 * angle + 1.3 + 0.35 * y) +
      0.045 * sin(11 * angle - 0.8 * y + 2) +
      0.025 * sin(23 * angle + 1.7 * y)
    const lumps = (noise(2.2 * cos(angle) + 9, 0.55 * y, 2.2 * sin(angle) + 9) - 0.5) * 0.22
    const ridges = 0.07 * max(0, sin(2.73 * y)) ** 8
    const roughness = (0.8 * (ripples + lumps + ridges) + 0.07) * min(1, max(0, (TOP_Y - y) / 1.4))
    const lip = y > TOP_Y - 0.3 ? 0.1 : 0
    const foot = 0.27 * max(0, 1.5 - y) ** 2
    const dents = this.dimples.reduce((sum, dent) => sum + dent.depth * insideDent(dent, angle, y), 0)
    return PILLAR_R + roughness + lip + foot - dents
  }

  /** How deep inside a dent, from 0 to 1. */
  pit(angle: number, y: number): number {
    return this.dimples.reduce((deepest, dent) => max(deepest, insideDent(dent, angle, y)), 0)
  }
}

const angleOf = (column: number) => (column / COLUMNS) * TURN
const heightOf = (ring: number) => -0.5 + 0.25 * ring

function wallShade(shape: TowerDimples, column: number, y: number, z: number): number {
  const angle = angleOf(column)
  const isNearMouth = facesMouth(angle) && y > TUNNEL_Y - 0.6
  const soot = isNearMouth ? max(0, 1 - max(0, pastWear(z, y, Math.sign(cos(angle)))) / 1.6) : 0
  const streak = max(0, sin(13 * angle + 5 * noise(0.1 * column, 0.15 * y, 7))) ** 6
  return (
    (0.82 + 0.3 * noise(0.21 * column, 0.7 * y, 3)) *
    (1 - 0.45 * shape.pit(angle, y)) *
    (1 - 0.3 * soot) *
    (1 - 0.22 * streak * min(1, (TOP_Y - y) / 6)) *
    (0.88 + 0.24 * noise(1.3 * cos(angle), 0.18 * y, 1.3 * sin(angle))) *
    (y < 0.4 ? 0.75 : 1)
  )
}

function mossTint(angle: number, y: number): number[] {
  const patch = 3.2 * max(0, noise(1.8 * cos(angle) + 4, 0.35 * y, 1.8 * sin(angle) + 4) - 0.62)
  const moss = min(1, max(0, (1.8 - y) / 1.4) + patch)
  return MOSS_TINT.map((channel) => lerp(1, channel, moss))
}

/** The wall, with a hole for each mouth. */
export function buildPillarRings(shape: TowerDimples): BufferGeometry {
  const wall = new MeshAccumulator()
  const rings = steps(RINGS, (ring) =>
    steps(COLUMNS, (column) => {
      const [angle, y] = [angleOf(column), heightOf(ring)]
      const radius = shape.rad(angle, y)
      const z = radius * sin(angle)
      const uv = [(8 * column) / COLUMNS, y / 3 + 0.14 * sin(2 * angle + 0.6) + 0.06 * sin(5 * angle)]
      return wall.vert([radius * cos(angle), y, z], uv, wallShade(shape, column, y, z), mossTint(angle, y))
    }),
  )
  wall.weave(rings, (ring, column) => {
    const [angle, y] = [angleOf(column + 0.5), heightOf(ring + 0.5)]
    return facesMouth(angle) && y >= TUNNEL_Y && pastMouth(angle, y) < 0.53 ? null : outward
  })
  return wall.geometry()
}

export function buildPillarCap(shape: TowerDimples): BufferGeometry {
  const cap = new MeshAccumulator()
  const centre = cap.vert([0, TOP_Y, 0], [0.5, 0.5])
  const rim = steps(COLUMNS, (column) => {
    const angle = angleOf(column)
    const radius = shape.rad(angle, TOP_Y)
    const [x, z] = [radius * cos(angle), radius * sin(angle)]
    return cap.vert([x, TOP_Y, z], [0.5 + x / 8.6, 0.5 + z / 8.6], 0.9 + 0.1 * sin(7 * angle))
  })
  for (let column = 0; column < COLUMNS; column++) cap.tri(centre, rim[column], rim[column + 1], upward)
  return cap.geometry()
}
