import type { Object3D } from 'three'
import { buildAnvil } from '#features/party/modes/torre/models/anvil.ts'
import { buildBananaPeel } from '#features/party/modes/torre/models/banana.ts'
import { buildDizzyRing } from '#features/party/modes/torre/models/confusion.ts'
import { powSprite, TowerPunchArm } from '#features/party/modes/torre/models/glove.ts'
import { buildItemBox } from '#features/party/modes/torre/models/item-box.ts'
import { buildTowerItem } from '#features/party/modes/torre/models/items.ts'
import { runTicks } from '#features/party/core/models.ts'
import { buildPortalGate } from '#features/party/modes/torre/models/portal.ts'
import { buildShieldBubble } from '#features/party/modes/torre/models/shield.ts'
import { buildSmokeItem } from '#features/party/modes/torre/models/smoke-bomb.ts'
import { trampolineModel } from '#features/party/modes/torre/models/trampoline.ts'
import { TOWER_ITEM_IDS } from '#shared/party/tower-rules.ts'

const MODELS: Record<string, () => Object3D> = {
  ...Object.fromEntries(TOWER_ITEM_IDS.map((id) => [id, () => buildTowerItem(id)])),
  box: buildItemBox,
  peel: buildBananaPeel,
  trampoline: trampolineModel,
  'gate, waiting': () => buildPortalGate(false),
  'gate, open': () => buildPortalGate(true),
  smoke: buildSmokeItem,
  anvil: buildAnvil,
  bubble: buildShieldBubble,
  arm: () => new TowerPunchArm(8).group.add(powSprite().translateY(1)),
  dizzy: buildDizzyRing,
}

function afterASecond(model: Object3D): Object3D {
  runTicks(model, 1, 1)
  return model
}

export default Object.fromEntries(
  Object.entries(MODELS).map(([label, build]) => [label, () => afterASecond(build())]),
)
