/*
 * Turns the user's strokes, clicks and keys in the cave into actions, and keeps a ring on the rock
 * that the next blow would meet. The component makes one work function and hands it to `useHand`.
 * Each call reads the stores afresh, asks the pace whether it may go on, and then opens the diary,
 * eats, hints or strikes, by what is held. The blow and the ring both take their aim from
 * `aimInCave`, so they agree on the rock.
 */
import { useRef, useState } from 'react'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import { isDish } from '#shared/world/farm/goods/recipes.ts'
import { caveSwingEnergy } from '#shared/world/cave/rocks.ts'
import { eatBestDish } from '../../farm/panels/food.ts'
import { strikeNothing } from '../../screen/hand/aim-at-piece.ts'
import { createPace } from '../../screen/hand/hand-pace.ts'
import { heldItem, swingTool } from '../../screen/hand/held-item.tsx'
import { useHand } from '../../screen/hand/use-hand.ts'
import { useWorldKey } from '../../screen/hand/use-world-key.ts'
import { showHint } from '../../screen/view/feedback.ts'
import { useEachFrame, useWorldView, type WorldView } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useCaveScene } from '../screen/scene.ts'
import { lightTorch } from '../screen/torch.ts'
import { aimInCave, hitRock } from './hit-rock.ts'

const EATING_MS = 1200
const HINT_EVERY_MS = 1500

/** What one stroke, click or press of the user's hand does in the cave. */
function caveHand(view: WorldView): () => Promise<void> {
  const pace = createPace()

  return async () => {
    const { s, ui, sel } = useFarm.getState()
    if (!s || ui || useCaveScene.getState().trip) return
    if (!pace.isReady(s.energy < caveSwingEnergy(s.tools.picareta))) return
    const id = heldItem(s, sel)?.id
    if (id === 'diario') return farm.open('diary')
    if (isDish(id)) {
      pace.used(EATING_MS)
      await eatBestDish(id)
      return
    }
    // Taken before `used()`, so that it tells the pause before this stroke.
    const idleMs = pace.since()
    pace.used()
    if (id !== 'picareta') {
      // Strokes in quick succession, say 400 ms apart, don't repeat the hint, as each one marks
      // the pace as used again.
      if (idleMs <= HINT_EVERY_MS) return
      return showHint(
        id
          ? `${farmItemName(id)} não quebra pedra: pegue a picareta.`
          : 'Pegue a picareta na barra de baixo (teclas 1 a 5).',
      )
    }
    swingTool()
    const aim = aimInCave(view)
    if (aim) return hitRock(aim, pace)
    strikeNothing(idleMs)
  }
}

/** The user's hand in the cave: its keys, and the ring around what it would strike. */
export function CaveHand() {
  const view = useWorldView()
  const isLive = useCaveScene(({ isLive }) => isLive)
  // The initializer runs once, so that all renders share one pace; a new `caveHand` each time
  // would forget the last stroke.
  const [work] = useState(() => caveHand(view))
  useHand({ isLive, openBag: () => farm.open('bag'), work: () => void work() })
  useWorldKey('KeyT', () => void (isLive && lightTorch()))

  const ringed = useRef('')
  useEachFrame(() => {
    const aim = aimInCave(view)
    // The floor is part of the text, so that an equal rock id on another floor still counts as a
    // change.
    const ring = aim ? `${useFarm.getState().cv.floor} ${aim.rock.id} ${aim.ok}` : ''
    if (ring === ringed.current) return
    ringed.current = ring
    useCaveScene.getState().world?.focus(aim?.rock.id ?? null, aim?.ok ?? false)
  })
  return null
}
