import {
  inCentredRect,
  inCornerRect,
  inDisc,
  inEllipse,
  points,
  polylineDistance,
  type CentredRect,
  type CornerRect,
  type Disc,
  type Ellipse,
  type Point,
} from '../../geometry.ts'

export const FARM_MAP_W = 1600
export const FARM_MAP_H = 1200
export const FARM_WALK_BOTTOM = 1112

/** The open ground. Its outline is squarer than an ellipse's: see `fieldNorm`. */
export const FARM_CLEARING: Ellipse = { x: 800, y: 595, rx: 450, ry: 355 }

/** What the tile grid covers. */
export const FARM_FIELD: CornerRect = { x0: 360, y0: 250, x1: 1240, y1: 940 }

/** No door may turn its back on it. */
export const FARM_HEART: Point = { x: 800, y: 615 }

export const FARM_HOUSE: CentredRect = { x: 800, y: 320, w: 100, h: 76 }
export const HOUSE_DOOR: Point = { x: 800, y: 366 }

/** Where one stands after leaving the house. */
export const HOUSE_OUTSIDE: Point = { x: 800, y: 386 }

/** Around the house, and free of debris and buildings. */
export const FARM_YARD: CornerRect = { x0: 700, y0: 262, x1: 906, y1: 430 }

export const FARM_CHEST: Point = { x: 878, y: 374 }
export const FARM_MAILBOX: Point = { x: 728, y: 382 }
export const FARM_SCARECROW: Point = { x: 712, y: 410 }
export const OWL_SPOT: Point = { x: 852, y: 452 }
export const FARM_POND: Ellipse = { x: 455, y: 868, rx: 105, ry: 78 }
export const FARM_WINDMILL: Point = { x: 1340, y: 150 }

/** From the field's foot up to the house. */
export const HOUSE_PATH: readonly Point[] = points(
  [800, 950],
  [780, 880],
  [814, 800],
  [786, 720],
  [812, 640],
  [790, 560],
  [806, 480],
  [800, 392],
)

/** From the field down through the gate. */
export const FARM_TRAIL: readonly Point[] = points([800, 930], [794, 1000], [800, 1062], [800, 1200])
export const TRAIL_HALF_WIDTH = 32

export const FARM_GATE: Point = { x: 800, y: 1062 }
export const FARM_EXIT: Point = { x: 800, y: 1100 }

/** 0 at the clearing's centre, 1 on its rim. */
export function fieldNorm({ x, y }: Point): number {
  const across = (x - FARM_CLEARING.x) / FARM_CLEARING.rx
  const down = (y - FARM_CLEARING.y) / FARM_CLEARING.ry
  return (across ** 4 + down ** 4) ** 0.25
}

export const housePathDistance = (point: Point): number => polylineDistance(point, HOUSE_PATH)
export const trailDistance = (point: Point): number => polylineDistance(point, FARM_TRAIL)

export const inYard = (point: Point, margin = 0): boolean => inCornerRect(point, FARM_YARD, margin)

/** Near enough to fill the watering can. */
export const nearPond = (point: Point): boolean => inEllipse(point, FARM_POND, 30)

const ROUND_FIXTURES: readonly Disc[] = [
  { ...FARM_CHEST, r: 9 },
  { ...FARM_SCARECROW, r: 6 },
  { ...FARM_MAILBOX, r: 5 },
  // The gate's posts.
  { x: FARM_GATE.x - 40, y: FARM_GATE.y, r: 6 },
  { x: FARM_GATE.x + 40, y: FARM_GATE.y, r: 6 },
]

/** On something that every farm has and nobody walks through. */
export const farmFixtureAt = (point: Point, margin = 0): boolean =>
  inCentredRect(point, FARM_HOUSE, margin + 4) ||
  inEllipse(point, FARM_POND, margin + 2) ||
  ROUND_FIXTURES.some((fixture) => inDisc(point, fixture, margin))
