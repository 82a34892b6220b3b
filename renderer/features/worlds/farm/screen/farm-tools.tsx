/*
 * Chooses the toolbar: the owner gets the plain one, a guest with the `help` permission gets one
 * that works from `gs` and has a button for leaving gifts, and other guests get none.
 */
import { isCoarsePointer, useWorld } from '#features/pet/world/index.ts'
import { FarmToolbar } from '../../hud/tool-bar.tsx'
import { useFarm } from '../../stores/farm.ts'
import { toggleGifts } from '../work/farm-hand.tsx'

const GIFTS = { title: 'Sua bolsa: deixar presente no baú (E)', open: toggleGifts }

/** What the user works with; guests who may help bring their own. */
export function FarmTools() {
  const isVisiting = useFarm(({ vis }) => vis !== null)
  const mine = useFarm(({ gs }) => gs)
  const canHelp = useWorld(({ room }) => room?.host?.perm === 'help')
  const touch = isCoarsePointer()
  if (!isVisiting) return <FarmToolbar touch={touch} />
  return canHelp && <FarmToolbar state={mine} onBag={GIFTS} touch={touch} />
}
