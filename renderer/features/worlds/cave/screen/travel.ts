import { focusFirstOf, hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { setRoom, stopWalking, worldOnScreen } from '#features/pet/world/index.ts'
import type { CaveTravel } from '#shared/world/cave/answers.ts'
import { CAVE_SPAWN } from '#shared/world/arrivals.ts'
import { pause } from '../../screen/entry/start-world.ts'
import { addFloat, showHint } from '../../screen/view/feedback.ts'
import { farmRequest, isRefused } from '../../stores/farm-request.ts'
import { useCaveScene } from './scene.ts'

/** So long the picture turns black before, and stays so afterwards. */
const FADE_MS = { out: 220, in: 260 }

/** Changes floors: down the ladder, or to floor `n` by the cart. */
export async function travel(n?: number): Promise<void> {
  if (useCaveScene.getState().trip) return
  const trip = {}
  const isHere = () => useCaveScene.getState().trip === trip
  useCaveScene.setState({ trip })
  stopWalking()
  await pause(FADE_MS.out)
  if (!isHere()) return
  // From the cart's sign: Space would open it again, instead of digging.
  if (hasKeyboard(worldOnScreen())) focusFirstOf([worldOnScreen()])
  const answer = await (n === undefined
    ? farmRequest<CaveTravel>('/cave/@me/down')
    : farmRequest<CaveTravel>('/cave/@me/floor', { n }))
  // Who has left meanwhile is in no room any more.
  if (!isHere()) return
  if (isRefused(answer)) showHint(answer.err)
  else arrive(answer, n === undefined)
  await pause(FADE_MS.in)
  if (isHere()) useCaveScene.setState({ trip: null })
}

function arrive({ state, room, boss }: CaveTravel, isByLadder: boolean): void {
  if (room) setRoom(room)
  useCaveScene.getState().world?.jump(CAVE_SPAWN)
  if (boss) useCaveScene.setState({ boss })
  else if (isByLadder) addFloat(`Andar ${state.cave.floor}`, CAVE_SPAWN, 'lv', 2)
}
