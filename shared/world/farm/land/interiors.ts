import {
  distance,
  inCentredRect,
  inCornerRect,
  type CentredRect,
  type CornerRect,
  type Point,
} from '../../geometry.ts'

// Both rooms lie far outside the farm's plan: a door moves the walker there within the same area.

export const BARN_ROOM: CentredRect = { x: 3200, y: 600, w: 360, h: 200 }
export const BARN_FEEDER: Point = { x: 3200, y: 522 }
export const BARN_EXIT: Point = { x: 3200, y: 694 }
export const BARN_ARRIVE: Point = { x: 3200, y: 639 }

export interface BarnStall extends CentredRect {
  /** In the row along the back wall. */
  back: boolean
}

const stallRow = (y: number, back: boolean): BarnStall[] =>
  [3045, 3095, 3145, 3255, 3305, 3355].map((x) => ({ x, y, w: 50, h: 55, back }))

/** The barn's nth animal lives in the nth stall. */
export const BARN_STALLS: readonly BarnStall[] = [...stallRow(527.5, true), ...stallRow(672.5, false)]

const BARN_CORRIDOR: CornerRect = { x0: 3026, y0: 559, x1: 3374, y1: 641 }

export const inBarn = (point: Point): boolean => inCentredRect(point, BARN_ROOM)

/** The corridor between the rows, and the aisle from there to the door. */
export const onBarnFloor = (point: Point): boolean =>
  inCornerRect(point, BARN_CORRIDOR) ||
  (Math.abs(point.x - BARN_ROOM.x) <= 24 && point.y > 555 && point.y <= 697)

export const HOUSE_ROOM: CentredRect = { x: 3200, y: 1100, w: 160, h: 120 }
export const HOUSE_EXIT: Point = { x: 3200, y: 1154 }
export const HOUSE_ARRIVE: Point = { x: 3200, y: 1134 }

/** One without a size hangs on the wall. */
export interface HouseSpot extends CentredRect {
  label: string
}

export const HOUSE_SPOTS = {
  cama: { x: 3146, y: 1070, w: 34, h: 48, label: 'Cama' },
  radio: { x: 3176, y: 1052, w: 16, h: 14, label: 'Rádio' },
  calendario: { x: 3200, y: 1044, w: 0, h: 0, label: 'Calendário' },
  fogao: { x: 3232, y: 1051, w: 24, h: 16, label: 'Fogão' },
  geladeira: { x: 3262, y: 1051, w: 18, h: 16, label: 'Geladeira' },
  estante: { x: 3128, y: 1122, w: 12, h: 38, label: 'Estante' },
  lareira: { x: 3271, y: 1116, w: 14, h: 34, label: 'Lareira' },
  mesa: { x: 3226, y: 1116, w: 34, h: 24, label: 'Mesa' },
} satisfies Record<string, HouseSpot>

export type HouseSpotId = keyof typeof HOUSE_SPOTS

const HOUSE_FLOOR: CornerRect = { x0: 3124, y0: 1044, x1: 3276, y1: 1157 }
const STANDING_FURNITURE = Object.values(HOUSE_SPOTS).filter(({ w }) => w > 0)

export const inHouse = (point: Point): boolean => inCentredRect(point, HOUSE_ROOM)

export const onHouseFloor = (point: Point): boolean =>
  inCornerRect(point, HOUSE_FLOOR) && !STANDING_FURNITURE.some((spot) => inCentredRect(point, spot, 3))

export function nearHouseSpot(point: Point, id: HouseSpotId): boolean {
  const spot = HOUSE_SPOTS[id]
  return inHouse(point) && distance(point, spot) <= 34 + Math.max(spot.w, spot.h) / 2
}
