import { Color, type Mesh } from 'three'
import type { VillageShop } from '#shared/world/village.ts'
import { FLOWER_COLORS } from '../../../stage/shapes/plants.ts'
import { plankBetween, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { addSignBoard } from '../../../stage/shapes/sign-board.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { type ShopPlan, WALL_TOP } from './house.ts'
import { SHOP_COLORS } from './looks.ts'

const WOOD = ['#a8723f', '#b98450', '#8a5634']

/** What has no room in the shop stands along its back wall. */
function addStock(house: ShapeBuilder, { width, depth, front }: ShopPlan, seed: number): void {
  const z = front - depth - 0.7
  const side = seed % 2 ? -1 : 1
  const crates = side * (width / 2 - 1)
  house
    .box(0.95, 0.85, 0.85, crates, 0.45, z, WOOD[0], { ry: 0.1 })
    .box(0.85, 0.75, 0.8, crates - side * 0.98, 0.4, z - 0.05, WOOD[1], { ry: -0.16 })
    .box(0.7, 0.62, 0.66, crates - side * 0.42, 1.18, z, WOOD[2], { ry: 0.3 })
    .cyl(0.36, 0.33, 0.95, 0, 0.5, z + 0.1, WOOD[2], { seg: 12 })
    .cyl(0.375, 0.375, 0.07, 0, 0.3, z + 0.1, '#4a4a4a', { seg: 12 })
    .cyl(0.375, 0.375, 0.07, 0, 0.72, z + 0.1, '#4a4a4a', { seg: 12 })
  for (const [x, radius] of [
    [-side * (width / 2 - 0.5), 0.55],
    [-side * (width / 2 - 1.35), 0.42],
  ]) {
    house.ball(radius, x, radius * 0.8, z + 0.15, '#3fae4a')
    for (let flower = 0; flower < 5; flower++) {
      const angle = (flower * 2 * Math.PI) / 5 + seed
      const color = FLOWER_COLORS[(flower + seed) % FLOWER_COLORS.length]
      house.ball(
        0.09,
        x + radius * 0.75 * Math.cos(angle),
        radius * 1.35,
        z + 0.15 + radius * 0.75 * Math.sin(angle),
        color,
        0,
      )
    }
  }
}

/** Rows of shingles: two plain slabs would be most of what one sees of a shop from afar. */
function addShingles(
  house: ShapeBuilder,
  { id }: VillageShop,
  { width, depth, middle, rise }: ShopPlan,
): void {
  const color = `#${new Color(SHOP_COLORS[id].roof).multiplyScalar(0.72).getHexString()}`
  const half = width / 2 + 0.6
  const eave = WALL_TOP + 0.16 - (0.4 * rise) / ((width + 0.4) / 2)
  const lift = 0.17
  const at = (side: number, share: number) =>
    [side * half * (1 - share), eave + (WALL_TOP + rise + 0.16 - eave) * share + lift] as const
  for (const side of [-1, 1])
    for (let row = 1; row < 6; row++)
      plankBetween(house, at(side, row / 6), at(side, row / 6 - 0.01), depth + 1.32, 0.05, middle, color)
}

/** Makes a shop worth looking at from behind, where the roads come in. */
export function furnishBack(house: ShapeBuilder, shop: VillageShop, plan: ShopPlan, seed: number): void {
  addStock(house, plan, seed)
  addShingles(house, shop, plan)
}

/** Its name. */
export function addBackSign(kit: StageKit, house: Mesh, { name }: VillageShop, plan: ShopPlan): void {
  const { width, depth, front, rise } = plan
  addSignBoard(kit, house, name, {
    width: Math.min(0.5 * width, 4),
    height: 0.8,
    place: [0, WALL_TOP + 0.3 * rise, front - depth - 0.08],
  })
}
