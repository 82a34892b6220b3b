/** The tunnel runs along x. Its outline, two walls under a round arch, lies in z and y. */
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { steps } from './mesh-accumulator.ts'

const { PILLAR_R, TUNNEL_Y, TUNNEL_W, TUNNEL_H } = TOWER_ISLAND

export const TUNNEL_HALF_W = TUNNEL_W / 2
/** The arch's centre. */
export const ARCH_Y = TUNNEL_Y + TUNNEL_H - TUNNEL_HALF_W
/** Angles round a mouth are measured about this height. */
const FLARE_Y = TUNNEL_Y + 1.2
const WALL_H = ARCH_Y - TUNNEL_Y

/** From the outline; negative inside the opening. */
export const tunnelDistance = (z: number, y: number): number =>
  Math.hypot(z, Math.max(0, y - ARCH_Y)) - TUNNEL_HALF_W

/** Of the nearest point of the outline. */
export function tunnelAngle(z: number, y: number): number {
  if (y <= ARCH_Y) return Math.atan2(y - FLARE_Y, z < 0 ? -TUNNEL_HALF_W : TUNNEL_HALF_W)
  const share = TUNNEL_HALF_W / Math.hypot(z, y - ARCH_Y)
  return Math.atan2(ARCH_Y + (y - ARCH_Y) * share - FLARE_Y, z * share)
}

/** How far beyond the opening the rock is worn away, at the mouth of side 1 (+x) or -1. */
export const tunnelRadiusWobble = (angle: number, side: number): number =>
  0.72 +
  0.2 * Math.sin(3 * angle + 1.7 * side) +
  0.15 * Math.sin(7 * angle + 2 + side) +
  0.08 * Math.sin(13 * angle + 3 * side)

export const wearAt = (z: number, y: number, side: number): number =>
  tunnelRadiusWobble(tunnelAngle(z, y), side)

/** How far a point lies outside a mouth's worn edge. */
export const pastWear = (z: number, y: number, side: number): number =>
  tunnelDistance(z, y) - wearAt(z, y, side)

/** The same for the pillar's surface at an angle round it. */
export const pastMouth = (angle: number, y: number): number =>
  pastWear(Math.sin(angle) * PILLAR_R, y, Math.sign(Math.cos(angle)))

export const facesMouth = (angle: number): boolean => Math.abs(Math.cos(angle)) > 0.45

export interface ProfilePoint {
  z: number
  y: number
  /** Into the rock. */
  nz: number
  ny: number
  /** The length of the outline up to here. */
  s: number
}

/** Evenly spaced: up the -z wall, over the arch and down again. */
export function tunnelProfile(count: number): ProfilePoint[] {
  const length = 2 * WALL_H + Math.PI * TUNNEL_HALF_W
  return steps(count, (step) => {
    const s = (length * step) / count
    if (s <= WALL_H) return { z: -TUNNEL_HALF_W, y: TUNNEL_Y + s, nz: -1, ny: 0, s }
    if (s >= length - WALL_H) return { z: TUNNEL_HALF_W, y: TUNNEL_Y + length - s, nz: 1, ny: 0, s }
    const angle = Math.PI - (s - WALL_H) / TUNNEL_HALF_W
    const [nz, ny] = [Math.cos(angle), Math.sin(angle)]
    return { z: TUNNEL_HALF_W * nz, y: ARCH_Y + TUNNEL_HALF_W * ny, nz, ny, s }
  })
}

export const intoRock = ({ z, y, nz, ny }: ProfilePoint, depth: number) => ({
  z: z + nz * depth,
  y: y + ny * depth,
})
