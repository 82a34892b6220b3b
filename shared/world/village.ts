import { VILLAGE_SPAWN } from './arrivals.ts'
import {
  inCornerRect,
  inDisc,
  points,
  polylineDistance,
  spiralSearch,
  type CornerRect,
  type Disc,
  type Point,
} from './geometry.ts'

export const VILLAGE_MAP_W = 1200
export const VILLAGE_MAP_H = 900

export const VILLAGE_PLAZA: Disc = { x: 600, y: 470, r: 185 }

/** The fountain in its middle. */
export const PLAZA_CENTRE: Disc = { x: 600, y: 470, r: 30 }

/** By where they lead, each from the plaza outwards. */
export const VILLAGE_ROADS = {
  campo: points([600, 600], [600, 900]),
  fazenda: points([540, 330], [470, 210], [410, 40]),
  caverna: points([680, 320], [860, 205], [1000, 150]),
}

export type VillageRoadId = keyof typeof VILLAGE_ROADS

export const VILLAGE_TO_FIELD: Point = { x: 600, y: 872 }
export const VILLAGE_TO_FARM: Point = { x: 414, y: 60 }
export const VILLAGE_TO_CAVE: Point = { x: 990, y: 160 }

/** The cave's mouth. */
export const VILLAGE_CAVE: Point = { x: 1040, y: 128 }

export const CAVE_GATE: Point = { x: 948, y: 134 }

/** From the gate down to the plaza. */
export const CAVE_GATE_PATH: readonly Point[] = points([948, 134], [905, 182], [860, 205], [680, 320])

export interface VillageShop<Id extends string = ShopId> {
  id: Id
  name: string
  keeper: string
  /** From the plaza's centre to the shop, in radians; a quarter turn points down the map. */
  angle: number
  /** Along its front, and its depth. */
  w: number
  d: number
}

const degrees = (angle: number) => (angle * Math.PI) / 180

// oxfmt-ignore
const SHOPS = [
  { id: 'ferreiro', name: 'Ferreiro', keeper: 'Seu Bento, o ferreiro', angle: degrees(-18), w: 118, d: 88 },
  { id: 'animais', name: 'Loja de Animais', keeper: 'Dona Marta', angle: degrees(26), w: 118, d: 88 },
  { id: 'caixa', name: 'Caixa da Fazenda', keeper: 'Seu Tonico, do caixa', angle: degrees(64), w: 70, d: 62 },
  { id: 'farmacia', name: 'Farmácia', keeper: 'Dra. Lia, a veterinária', angle: degrees(118), w: 100, d: 80 },
  { id: 'sementes', name: 'Casa das Sementes', keeper: 'Seu Zeca', angle: degrees(162), w: 112, d: 86 },
  { id: 'marceneiro', name: 'Marceneiro', keeper: 'Seu Damião, o marceneiro', angle: degrees(206), w: 112, d: 86 },
  { id: 'museu', name: 'Museu da Vila', keeper: 'Dona Benta, a curadora', angle: degrees(-90), w: 100, d: 78 },
] as const satisfies readonly VillageShop<string>[]

export type ShopId = (typeof SHOPS)[number]['id']

export const VILLAGE_SHOPS: readonly VillageShop[] = SHOPS

/** From the plaza's centre to that of a shop of the usual depth. All fronts stand on one circle. */
export const SHOP_RING_R = 232
const SHOP_FRONT_R = SHOP_RING_R - 88 / 2

const fromPlaza = (angle: number, radius: number): Point => ({
  x: VILLAGE_PLAZA.x + Math.cos(angle) * radius,
  y: VILLAGE_PLAZA.y + Math.sin(angle) * radius,
})

/** Its centre, and the direction in which its front looks. */
export const shopPlace = ({ angle, d }: VillageShop): Point & { facing: number } => ({
  ...fromPlaza(angle, SHOP_FRONT_R + d / 2),
  facing: angle + Math.PI,
})

/** Where one stands to be served. */
export const shopCounter = ({ angle }: VillageShop): Point => fromPlaza(angle, SHOP_FRONT_R - 16)

/** To the named road, or to the nearest of all. */
export function roadDistance(point: Point, road?: VillageRoadId): number {
  const roads = road ? [VILLAGE_ROADS[road]] : Object.values(VILLAGE_ROADS)
  return Math.min(...roads.map((line) => polylineDistance(point, line)))
}

export function shopAt(point: Point, margin = 0): VillageShop | null {
  const holdsPoint = (shop: VillageShop) => {
    const centre = shopPlace(shop)
    const [dx, dy] = [point.x - centre.x, point.y - centre.y]
    const along = dx * Math.cos(shop.angle) + dy * Math.sin(shop.angle)
    const across = -dx * Math.sin(shop.angle) + dy * Math.cos(shop.angle)
    return Math.abs(across) <= shop.w / 2 + margin && Math.abs(along) <= shop.d / 2 + margin
  }
  return VILLAGE_SHOPS.find(holdsPoint) ?? null
}

const WALK_BOUNDS: CornerRect = { x0: 0, y0: 0, x1: VILLAGE_MAP_W, y1: 880 }
const ROAD_HALF_WIDTH = 30
const CAVE_MOUTH: Disc = { ...VILLAGE_CAVE, r: 48 }

/** What a walker keeps between itself and a wall. */
const ELBOW_ROOM = 4

export const villageWalkable = (point: Point): boolean =>
  inCornerRect(point, WALK_BOUNDS) &&
  (inDisc(point, VILLAGE_PLAZA) || roadDistance(point) <= ROAD_HALF_WIDTH) &&
  !inDisc(point, PLAZA_CENTRE, ELBOW_ROOM) &&
  !inDisc(point, CAVE_MOUTH) &&
  !shopAt(point, ELBOW_ROOM)

export const villageClamp = (point: Point): Point => spiralSearch(point, villageWalkable, 260, VILLAGE_SPAWN)
