import { Mesh, MeshLambertMaterial } from 'three'
import { buildShop, planShop } from '#features/worlds/village/engine/shops/house.ts'
import { createFarmerNpc } from '#features/worlds/village/engine/shops/keeper.ts'
import { SHOP_WARES } from '#features/worlds/village/engine/shops/wares.ts'
import type { ShapeBuilder } from '#features/worlds/stage/shapes/shape-builder.ts'
import { VILLAGE_SHOPS, type VillageShop } from '#shared/world/village.ts'

const painted = new MeshLambertMaterial({ vertexColors: true })

function withWares(shop: VillageShop): ShapeBuilder {
  const model = buildShop(shop)
  SHOP_WARES[shop.id]?.(model, planShop(shop))
  return model
}
const named = (kind: string, model: (shop: VillageShop) => ShapeBuilder) =>
  Object.fromEntries(
    VILLAGE_SHOPS.map((shop) => [`${kind} ${shop.id}`, () => new Mesh(model(shop).geometry(), painted)]),
  )

/** The village's shops, and who serves there. */
export default { ...named('shop', withWares), ...named('keeper', ({ id }) => createFarmerNpc(id)) }
