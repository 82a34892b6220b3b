import { lerp } from '#shared/numbers.ts'
import { tileAt } from '#shared/world/farm/land/grid.ts'
import {
  FARM_CLEARING,
  FARM_MAP_H,
  FARM_MAP_W,
  FARM_POND,
  FARM_WINDMILL,
  fieldNorm,
  housePathDistance,
  trailDistance,
} from '#shared/world/farm/land/map.ts'
import { isBuildable } from '#shared/world/farm/land/placement.ts'
import { type CornerRect, distance, type Point } from '#shared/world/geometry.ts'
import { fbm, valueNoise } from '#shared/world/noise.ts'
import { type PlantSpot, scatter, type TreeSpot } from '../../stage/scenery/plant-scenery.ts'
import type { TreeKind } from '../../stage/shapes/plants.ts'
import { stageSmoothstep } from '../../stage/space.ts'
import { mix, rgb, type Rgb, shade } from '../../stage/view/rgb.ts'

/** East of it lie barn and house, whose floors are level. */
const ROOMS_FROM_X = 2600

/** 1 on the pond's rim. */
export const pondDistance = ({ x, y }: Point): number =>
  Math.hypot((x - FARM_POND.x) / FARM_POND.rx, (y - FARM_POND.y) / FARM_POND.ry)

/** Hills around a level clearing, with a valley for the road and a hollow for the pond. */
export function farmHeight(point: Point): number {
  const { x, y } = point
  if (x > ROOMS_FROM_X) return 0
  const norm = fieldNorm(point)
  const trail = trailDistance(point)
  const wild = stageSmoothstep(1.02, 2.3, norm)
  const road = 1 - stageSmoothstep(30.4, 83.2, trail)
  const valley = 1 - stageSmoothstep(44.8, 224, trail)
  let height = wild ** 2 * 8.5 * (1 - 0.92 * road) * (1 - 0.78 * valley)
  height += (fbm(0.0045 * x, 0.0045 * y) - 0.5) * (0.4 + 5.5 * wild) * (1 - 0.6 * valley)
  height += (valueNoise(0.014 * x, 0.014 * y) - 0.5) * 0.18 * (1 - wild)
  height += (1 - stageSmoothstep(40, 170, distance(point, FARM_WINDMILL))) * 3.2
  height = lerp(height, 0.02 + (valueNoise(0.02 * x, 0.02 * y) - 0.5) * 0.06, 0.85 * road)
  height = lerp(height, 0.04, 1 - stageSmoothstep(0.9, 1, norm))
  const pond = pondDistance(point)
  return pond < 1.6 ? height - (1 - stageSmoothstep(0.55, 1.18, pond)) * 0.75 : height
}

const GRASS = [rgb('#6fd24a'), rgb('#9be05a')] as const
const DRY_GRASS = rgb('#c9e65a')
const WOODS = [rgb('#3fae46'), rgb('#2f8f45')] as const
const HILLTOP = rgb('#5aa83c')
const ROAD = [rgb('#c48d52'), rgb('#e0ad6c')] as const
const PATH = rgb('#ead2a0')
const POND_BED = rgb('#3f6b5a')
const SHORE = rgb('#f0d893')

export function farmGroundColor(point: Point, height: number): Rgb {
  const { x, y } = point
  const norm = fieldNorm(point)
  const grain = valueNoise(0.05 * x, 0.05 * y)
  let color = mix(...GRASS, stageSmoothstep(0.3, 0.75, fbm(0.01 * x, 0.01 * y)))
  color = mix(color, DRY_GRASS, stageSmoothstep(0.62, 0.8, fbm(0.006 * x + 40, 0.006 * y, 2)) * 0.55)
  color = mix(color, mix(...WOODS, grain), stageSmoothstep(1, 1.7, norm))
  color = mix(color, HILLTOP, stageSmoothstep(5, 10, height) * 0.5)
  const trail = trailDistance(point)
  const middle = 1 - stageSmoothstep(17.6, 30.4, trail)
  color = mix(color, mix(...ROAD, middle), 1 - stageSmoothstep(24, 40, trail + (grain - 0.5) * 10))
  const path = 1 - stageSmoothstep(10.5, 17.25, housePathDistance(point) + (grain - 0.5) * 4)
  color = mix(color, PATH, 0.85 * path)
  const pond = pondDistance(point)
  if (pond < 1) color = POND_BED
  else if (pond < 1.45) color = mix(color, SHORE, stageSmoothstep(1.45, 1.05, pond))
  return shade(color, 0.92 + 0.16 * grain)
}

function treeKind(chance: number): TreeKind {
  if (chance < 0.5) return 'redonda'
  if (chance < 0.78) return 'pinheiro'
  return chance < 0.9 ? 'outono' : 'cerejeira'
}

const WOODS_AREA: CornerRect = { x0: -600, y0: -500, x1: FARM_MAP_W + 600, y1: FARM_MAP_H + 500 }

/** The woods around the clearing. */
export function placeFarmTrees(density: number): TreeSpot[] {
  const trees: TreeSpot[] = []
  for (const place of scatter(91, WOODS_AREA, 36)) {
    const norm = fieldNorm(place)
    if (place.keep > (norm < 1.35 ? 0.5 : 0.78) * density || norm < 1.1) continue
    if (trailDistance(place) < 60 || pondDistance(place) < 1.3 || distance(place, FARM_WINDMILL) <= 75)
      continue
    const { x, y, rot, v } = place
    trees.push({ kind: treeKind(place.kind), x, y, s: 0.8 + 0.65 * place.size, rot, v })
  }
  return trees
}

const MEADOW: CornerRect = {
  x0: FARM_CLEARING.x - FARM_CLEARING.rx - 200,
  y0: FARM_CLEARING.y - FARM_CLEARING.ry - 160,
  x1: FARM_CLEARING.x + FARM_CLEARING.rx + 200,
  y1: FARM_MAP_H,
}

/** Around the clearing, along its paths and round the pond, but never where one builds and plants. */
export function placeGrassTufts(density: number, flowers: boolean): PlantSpot[] {
  const tufts: PlantSpot[] = []
  for (const place of scatter(flowers ? 13 : 29, MEADOW, flowers ? 14 : 9, 1.6)) {
    const { x, y, keep, rot, v } = place
    const norm = fieldNorm(place)
    if (keep > density || norm > 1.5 || isBuildable(tileAt(place)) || pondDistance(place) < 1.15) continue
    if (trailDistance(place) < 25.6 || housePathDistance(place) < 15) continue
    const patch = fbm(0.012 * x + (flowers ? 7 : 0), 0.012 * y, 2)
    const share = flowers
      ? stageSmoothstep(0.5, 0.72, patch) * 0.9
      : (0.35 + stageSmoothstep(0.8, 1.2, norm) * 0.5) * (0.6 + 0.6 * patch)
    if (keep <= density * share) tufts.push({ x, y, s: 0.7 + 0.7 * place.size, rot, v })
  }
  return tufts
}
