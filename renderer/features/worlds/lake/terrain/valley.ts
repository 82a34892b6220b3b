/*
 * Works out the ground's height and surface at a map point, in layers whose order matters: rolling
 * land from the biome weights, mountains, levelled paths, banks and lake beds, then the ice sheet.
 * Later layers pull the height towards their own level, so water and ice win over land. Deck
 * heights build on the same samples and are kept for each id.
 */
import { clamp, lerp } from '#shared/numbers.ts'
import { inCornerRect, pointInPolygon, type Point } from '#shared/world/geometry.ts'
import { BIOMES, biomeWeights, type BiomeId } from '#shared/world/lake/biomes.ts'
import { spotDepth } from '#shared/world/lake/ground.ts'
import { LAKE_BOUNDS, LAKE_ICE, LAKE_PIERS } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS, type FishingSpot } from '#shared/world/lake/spots.ts'
import { fbm, smoothstep, valueNoise } from '#shared/world/noise.ts'
import { pathDistance, signedDistance } from './measures.ts'
import { waterLevel } from './water.ts'

/** The ground at a point. Heights are in world units, all other numbers go from 0 to 1. */
export interface ValleySample {
  /** Under water, the bed's. */
  h: number
  /** They add up to 1. */
  w: Record<BiomeId, number>
  path: number
  shore: number
  /**
   * Fades sooner than `shore`: 4 map units from the water it is 0.5 while `shore` is still about
   * 0.85.
   */
  wet: number
  ice: number
  mountain: number
  /** Whose water covers the point, also below a pier. */
  under: FishingSpot | null
}

const GROUNDS: Record<BiomeId, { base: number; relief: number }> = {
  prado: { base: 0.7, relief: 0.9 },
  bosque: { base: 1.5, relief: 1.6 },
  neve: { base: 3.7, relief: 2.2 },
  lava: { base: 2.1, relief: 1.8 },
  brejo: { base: 0.35, relief: 0.35 },
}

/** How far from the water its shore shapes the land. */
const BANK = 80

/** The ice sheet's upper side. */
export const ICE_TOP = 3.38
const BELOW_ICE = 3.08
const BESIDE_ICE = 3.48
const ICE_BANK = 50
const ICE_BOX = { x0: 330, y0: 180, x1: 790, y1: 480 }

/**
 * Squaring keeps the foot gentle: at 0.5 only a quarter of the rise is there. Roughness joins in
 * above 0.3.
 */
function mountainHeight({ x, y }: Point, mountain: number): number {
  const rise = mountain ** 2 * (16 + 22 * fbm(0.01 * x + 4, 0.01 * y))
  return mountain > 0.3 ? rise + (valueNoise(0.04 * x, 0.04 * y) - 0.5) * 3 * mountain : rise
}

/** The same for everybody and in every picture of the valley. */
export function valleyAt(point: Point): ValleySample {
  const { x, y } = point
  const w = biomeWeights(point)
  let base = 0
  let relief = 0
  for (const biome of BIOMES) {
    base += GROUNDS[biome].base * w[biome]
    relief += GROUNDS[biome].relief * w[biome]
  }
  let h =
    base + (fbm(0.006 * x, 0.006 * y) - 0.5) * 2 * relief + (valueNoise(0.03 * x, 0.03 * y) - 0.5) * 0.25

  // Begins 60 map units inside the bounds and is full 160 outside; on the boundary it is 60 / 220,
  // about 0.27.
  const mountain = clamp((signedDistance(point, LAKE_BOUNDS) + 60) / 220, 0, 1)
  if (mountain) h += mountainHeight(point, mountain)

  // Far from all paths the distance is infinite, which ends as 0 here. The fourth power keeps the
  // middle flat: halfway to the edge it is still 0.94.
  const path = Math.max(0, 1 - pathDistance(point) ** 4)
  h = lerp(h, base, 0.35 * path)

  let shore = 0
  let wet = 0
  let under: FishingSpot | null = null
  for (const spot of FISHING_SPOTS) {
    if (!inCornerRect(point, spot.box, BANK)) continue
    const away = spot.polys.reduce((least, poly) => Math.min(least, signedDistance(point, poly)), Infinity)
    if (away > BANK) continue
    const level = waterLevel(spot, point)
    if (away <= 0) {
      h = level - 0.25 - spotDepth(spot, point) * (spot.kind === 'lava' ? 1.5 : 3.2)
      shore = wet = 1
      under = spot
      // The first spot that covers the point settles it; going on, a neighbour's bank could
      // reshape the bed.
      break
    }
    // The land starts 0.22 above the water and has its own height back at 80 units, so the bank
    // ends without a step.
    h = lerp(level + 0.22 + 0.012 * away, h, smoothstep(away / BANK))
    shore = Math.max(shore, 1 - away / 26)
    wet = Math.max(wet, 1 - away / 8)
  }

  let ice = 0
  if (inCornerRect(point, ICE_BOX, 40)) {
    const away = signedDistance(point, LAKE_ICE)
    if (away < 0) {
      ice = 1
      // Holes in the ice keep the bed set above.
      if (!under) h = BELOW_ICE
    } else if (away < ICE_BANK) {
      h = lerp(BESIDE_ICE, h, away / ICE_BANK)
      shore = Math.max(shore, 1 - away / ICE_BANK)
    }
  }
  return { h, w, path, shore, wet, ice, mountain, under }
}

function deckTop(id: string): number {
  const deck = LAKE_PIERS.find((pier) => pier.id === id)!
  const centre = {
    x: deck.poly.reduce((sum, { x }) => sum + x, 0) / deck.poly.length,
    y: deck.poly.reduce((sum, { y }) => sum + y, 0) / deck.poly.length,
  }
  const spot = FISHING_SPOTS.find(({ polys }) => polys.some((poly) => pointInPolygon(centre, poly)))
  const base = spot ? waterLevel(spot, centre) : valleyAt(centre).h
  const top = base + (deck.kind === 'basalto' ? 0.55 : 0.45)
  // A bridge must also clear the ground at its corners: with a top of 2 and a corner at 2.3 it is
  // raised to 2.35.
  if (deck.kind !== 'ponte') return top
  return Math.max(top, ...deck.poly.map((corner) => valleyAt(corner).h + 0.05))
}

const deckTops = new Map<string, number>()

/** The upper side of a pier or bridge, of which `pierAt` tells the id. */
export function deckHeight(id: string): number {
  const top = deckTops.get(id) ?? deckTop(id)
  deckTops.set(id, top)
  return top
}
