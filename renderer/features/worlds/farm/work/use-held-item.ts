import { cropOfSeed } from '#shared/world/farm/goods/crops.ts'
import { farmItemName, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { isDish } from '#shared/world/farm/goods/recipes.ts'
import { isFertiliser, isSprinkler } from '#shared/world/farm/goods/supplies.ts'
import { nearPond } from '#shared/world/farm/land/map.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { isFarmTool, toolEnergy } from '#shared/world/farm/tools.ts'
import { addFloat, showHint } from '../../screen/view/feedback.ts'
import { strikeNothing } from '../../screen/hand/aim-at-piece.ts'
import { createPace, type Pace } from '../../screen/hand/hand-pace.ts'
import { heldItem, swingTool } from '../../screen/hand/held-item.tsx'
import type { WorldView } from '../../screen/view/world-view.ts'
import { playSwooshSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { eatBestDish } from '../panels/food.ts'
import { useFarmScene } from '../screen/scene.ts'
import { aimOnFarm, isHitTool } from './farm-aim.ts'
import { hitDebris } from './hit-debris.ts'
import { workField } from './work-field.ts'

/** Works on tiles. */
const isForField = (id: FarmItemId): boolean =>
  id === 'enxada' || id === 'regador' || cropOfSeed(id) !== null || isFertiliser(id) || isSprinkler(id)

const isTired = ({ energy, tools }: FarmState, id?: FarmItemId): boolean =>
  isFarmTool(id) && energy < toolEnergy(id, tools[id])

const EATING_MS = 1200
const HINT_EVERY_MS = { field: 1200, other: 1500 }

function whereToUse(id: FarmItemId): string {
  if (useFarmScene.getState().place) return 'Aqui dentro não tem terra: a horta fica lá fora.'
  const hasField = useFarm.getState().l.builds.some(({ k }) => k === 'horta' || k === 'estufa')
  if (!hasField) return 'Você ainda não tem horta: fale com o Sr. Coruja, na frente da casa.'
  return id === 'regador'
    ? 'Aponte o mouse para a terra arada (ou chegue na beira do lago para encher).'
    : 'Aponte o mouse para a terra amarelada da horta.'
}

async function refillCan(me: WorldView['me'], pace: Pace): Promise<void> {
  if (!(await pace.during(farm.refill)) || !me) return
  playSwooshSound()
  addFloat('Regador cheio', me, 'xp', 2.4)
}

/** What one stroke, click or press of the user's hand does on the farm. */
export function farmHand(view: WorldView): () => Promise<void> {
  const pace = createPace()

  return async () => {
    const { s, ui, vis, sel } = useFarm.getState()
    const id = vis ? undefined : heldItem(s, sel)?.id
    if (!s || ui || !pace.isReady(isTired(s, id))) return
    const { field, debris } = aimOnFarm(view)
    const atPond = id === 'regador' && !!view.me && nearPond(view.me)
    const idleMs = pace.since()

    // Who fills the can at the pond may have the mouse over the field, or a garden before them.
    const isForCan = atPond && (field?.far || (field?.kind === 'water' && s.water <= 0))
    if (field && !isForCan) {
      pace.used()
      return workField(field, pace, id)
    }
    if (!id) return
    if (id === 'diario') return farm.open('diary')
    if (isDish(id)) {
      pace.used(EATING_MS)
      await eatBestDish(id)
      return
    }
    pace.used()
    if (atPond) return refillCan(view.me, pace)
    if (isForField(id)) {
      if (idleMs > HINT_EVERY_MS.field) showHint(whereToUse(id))
    } else if (!isHitTool(id)) {
      if (idleMs > HINT_EVERY_MS.other)
        showHint(`${farmItemName(id)} na mão: guarde no baú ou venda. Para trabalhar, pegue uma ferramenta.`)
    } else {
      swingTool()
      if (debris) return hitDebris(debris, pace)
      strikeNothing(idleMs)
    }
  }
}
