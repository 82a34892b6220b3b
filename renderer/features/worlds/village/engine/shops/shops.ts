import { Mesh, Vector3 } from 'three'
import { shopPlace, VILLAGE_SHOPS, type VillageShop } from '#shared/world/village.ts'
import { addSmoke } from '../../../stage/scenery/smoke.ts'
import { addSignBoard } from '../../../stage/shapes/sign-board.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { addBackSign, furnishBack } from './back.ts'
import { buildShop, planShop, type ShopPlan, WALL_TOP, WIDE } from './house.ts'
import { createFarmerNpc } from './keeper.ts'
import { SHOP_WARES, smithChimney, smithForge } from './wares.ts'
import { addPanes, frameWindows } from './windows.ts'

const SMITH_SMOKE = {
  puffs: 8,
  radius: 0.45,
  color: '#e6e6e6',
  speed: 0.18,
  way: [1.4, 5.5, 0.5],
  start: 0.5,
  growth: 2.6,
  opacity: [0.5, 0.25],
} as const

/** Behind the counter, breathing. */
function addKeeper(
  { keep, propMat, shadowy, onFrame, r }: StageKit,
  house: Mesh,
  { id }: VillageShop,
  { edge }: ShopPlan,
): void {
  const keeper = shadowy(new Mesh(keep(createFarmerNpc(id).geometry()), propMat))
  const phase = 6 * r()
  keeper.position.z = edge - 1.05
  house.add(keeper)
  onFrame(({ t }) => void (keeper.position.y = 0.3 + 0.04 * Math.abs(Math.sin(1.6 * t + phase))))
}

function addShop(kit: StageKit, shop: VillageShop): void {
  const { place, lanterns } = kit
  const plan = planShop(shop)
  const { x, y } = shopPlace(shop)
  const model = buildShop(shop)
  SHOP_WARES[shop.id]?.(model, plan)
  frameWindows(model, shop, plan, VILLAGE_SHOPS.indexOf(shop))
  furnishBack(model, shop, plan, VILLAGE_SHOPS.indexOf(shop))
  const house = place(model, x, y, Math.atan2(-Math.cos(shop.angle), -Math.sin(shop.angle)))
  house.updateMatrixWorld()
  const inWorld = (at: { x: number; y: number; z: number }) =>
    house.localToWorld(new Vector3(at.x, at.y, at.z))

  addPanes(kit, house, plan)
  addBackSign(kit, house, shop, plan)
  addSignBoard(kit, house, shop.name, {
    width: Math.min(0.62 * plan.width, 5),
    height: 1,
    // The cash desk's gable is too small for it: there it hangs before the roof.
    place: [0, WALL_TOP + 0.36 * plan.rise, plan.front + (plan.width < WIDE ? 0.68 : 0)],
  })
  addKeeper(kit, house, shop, plan)
  lanterns.push(inWorld({ x: 1.15, y: 2.45, z: plan.front + 0.3 }))
  if (shop.id !== 'ferreiro') return
  lanterns.push(inWorld(smithForge(plan)))
  addSmoke(kit, inWorld(smithChimney(plan)), SMITH_SMOKE)
}

/** `pace` lets the page live between them. */
export async function addShops(kit: StageKit, pace: () => Promise<void>): Promise<void> {
  for (const shop of VILLAGE_SHOPS) {
    addShop(kit, shop)
    await pace()
  }
}
