import { idsOf } from '#shared/tables.ts'
import { distance, points, type Point } from '../geometry.ts'
import { fbm, hash2 } from '../noise.ts'

/** `rain` is the chance of rain in one window. */
export const BIOME_INFO = {
  prado: { name: 'Prado', rain: 0.12, about: 'Grama, flores e o Lago Sereno com o píer.' },
  bosque: { name: 'Bosque', rain: 0.22, about: 'Árvores altas, a cascata e o rio.' },
  neve: { name: 'Pico Nevado', rain: 0.25, about: 'Gelo, pinheiros e buracos para pescar.' },
  lava: { name: 'Caldeira', rain: 0, about: 'Lava, cinza e fontes termais.' },
  brejo: { name: 'Brejo Sombrio', rain: 0.45, about: 'Lama, névoa, tochas e coisas que olham de volta.' },
}

export type BiomeId = keyof typeof BIOME_INFO

export const BIOMES = idsOf(BIOME_INFO)

export const BIOME_CENTRES: Record<BiomeId, readonly Point[]> = {
  prado: points([400, 1500], [850, 1500], [1250, 1460], [760, 1150], [330, 1250]),
  bosque: points([380, 880], [800, 800], [1250, 860], [1020, 700]),
  neve: points([330, 330], [700, 260], [1150, 240], [560, 470]),
  lava: points([1750, 380], [2100, 300], [2170, 760], [1600, 700]),
  brejo: points([1680, 1300], [2060, 1180], [1900, 1560], [2220, 1500]),
}

/** How finely and how far noise bends the borders between biomes. */
const WARP_FREQUENCY = 0.004
const WARP_REACH = 260

/** They add up to 1. A higher temperature blends the biomes over a wider band. */
export function biomeWeights({ x, y }: Point, temperature = 70): Record<BiomeId, number> {
  const warped = {
    x: x + (fbm(WARP_FREQUENCY * x, WARP_FREQUENCY * y) - 0.5) * WARP_REACH,
    y: y + (fbm(WARP_FREQUENCY * x + 31.7, WARP_FREQUENCY * y + 7.3) - 0.5) * WARP_REACH,
  }
  const distances = BIOMES.map((biome) =>
    BIOME_CENTRES[biome].reduce((least, centre) => Math.min(least, distance(warped, centre)), Infinity),
  )
  const nearest = Math.min(...distances)
  const pulls = distances.map((away) => Math.exp(-(away - nearest) / temperature))
  const sum = pulls.reduce((total, pull) => total + pull)
  const [prado, bosque, neve, lava, brejo] = pulls.map((pull) => pull / sum)
  return { prado, bosque, neve, lava, brejo }
}

/** The earlier one wins a tie. */
export function dominantBiome(point: Point): BiomeId {
  const weights = biomeWeights(point)
  return BIOMES.reduce((best, biome) => (weights[biome] > weights[best] ? biome : best))
}

export const RAIN_WINDOW_MS = 480_000
const SWAMP_NIGHT_RAIN = 0.15

/** The same for everybody, a window at a time. */
export function isRainingIn(biome: BiomeId, time: number, night = false): boolean {
  const chance = BIOME_INFO[biome].rain + (night && biome === 'brejo' ? SWAMP_NIGHT_RAIN : 0)
  return hash2(Math.floor(time / RAIN_WINDOW_MS) * 0.731, BIOMES.indexOf(biome) * 3.17 + 0.5) < chance
}
