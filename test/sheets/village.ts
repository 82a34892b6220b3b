import { Mesh, MeshLambertMaterial } from 'three'
import { buildShop, planShop } from '#features/worlds/village/engine/shops/house.ts'
import { createFarmerNpc } from '#features/worlds/village/engine/shops/keeper.ts'
import { SHOP_WARES } from '#features/worlds/village/engine/shops/wares.ts'
import { frameWindows } from '#features/worlds/village/engine/shops/windows.ts'
import type { ShapeBuilder } from '#features/worlds/stage/shapes/shape-builder.ts'
import { VILLAGE_SHOPS, type VillageShop } from '#shared/world/village.ts'

const painted = new MeshLambertMaterial({ vertexColors: true })

function withWares(shop: VillageShop): ShapeBuilder {
  const model = buildShop(shop)
  const plan = planShop(shop)
  SHOP_WARES[shop.id]?.(model, plan)
  frameWindows(model, shop, plan, VILLAGE_SHOPS.indexOf(shop))
  return model
}
const named = (kind: string, model: (shop: VillageShop) => ShapeBuilder) =>
  Object.fromEntries(
    VILLAGE_SHOPS.map((shop) => [`${kind} ${shop.id}`, () => new Mesh(model(shop).geometry(), painted)]),
  )

/** The village's shops, and who serves there. */
export default { ...named('shop', withWares), ...named('keeper', ({ id }) => createFarmerNpc(id)) }
