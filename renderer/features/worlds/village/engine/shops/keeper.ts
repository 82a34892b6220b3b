import { SphereGeometry } from 'three'
import type { ShopId } from '#shared/world/village.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { type KeeperLook, NPC_LOOKS } from './looks.ts'

const HEAD_Y = 1.75

function addHat(keeper: ShapeBuilder, { hat, hatKind }: KeeperLook): void {
  if (hatKind === 'palha') {
    keeper
      .cyl(0.46, 0.46, 0.04, 0, 1.9, 0, hat, { seg: 18 })
      .cyl(0.2, 0.24, 0.24, 0, 2.02, 0, hat, { seg: 14 })
      .cyl(0.243, 0.25, 0.06, 0, 1.95, 0, '#c0392b', { seg: 14 })
    return
  }
  if (hatKind === 'boina') {
    keeper
      .cyl(0.27, 0.27, 0.1, 0, 1.94, 0, hat, { seg: 16 })
      .box(0.3, 0.04, 0.2, 0, 1.91, 0.27, hat, { dark: 0 })
    return
  }
  // It leaves the face free.
  const hair = new SphereGeometry(0.265, 16, 10, 0, 2 * Math.PI, 0, 0.55 * Math.PI)
  keeper.add(hair.rotateX(-0.45).translate(0, HEAD_Y + 0.02, -0.01), hat, 0.1)
  if (hatKind === 'coque') keeper.ball(0.13, 0, 1.92, -0.24, hat, 2)
}

/** Who stands behind a counter, about 2 tall and looking along z. */
export function createFarmerNpc(id: ShopId): ShapeBuilder {
  const look = NPC_LOOKS[id]
  const { skin, shirt, pants, apron } = look
  const keeper = new ShapeBuilder()
    .cyl(0.27, 0.3, 0.72, 0, 1.15, 0, shirt, { seg: 14 })
    .ball(0.25, 0, HEAD_Y, 0, skin, 2)
    .box(0.1, 0.025, 0.02, 0, 1.66, 0.235, '#b4553a', { dark: 0 })
  for (const side of [-1, 1]) {
    keeper
      .cyl(0.11, 0.12, 0.8, 0.14 * side, 0.4, 0, pants)
      .box(0.18, 0.1, 0.3, 0.14 * side, 0.05, 0.05, '#3a2a1e')
      .cyl(0.07, 0.08, 0.62, 0.36 * side, 1.18, 0, shirt, { rz: 0.18 * side })
      .ball(0.085, 0.42 * side, 0.85, 0, skin)
      .ball(0.032, 0.09 * side, 1.79, 0.23, '#2a1a10')
  }
  if (apron) keeper.box(0.46, 0.66, 0.04, 0, 1.05, 0.3, apron)
  addHat(keeper, look)
  return keeper
}
