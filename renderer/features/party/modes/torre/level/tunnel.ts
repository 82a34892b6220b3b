import { type BufferGeometry, Mesh, MeshStandardMaterial } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { clamp, lerp } from '#shared/numbers.ts'
import type { Random } from '#shared/party/levels/random.ts'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { pickOne } from '#shared/random.ts'
import { type Hint, MeshAccumulator, outward, steps, upward } from './mesh-accumulator.ts'
import { partyValueNoise as noise } from './noise.ts'
import type { TowerDimples } from './pillar.ts'
import { drawCrack, fillOval } from './textures.ts'
import { ARCH_Y, intoRock, pastMouth, type ProfilePoint, tunnelProfile, wearAt } from './tunnel-outline.ts'

const { PILLAR_R, TUNNEL_Y, TUNNEL_H } = TOWER_ISLAND
const PROFILE_STEPS = 44
const FLOOR_TINT = [1, 0.86, 0.72]

/** A mouth's rings from the outside in: how far each lies in the rock by the wear there, how far it stands out, its shade. */
const FLARE_RINGS: [depth: (wear: number) => number, proud: number, shade: number][] = [
  [(wear) => wear + 1, 0.04, 0.78],
  [(wear) => wear + 0.6, 0.04, 0.74],
  [(wear) => wear + 0.35, 0.03, 0.66],
  [(wear) => 0.7 * wear, -0.15, 0.52],
  [(wear) => 0.3 * wear, -0.4, 0.42],
]

interface Section {
  /** The side of its mouth; 0 inside. */
  side: number
  shade: number
  depthAt: (point: ProfilePoint, step: number) => number
  xAt: (z: number, y: number) => number
}

const angleAside = (z: number) => Math.asin(clamp(z / PILLAR_R, -1, 1))
const chord = (radius: number, z: number) => Math.sqrt(Math.max(0.01, radius ** 2 - z ** 2))
const innerEnd = (z: number) => chord(PILLAR_R, z) - 0.7

function mouthSections(shape: TowerDimples, side: number): Section[] {
  const radiusAt = (z: number, y: number) => shape.rad(side > 0 ? angleAside(z) : Math.PI - angleAside(z), y)
  const rings = FLARE_RINGS.map(([depth, proud, shade]): Section => ({
    side,
    shade,
    depthAt: ({ z, y }) => depth(wearAt(z, y, side)),
    xAt: (z, y) => side * chord(radiusAt(z, y) + proud, z),
  }))
  return [...rings, { side, shade: 0.38, depthAt: () => 0, xAt: (z) => side * innerEnd(z) }]
}

function innerSection(share: number): Section {
  const xAt = (z: number) => lerp(1, -1, share) * innerEnd(z)
  return {
    side: 0,
    shade: 0.32 + 0.2 * Math.abs(share - 0.5),
    // The ends stay on the floor's edges.
    depthAt: ({ z, s }, step) => (step % PROFILE_STEPS ? (noise(1.3 * xAt(z), 1.1 * s, 5) - 0.35) * 0.32 : 0),
    xAt,
  }
}

/** Toward the tunnel's axis, and in a mouth also out of it. */
const intoTunnel =
  (side: number): Hint =>
  ({ y, z }) => {
    const up = clamp(y, TUNNEL_Y + 0.6, ARCH_Y) - y
    const length = Math.hypot(up, z) || 1
    return { x: 3 * side, y: up / length, z: -z / length }
  }

export function buildTunnel(shape: TowerDimples): BufferGeometry {
  const tunnel = new MeshAccumulator()
  const profile = tunnelProfile(PROFILE_STEPS)
  const sections = [
    ...mouthSections(shape, 1),
    ...steps(10, (step) => innerSection((step + 1) / 12)),
    ...mouthSections(shape, -1).reverse(),
  ]
  const vault = sections.map(({ shade, depthAt, xAt }) =>
    profile.map((point, step) => {
      const { z, y } = intoRock(point, depthAt(point, step))
      const x = xAt(z, y)
      return tunnel.vert(
        [x, y, z],
        [point.s / 2.5, x / 2.5],
        shade * (0.9 + 0.2 * noise(2 * x, 2 * y, 2 * z)),
      )
    }),
  )
  tunnel.weave(vault, (at) => intoTunnel(sections[at].side === sections[at + 1].side ? sections[at].side : 0))

  const floor = sections.map(({ shade, depthAt, xAt }) => {
    const [first, last] = [0, PROFILE_STEPS].map(
      (step) => intoRock(profile[step], depthAt(profile[step], step)).z,
    )
    return steps(8, (step) => {
      const z = lerp(first, last, step / 8)
      const x = xAt(z, TUNNEL_Y)
      return tunnel.vert(
        [x, TUNNEL_Y, z],
        [x / 2.5, z / 2.5],
        shade * (0.62 + 0.12 * noise(3 * x, 3 * z, 1)),
        FLOOR_TINT,
      )
    })
  })
  tunnel.weave(floor, () => upward)
  return tunnel.geometry()
}

const DECAL = {
  pixels: 768,
  halfAngle: 0.9,
  low: TUNNEL_Y - 2,
  high: TUNNEL_Y + TUNNEL_H + 2.6,
  columns: 40,
  rows: 70,
}

function decalPixel({ z, y }: { z: number; y: number }): [number, number] {
  const across = 0.5 + angleAside(clamp(z, 0.1 - PILLAR_R, PILLAR_R - 0.1)) / (2 * DECAL.halfAngle)
  return [across * DECAL.pixels, ((DECAL.high - y) / (DECAL.high - DECAL.low)) * DECAL.pixels]
}

function paintCracks(pen: CanvasRenderingContext2D, side: number, draw: Random): void {
  const profile = tunnelProfile(60)
  const pastEdge = (point: ProfilePoint, depth: number) =>
    intoRock(point, wearAt(point.z, point.y, side) + depth)
  for (let crack = 0; crack < 26; crack++) {
    const point = pickOne(draw, profile)
    const away = Math.atan2(-point.ny, point.nz)
    drawCrack(
      pen,
      draw,
      decalPixel(pastEdge(point, 0.5)),
      away + (draw() - 0.5) * 0.8,
      70 + 200 * draw(),
      3.4,
    )
  }
  pen.fillStyle = 'rgba(40,18,6,0.35)'
  for (let spot = 0; spot < 40; spot++) {
    const pixel = decalPixel(pastEdge(pickOne(draw, profile), 0.7 + 1.2 * draw()))
    fillOval(pen, ...pixel, 3 + 7 * draw(), 2 + 5 * draw(), 3 * draw())
  }
}

/** Cracks on the wall round the mouth of side 1 (+x) or -1. */
export function buildTunnelDecal(shape: TowerDimples, side: number, draw: Random): Mesh {
  const { pixels, halfAngle, low, high, columns, rows } = DECAL
  const angleOf = (column: number) =>
    (side > 0 ? 0 : Math.PI) + side * lerp(-halfAngle, halfAngle, column / columns)
  const heightOf = (row: number) => lerp(low, high, row / rows)
  const skin = new MeshAccumulator()
  const grid = steps(rows, (row) =>
    steps(columns, (column) => {
      const [angle, y] = [angleOf(column), heightOf(row)]
      const radius = shape.rad(angle, y) + 0.07
      return skin.vert(
        [radius * Math.cos(angle), y, radius * Math.sin(angle)],
        [column / columns, row / rows],
      )
    }),
  )
  skin.weave(grid, (row, column) => {
    const y = heightOf(row + 0.5)
    return y >= TUNNEL_Y - 0.05 && pastMouth(angleOf(column + 0.5), y) < 0.45 ? null : outward
  })
  const material = new MeshStandardMaterial({
    map: canvasTexture(pixels, pixels, (pen) => paintCracks(pen, side, draw)),
    transparent: true,
    depthWrite: false,
    roughness: 0.95,
    polygonOffset: true,
    polygonOffsetFactor: -2,
    polygonOffsetUnits: -2,
  })
  return new Mesh(skin.geometry().deleteAttribute('color'), material)
}
