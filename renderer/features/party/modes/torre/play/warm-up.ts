import { Group, Texture, Vector3 } from 'three'
import { TOWER_ITEM_IDS, TOWER_RULES } from '#shared/party/tower-rules.ts'
import { materialsOf } from '../../../core/dispose.ts'
import { buildAnvil } from '../models/anvil.ts'
import { buildBananaPeel } from '../models/banana.ts'
import { questionSprite } from '../models/confusion.ts'
import { powSprite, TowerPunchArm } from '../models/glove.ts'
import { buildItemBox } from '../models/item-box.ts'
import { buildTowerItem } from '../models/items.ts'
import { buildPortalGate } from '../models/portal.ts'
import { buildShieldBubble } from '../models/shield.ts'
import { buildSmokeItem } from '../models/smoke-bomb.ts'
import { trampolineModel } from '../models/trampoline.ts'
import { towerWireMaterial } from './aim-aids.ts'
import type { Arena } from './arena.ts'
import { tracer } from './passing.ts'

/**
 * Compiles the shaders of all that may appear, so that the first box or anvil doesn't stall the game. The samples stay,
 * hidden: a shader is freed with its last material.
 */
export function warmUp({ ctx: { core }, scene, camera, fx }: Arena): void {
  const samples = new Group()
    .translateY(-200)
    .add(
      ...TOWER_ITEM_IDS.map(buildTowerItem),
      buildItemBox(),
      buildBananaPeel(),
      trampolineModel(),
      buildPortalGate(true),
      buildSmokeItem(),
      buildShieldBubble(),
      buildAnvil(),
      powSprite(),
      questionSprite(),
      new TowerPunchArm(TOWER_RULES.GLOVE_RANGE).group,
      towerWireMaterial(buildBananaPeel()),
      towerWireMaterial(trampolineModel()),
      tracer(new Vector3(), new Vector3(0, 0, 1)).model,
    )
  samples.visible = false
  // Nothing moves them: they need no place in each frame's walk through the scene.
  samples.updateMatrixWorld = () => {}
  scene.add(samples)
  fx.rings.spawn(samples.position, 0, 0, 0.01)
  try {
    // The shaders depend on it.
    scene.environment = core.env
    core.renderer.compile(scene, camera)
    samples.traverse((part) => {
      for (const value of materialsOf(part).flatMap(Object.values))
        if (value instanceof Texture) core.renderer.initTexture(value)
    })
  } catch {
    // Each is then compiled when it first shows.
  }
}
