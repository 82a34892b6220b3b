import type { Mesh } from 'three'
import type { VillageShop } from '#shared/world/village.ts'
import { FLOWER_COLORS } from '../../../stage/shapes/plants.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { type ShopPlan, WIDE } from './house.ts'
import { SHOP_COLORS } from './looks.ts'

const BOX = '#a8723f'

/** Its middle in the shop's frame, and the way it looks. */
interface Window {
  width: number
  height: number
  x: number
  y: number
  z: number
  turn: number
}

function windowsOf({ width, depth, front, middle }: ShopPlan): Window[] {
  const shown = { width: 1.3, height: 1.1, y: 1.9, z: front + 0.02, turn: 0 }
  const small = { width: 1.15, height: 1, y: 2.1 }
  const back = { ...small, z: front - depth, turn: Math.PI }
  const side = width / 2
  return [
    ...(width < WIDE ? [] : [-1, 1].map((at) => ({ ...shown, x: at * (side - 1.9) }))),
    { ...back, x: -width / 4 },
    { ...back, x: width / 4 },
    { ...small, x: side, z: middle, turn: Math.PI / 2 },
    { ...small, x: -side, z: middle, turn: -Math.PI / 2 },
  ]
}

/** With shutters, and a box of flowers below. It looks along z. */
function windowFrame({ width, height }: Window, { id }: VillageShop, seed: number): ShapeBuilder {
  const { trim, door } = SHOP_COLORS[id]
  const frame = new ShapeBuilder()
    .box(width + 0.24, 0.12, 0.14, 0, height / 2 + 0.06, 0.05, trim)
    .box(0.07, height, 0.1, 0, 0, 0.04, trim)
    .box(width, 0.07, 0.1, 0, 0, 0.04, trim)
    .box(width + 0.5, 0.28, 0.34, 0, -height / 2 - 0.18, 0.2, BOX)
  for (const side of [-1, 1]) {
    const x = side * (width / 2 + 0.3)
    frame.box(0.46, height + 0.1, 0.08, x, 0, 0.05, door)
    for (const y of [-0.28, 0, 0.28]) frame.box(0.36, 0.05, 0.03, x, y, 0.1, trim)
  }
  for (let plant = 0; plant < 6; plant++) {
    const x = (plant - 2.5) * 0.26
    frame
      .ball(0.15, x, -height / 2 + 0.02, 0.22, '#3fae4a', 0)
      .ball(0.1, x + 0.04, -height / 2 + 0.15, 0.27, FLOWER_COLORS[(plant + seed) % FLOWER_COLORS.length], 0)
  }
  return frame
}

export function frameWindows(house: ShapeBuilder, shop: VillageShop, plan: ShopPlan, seed: number): void {
  for (const window of windowsOf(plan)) {
    const { x, y, z, turn } = window
    house.parts.push(
      ...windowFrame(window, shop, seed).parts.map((part) => part.rotateY(turn).translate(x, y, z)),
    )
  }
}

export function addPanes({ addWindow }: StageKit, house: Mesh, plan: ShopPlan): void {
  for (const { width, height, x, y, z, turn } of windowsOf(plan))
    addWindow(house, width, height, x, y, z, turn)
}
