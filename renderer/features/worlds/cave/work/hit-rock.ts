/*
 * Finds the rock ahead of the user and carries out a blow on it. `aimInCave` reads the stores and
 * the view and gives a rock with whether the pickaxe can break it; `hitRock` takes that result. A
 * rock that is too hard ends in a sound and a hint, without a request. Otherwise the blow is shown
 * at once, and the server's answer decides about a battle, fainting and the broken rock with its
 * gains.
 */
import { expectView } from '#features/pet/index.ts'
import type { CaveHit } from '#shared/world/cave/answers.ts'
import { CAVE_ROCKS, caveFloorRocks, type CaveRock } from '#shared/world/cave/rocks.ts'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import { toolName } from '#shared/world/farm/tools.ts'
import { aimAtPiece } from '../../screen/hand/aim-at-piece.ts'
import type { Pace } from '../../screen/hand/hand-pace.ts'
import { heldItem } from '../../screen/hand/held-item.tsx'
import { farmerLevel, tellNewLevel } from '../../screen/hand/tell-level.ts'
import { floatsFrom, hintRefusal, showHint } from '../../screen/view/feedback.ts'
import type { WorldView } from '../../screen/view/world-view.ts'
import { playBlockedSound, playBreakSound, playHitSound } from '../../sounds/farm-sounds.ts'
import { faint } from '../../stores/faint.ts'
import { farmRequest, isRefused } from '../../stores/farm-request.ts'
import { useFarm } from '../../stores/farm.ts'
import { useCaveScene } from '../screen/scene.ts'

export interface CaveAim {
  rock: CaveRock
  /** The pickaxe can break it. */
  ok: boolean
}

/** The rock that a blow would meet right now. */
export function aimInCave({ me, heading }: WorldView): CaveAim | null {
  const { s, cv, ui, sel } = useFarm.getState()
  if (!s || !me || ui || cv.floor < 1 || heldItem(s, sel)?.id !== 'picareta') return null
  const rock = aimAtPiece(caveFloorRocks(cv.floor, cv.day).rocks, cv.broken, me, heading)
  // A rock that is too hard is returned too, with `ok` false, so that it can be ringed and
  // explained. A pickaxe of level 2 is enough for tiers up to 2.
  return rock ? { rock, ok: s.tools.picareta >= CAVE_ROCKS[rock.kind].tier } : null
}

/** Any rock sounds like a small one of the farm. */
const SOUND = 'pedraP'

export async function hitRock({ rock, ok }: CaveAim, pace: Pace): Promise<void> {
  const { name, tier } = CAVE_ROCKS[rock.kind]
  const { world } = useCaveScene.getState()
  if (!ok) {
    playBlockedSound()
    return showHint(`${name} pede ${toolName('picareta', tier).toLowerCase()}`)
  }
  world?.strike(rock.id, false)
  playHitSound(SOUND)
  // Read before the request, so that `tellNewLevel` gets the level from before the blow along with
  // the state that came of it.
  const level = farmerLevel()
  const showBattle = expectView()
  const answer = await pace.during(() => farmRequest<CaveHit>('/cave/@me/hit', { id: rock.id }))
  if (isRefused(answer)) return hintRefusal(answer.err)
  if (answer.battle) {
    showBattle(answer.battle)
    showHint('Um bicho da caverna atacou!')
  }
  if (answer.fainted) faint()
  // A blow that leaves the rock standing ends here, but only after a battle or a faint has had its
  // turn.
  if (!answer.done) return

  world?.strike(rock.id, true)
  playBreakSound(SOUND)
  const rise = floatsFrom(rock)
  for (const [item, count] of Object.entries(answer.drops ?? {}))
    rise(`+${count} ${farmItemName(item)}`, 'mat')
  if (answer.xp) rise(`+${answer.xp} XP`, 'xp')
  if (answer.ladder) rise('Achou a escada!', 'lv')
  tellNewLevel(rise, level, answer.state, 0.3)
}
