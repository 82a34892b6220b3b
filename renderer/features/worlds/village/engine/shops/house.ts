import { ConeGeometry } from 'three'
import type { VillageShop } from '#shared/world/village.ts'
import { extrudePrism, plankBetween, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { STAGE_SCALE } from '../../../stage/space.ts'
import { SHOP_COLORS } from './looks.ts'

export const WALL_TOP = 3.65
/** From here on a shop's front has room for windows. */
export const WIDE = 9
const PORCH = 1.8
const PLASTER = '#e8dcc6'

/** A shop's sizes in world units, in its own frame: z goes from its back to the plaza. */
export interface ShopPlan {
  width: number
  /** Of the building alone, without the porch. */
  depth: number
  /** Where the wall with the door stands. */
  front: number
  middle: number
  /** Where the plot ends. */
  edge: number
  /** How high the roof rises over the walls. */
  rise: number
}

export function planShop({ id, w, d }: VillageShop): ShopPlan {
  const edge = (d * STAGE_SCALE) / 2
  const depth = 2 * edge - PORCH
  const front = edge - PORCH
  return {
    width: w * STAGE_SCALE,
    depth,
    front,
    middle: front - depth / 2,
    edge,
    rise: id === 'caixa' ? 1.8 : 2.6,
  }
}

function buildWalls(house: ShapeBuilder, { id }: VillageShop, plan: ShopPlan): void {
  const { width, depth, front, middle } = plan
  const { wall, trim } = SHOP_COLORS[id]
  house.box(width + 0.5, 0.4, depth + 0.5, 0, 0.2, middle, '#a59d8f')
  if (id === 'ferreiro') {
    house
      .box(width, 1.4, depth, 0, 1.1, middle, '#9a948c')
      .box(width, 1.8, depth, 0, 2.7, middle, PLASTER, { dark: 0.08 })
      .box(width + 0.12, 0.2, depth + 0.12, 0, 1.75, middle, trim)
    for (let x = -width / 2 + 1.3; x < width / 2 - 0.5; x += 1.3)
      house.box(0.18, 1.8, depth + 0.08, x, 2.7, middle, trim)
  } else {
    house.box(width, 3.2, depth, 0, 2, middle, wall, { dark: 0.1 })
  }
  if (id === 'animais')
    for (let x = -width / 2 + 0.5; x < width / 2 - 0.2; x += 0.5)
      house.box(0.06, 3.1, 0.04, x, 2, front + 0.01, '#a8382a')
  for (const x of [-width / 2, width / 2])
    for (const z of [front, front - depth]) house.box(0.3, 3.3, 0.3, x, 1.95, z, trim)
  house.box(width + 0.3, 0.26, depth + 0.3, 0, 3.55, middle, trim)
}

function buildRoof(house: ShapeBuilder, { id }: VillageShop, plan: ShopPlan): void {
  const { width, depth, front, middle, rise } = plan
  const { wall, roof } = SHOP_COLORS[id]
  const half = (width + 0.4) / 2
  for (const z of [front - 0.1, front - depth + 0.1]) {
    const gable = extrudePrism(
      [
        [-half, 0],
        [half, 0],
        [0, rise],
      ],
      0.2,
    )
    house.add(gable.translate(0, WALL_TOP, z), id === 'ferreiro' ? PLASTER : wall, 0.05)
  }
  const eave = WALL_TOP + 0.16 - (0.4 * rise) / half
  for (const side of [-1, 1]) {
    const foot = [side * (width / 2 + 0.6), eave] as const
    plankBetween(house, foot, [0, WALL_TOP + rise + 0.16], depth + 1.3, 0.28, middle, roof)
  }
  house.box(0.45, 0.26, depth + 1.45, 0, WALL_TOP + rise + 0.34, middle, '#3a3a3a')
}

function buildFront(house: ShapeBuilder, { id }: VillageShop, { width, front, edge }: ShopPlan): void {
  const { trim, door } = SHOP_COLORS[id]
  const counter = Math.min(3.2, width / 2)
  house
    .box(0.86 * width, 0.2, PORCH, 0, 0.2, front + PORCH / 2, '#b67c45')
    .box(1.5, 2.3, 0.12, 0, 1.45, front + 0.04, door)
    .box(1.9, 0.2, 0.18, 0, 2.7, front + 0.06, trim)
    .ball(0.07, 0.52, 1.4, front + 0.14, '#f2c14e')
    .box(0.22, 0.32, 0.22, 1.15, 2.45, front + 0.14, '#2d2d2d')
    .box(counter, 1, 0.55, 0, 0.8, edge - 0.35, '#9a6436')
    .box(counter + 0.2, 0.1, 0.75, 0, 1.35, edge - 0.35, '#c8925a')
  for (const side of [-1, 1]) house.box(0.18, 2.4, 0.18, 0.86 * side, 1.5, front + 0.06, trim)
}

/** Short and high enough to show the keeper's face. */
const AWNING = { tilt: 0.22, depth: 1.5, y: 3.3 }

function buildCanopy(house: ShapeBuilder, { id }: VillageShop, { width, front }: ShopPlan): void {
  const { roof, trim, awning } = SHOP_COLORS[id]
  const span = 0.9 * width
  const middle = front + AWNING.depth / 2 - 0.05
  if (!awning) {
    const color = id === 'ferreiro' ? '#5a4a3a' : roof
    house.box(span, 0.12, AWNING.depth, 0, AWNING.y, middle, color, { rx: AWNING.tilt, dark: 0.05 })
    for (const x of [-span / 2 + 0.15, span / 2 - 0.15])
      house.cyl(0.09, 0.1, 2.9, x, 1.65, front + AWNING.depth - 0.25, trim, { seg: 8 })
    return
  }
  const stripes = Math.max(6, Math.round(span / 0.55))
  const stripe = span / stripes
  const [edgeY, edgeZ] = [
    AWNING.y - (AWNING.depth / 2) * Math.sin(AWNING.tilt),
    middle + (AWNING.depth / 2) * Math.cos(AWNING.tilt),
  ]
  for (let at = 0; at < stripes; at++) {
    const x = (at + 0.5) * stripe - span / 2
    const scallop = new ConeGeometry(stripe / 2, 0.3, 3).rotateX(Math.PI).scale(1, 1, 0.25)
    house
      .box(stripe, 0.1, AWNING.depth, x, AWNING.y, middle, awning[at % 2], { rx: AWNING.tilt, dark: 0.05 })
      .add(scallop.translate(x, edgeY - 0.14, edgeZ), awning[at % 2], 0)
  }
}

/** The shop without what it sells. */
export function buildShop(shop: VillageShop): ShapeBuilder {
  const plan = planShop(shop)
  const house = new ShapeBuilder()
  buildWalls(house, shop, plan)
  buildRoof(house, shop, plan)
  buildFront(house, shop, plan)
  buildCanopy(house, shop, plan)
  return house
}
