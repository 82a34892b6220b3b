import { pointInPolygon, type Point } from '#shared/world/geometry.ts'
import { BIOMES, biomeWeights, type BiomeId } from '#shared/world/lake/biomes.ts'
import { pierAt, waterAt } from '#shared/world/lake/ground.ts'
import { LAKE_BOUNDS, LAKE_H, LAKE_ICE, LAKE_OBSTACLES, LAKE_W } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS, type SpotId } from '#shared/world/lake/spots.ts'
import { valueNoise } from '#shared/world/noise.ts'
import { mulberry32 } from '#shared/random.ts'
import { pathDistance, signedDistance, waterDistance } from './measures.ts'

// Every client plants the same valley: the order of the random draws is part of it, so no draw may move.

const CELL = 40

/** How many to expect in a cell of each biome's own. */
const RATES = {
  prado: { arvore: 0.22, arbusto: 0.3, pedra: 0.06, flor: 4, capim: 16, tronco: 0.015 },
  bosque: {
    arvore: 0.7,
    pinheiro: 0.45,
    arbusto: 0.45,
    pedra: 0.1,
    capim: 10,
    cogumelo: 0.25,
    tronco: 0.08,
    flor: 0.6,
  },
  neve: { pinheiroNeve: 0.55, pedra: 0.16, cristal: 0.1, capim: 0.6 },
  lava: { seca: 0.1, pedra: 0.3, obsidiana: 0.22 },
  brejo: { seca: 0.32, salgueiro: 0.2, arbusto: 0.2, cogumelo: 0.6, capim: 9, tronco: 0.06, pedra: 0.05 },
} satisfies Record<BiomeId, Record<string, number>>

type KindIn<Rates> = Rates extends unknown ? keyof Rates : never
type RootedKind = KindIn<(typeof RATES)[BiomeId]>

export type DecorKind = RootedKind | 'junco' | 'vitoria'

export interface DecorSpot extends Point {
  kind: DecorKind
  /** Its scale. */
  s: number
  /** Its turn, in radians. */
  r: number
  /** From 0 to 1, for whatever else tells it from its neighbours. */
  v: number
}

const KINDS = BIOMES.map((biome) => [biome, Object.entries(RATES[biome]) as [RootedKind, number][]] as const)

const TREES = new Set<DecorKind>(['arvore', 'pinheiro', 'pinheiroNeve', 'seca', 'salgueiro'])
const LOW_PLANTS = new Set<DecorKind>(['capim', 'flor', 'junco', 'vitoria'])

/** The stall, the exit and where pets arrive. */
const inEntrance = ({ x, y }: Point): boolean =>
  (x > 306 && x < 420 && y > 1560 && y < 1660) ||
  Math.hypot(x - 212, y - 1660) < 48 ||
  Math.hypot(x - 270, y - 1610) < 42

/** Trees also climb the foot of the mountains. */
const WOODED_FOOT = 120

function mayStand(kind: DecorKind, point: Point): boolean {
  if (!pointInPolygon(point, LAKE_BOUNDS)) {
    return TREES.has(kind) && signedDistance(point, LAKE_BOUNDS) <= WOODED_FOOT
  }
  return (
    !LAKE_OBSTACLES.some(({ poly }) => pointInPolygon(point, poly)) &&
    !pierAt(point) &&
    !waterAt(point) &&
    !pointInPolygon(point, LAKE_ICE) &&
    (LOW_PLANTS.has(kind) || !inEntrance(point))
  )
}

/** A factor on how many there are, by how near paths and water are. */
function roomFor(kind: DecorKind, toPath: number, toWater: number): number {
  if (TREES.has(kind)) {
    if (toWater < 55 || toPath < 1.9) return 0
    return Math.min(1, (toWater - 55) / 90 + 0.3) * Math.min(1.4, 0.4 + (toPath - 1.9) / 3)
  }
  if (kind === 'capim' || kind === 'flor') return toPath < 0.9 ? 0.15 : 1
  return toPath < 1.1 || toWater < 10 ? 0 : 1
}

function plantCell(centre: Point, density: number, random: () => number, placed: DecorSpot[]): void {
  const weights = biomeWeights(centre, 90)
  const toWater = waterDistance(centre)
  const toPath = pathDistance(centre)
  for (const [biome, kinds] of KINDS) {
    if (weights[biome] < 0.05) continue
    for (const [kind, rate] of kinds) {
      let expected = rate * weights[biome] * density * roomFor(kind, toPath, toWater)
      for (; expected > 0; expected--) {
        if (random() >= Math.min(1, expected)) continue
        const x = centre.x + (random() - 0.5) * CELL
        const y = centre.y + (random() - 0.5) * CELL
        if (!mayStand(kind, { x, y })) continue
        const s = TREES.has(kind) ? 0.8 + 0.7 * random() : 0.6 + 0.8 * random()
        placed.push({ kind, x, y, s, r: random() * 2 * Math.PI, v: random() })
      }
    }
  }
}

/** How many reeds there are along the shore. */
const REEDS: Partial<Record<SpotId, number>> = {
  sereno: 0.6,
  juncos: 1.6,
  cascata: 0.6,
  atoleiro: 1.6,
  ruinas: 0.6,
  manso: 0.6,
}

function plantShores(density: number, random: () => number, placed: DecorSpot[]): void {
  for (const { id, polys, box } of FISHING_SPOTS) {
    const reeds = REEDS[id]
    if (!reeds) continue
    const middle = { x: (box.x0 + box.x1) / 2, y: (box.y0 + box.y1) / 2 }
    for (const poly of polys) {
      for (const [i, from] of poly.entries()) {
        const to = poly[(i + 1) % poly.length]
        const length = Math.hypot(to.x - from.x, to.y - from.y)
        for (let left = Math.round((length / 10) * density * reeds); left > 0; left--) {
          const along = random()
          const edge = { x: from.x + (to.x - from.x) * along, y: from.y + (to.y - from.y) * along }
          if (id !== 'juncos' && valueNoise(0.02 * edge.x, 0.02 * edge.y) < 0.45) continue
          const inward = (4 + 16 * random()) / (Math.hypot(middle.x - edge.x, middle.y - edge.y) || 1)
          const x = edge.x + (middle.x - edge.x) * inward
          const y = edge.y + (middle.y - edge.y) * inward
          if (!waterAt({ x, y })) continue
          const kind = random() < 0.75 ? 'junco' : 'vitoria'
          placed.push({ kind, x, y, s: 0.7 + 0.6 * random(), r: random() * 2 * Math.PI, v: random() })
        }
      }
    }
  }
}

/** How far outside the valley a cell may lie. */
const RIM = 30

const sown = new Map<number, readonly DecorSpot[]>()

/** The same as `placeValleyDecor`, a row of the valley at a time. */
export function* sowValleyDecor(density: number): Generator<void, readonly DecorSpot[]> {
  const known = sown.get(density)
  if (known) return known
  const random = mulberry32(91)
  const placed: DecorSpot[] = []
  for (let y = CELL / 2; y < LAKE_H; y += CELL) {
    for (let x = CELL / 2; x < LAKE_W; x += CELL) {
      const centre = { x, y }
      if (signedDistance(centre, LAKE_BOUNDS) > RIM) random()
      else plantCell(centre, density, random, placed)
    }
    yield
  }
  plantShores(density, random, placed)
  sown.set(density, placed)
  return placed
}

/** What grows and lies in the valley. The density goes from 0 to 1. */
export function placeValleyDecor(density: number): readonly DecorSpot[] {
  const rows = sowValleyDecor(density)
  for (;;) {
    const { done, value } = rows.next()
    if (done) return value
  }
}
