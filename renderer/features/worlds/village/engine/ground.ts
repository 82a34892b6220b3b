import { type CornerRect, distance, type Point } from '#shared/world/geometry.ts'
import { fbm, valueNoise } from '#shared/world/noise.ts'
import {
  roadDistance,
  shopAt,
  VILLAGE_CAVE,
  VILLAGE_MAP_H,
  VILLAGE_MAP_W,
  VILLAGE_PLAZA,
} from '#shared/world/village.ts'
import { type PlantSpot, scatter, type TreeSpot } from '../../stage/scenery/plant-scenery.ts'
import type { TreeKind } from '../../stage/shapes/plants.ts'
import { stageSmoothstep } from '../../stage/space.ts'
import { mix, rgb, type Rgb, shade } from '../../stage/view/rgb.ts'

export const VILLAGE_EXTENT: CornerRect = { x0: -460, y0: -420, x1: 1660, y1: 1320 }

const fromPlaza = (point: Point): number => distance(point, VILLAGE_PLAZA) - VILLAGE_PLAZA.r

/** How far it is to where one walks; less than 0 on the plaza and the roads. */
export const villageClearance = (point: Point): number => Math.min(fromPlaza(point), roadDistance(point) - 30)

/** The ridge behind the cave's mouth, from 0 to 1. */
export function caveHill({ x, y }: Point): number {
  const [dx, dy] = [x - VILLAGE_CAVE.x, y - VILLAGE_CAVE.y]
  const along = 0.88 * dx - 0.48 * dy
  const across = Math.abs(0.48 * dx + 0.88 * dy)
  return stageSmoothstep(38, 120, along) * (1 - stageSmoothstep(110, 260, across))
}

/** Around the plaza, but for roads and shops. */
function inFlowerBed(point: Point): boolean {
  const out = fromPlaza(point)
  return out > 4 && out < 22 && roadDistance(point) > 38 && !shopAt(point, 8)
}

/** Level where one walks and nearly so where shops stand, with hills around. */
export function villageHeight(point: Point): number {
  const { x, y } = point
  const clearance = villageClearance(point)
  const wild = stageSmoothstep(18, 300, clearance)
  let height = 9 * wild ** 2 + (fbm(0.005 * x, 0.005 * y) - 0.5) * (0.2 + 5 * wild)
  if (shopAt(point, 26)) height *= 0.15
  return height * stageSmoothstep(-6, 40, clearance) + 15 * caveHill(point)
}

const GRASS = [rgb('#6fd24a'), rgb('#9be05a')] as const
const WOODS = rgb('#3fae46')
const HILLTOP = rgb('#5aa83c')
const ROAD = [rgb('#b98a4e'), rgb('#dcae6c')] as const
const RIM = [rgb('#e8d2a8'), rgb('#d4b88c')] as const
const SOIL = rgb('#5e3b22')
const ROCK = [rgb('#8f8a86'), rgb('#6e6a68')] as const

export function villageGroundColor(point: Point, height: number): Rgb {
  const { x, y } = point
  const grain = valueNoise(0.05 * x, 0.05 * y)
  let color = mix(...GRASS, stageSmoothstep(0.3, 0.75, fbm(0.01 * x, 0.01 * y)))
  color = mix(color, WOODS, stageSmoothstep(40, 220, villageClearance(point)))
  color = mix(color, HILLTOP, 0.5 * stageSmoothstep(4, 9, height))
  const road = roadDistance(point) + 8 * (grain - 0.5)
  color = mix(color, mix(...ROAD, 1 - stageSmoothstep(18, 30, road)), 1 - stageSmoothstep(27, 37.5, road))
  const rim = 1 - stageSmoothstep(2, 8, fromPlaza(point))
  if (rim > 0) color = mix(color, mix(...RIM, grain), rim)
  if (inFlowerBed(point)) color = SOIL
  const hill = caveHill(point)
  if (hill > 0.05) color = mix(color, mix(...ROCK, grain), stageSmoothstep(0.05, 0.4, hill))
  return shade(color, 0.93 + 0.14 * grain)
}

function treeKind(chance: number): TreeKind {
  if (chance < 0.45) return 'redonda'
  if (chance < 0.72) return 'pinheiro'
  return chance < 0.86 ? 'cerejeira' : 'outono'
}

const WOODS_AREA: CornerRect = { x0: -420, y0: -380, x1: 1620, y1: 1280 }

export function placeVillageTrees(density: number): TreeSpot[] {
  const trees: TreeSpot[] = []
  for (const place of scatter(77, WOODS_AREA, 34)) {
    const clearance = villageClearance(place)
    if (clearance < 46 || place.keep > (clearance < 120 ? 0.35 : 0.75) * density) continue
    if (shopAt(place, 50) || caveHill(place) > 0.25) continue
    const { x, y, rot, v } = place
    trees.push({ kind: treeKind(place.kind), x, y, s: 0.85 + 0.6 * place.size, rot, v })
  }
  return trees
}

const MEADOW: CornerRect = { x0: 0, y0: 0, x1: VILLAGE_MAP_W, y1: VILLAGE_MAP_H }

/** Flowers fill the beds around the plaza, and grow in patches beside the ways. */
function flowerShare(point: Point): number {
  if (inFlowerBed(point)) return 0.85
  const clearance = villageClearance(point)
  if (clearance <= 10 || clearance >= 160) return 0
  return 0.5 * stageSmoothstep(0.55, 0.75, fbm(0.012 * point.x + 9, 0.012 * point.y, 2))
}

function grassShare(point: Point): number {
  const clearance = villageClearance(point)
  return clearance < 6 || clearance > 260 || inFlowerBed(point) ? 0 : 0.55
}

export function placeVillageGrass(density: number, flowers: boolean): PlantSpot[] {
  const tufts: PlantSpot[] = []
  const share = flowers ? flowerShare : grassShare
  for (const place of scatter(flowers ? 31 : 53, MEADOW, flowers ? 9 : 10, 1.5)) {
    const { x, y, keep, rot, v } = place
    if (keep > 0.85 * density || keep > share(place) * density) continue
    if (shopAt(place, 6) || caveHill(place) > 0.1 || distance(place, VILLAGE_CAVE) < 64) continue
    tufts.push({ x, y, s: 0.7 + 0.7 * place.size, rot, v })
  }
  return tufts
}
