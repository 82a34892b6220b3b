import { farmItemName, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { DEBRIS_KINDS } from '#shared/world/farm/land/debris.ts'
import { FARM_TOOLS, toolName } from '#shared/world/farm/tools.ts'
import { floatsFrom, hintRefusal, showHint } from '../../screen/view/feedback.ts'
import type { Pace } from '../../screen/hand/hand-pace.ts'
import { farmerLevel, tellNewLevel } from '../../screen/hand/tell-level.ts'
import { playBlockedSound, playBreakSound, playHitSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { TOOL_BAR_SLOTS, useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import type { DebrisTarget } from './farm-aim.ts'

/** Where the tool lies. */
function toolKeyHint(tool: FarmItemId): string {
  const slot = useFarm.getState().s?.bag.findIndex((held) => held?.id === tool) ?? -1
  return slot >= 0 && slot < TOOL_BAR_SLOTS ? `tecla ${slot + 1}` : 'está na bolsa (E)'
}

function neededTool({ piece, tool }: DebrisTarget): string {
  const { name, tool: needed, tier } = DEBRIS_KINDS[piece.kind]
  if (needed === tool) return `${name} pede ${toolName(needed, tier).toLowerCase()}`
  return `${name} pede ${FARM_TOOLS[needed].name.toLowerCase()} (${toolKeyHint(needed)})`
}

export async function hitDebris(target: DebrisTarget, pace: Pace): Promise<void> {
  const { piece, tool, ok } = target
  const { world } = useFarmScene.getState()
  if (!ok) {
    playBlockedSound()
    return showHint(neededTool(target))
  }
  world?.strike(piece.id, false)
  playHitSound(piece.kind)
  const level = farmerLevel()
  const energy = useFarm.getState().s?.energy ?? 0
  const answer = await pace.during(() => farm.h(piece.id, tool))
  if (farm.isRefused(answer)) return hintRefusal(answer.err)
  if (!answer.done) return

  world?.strike(piece.id, true)
  playBreakSound(piece.kind)
  const rise = floatsFrom(piece)
  for (const [item, count] of Object.entries(answer.drops ?? {}))
    rise(`+${count} ${farmItemName(item)}`, 'mat')
  if (answer.xp) rise(`+${answer.xp} XP`, 'xp')
  tellNewLevel(rise, level, answer.state, 0.3)
  if (answer.tired && energy > 0)
    showHint('Cansado: cada golpe demora o dobro e rende metade da XP. A energia volta com o tempo.')
}
