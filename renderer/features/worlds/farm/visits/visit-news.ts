import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { onReady } from '#core/session/steps.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { isPlaying } from '#core/ui/play/playing.ts'
import { openModal, showToast, useUi } from '#core/ui/store.ts'
import { setScene } from '#features/pet/index.ts'
import { enterArea, setRoom, useWorld } from '#features/pet/world/index.ts'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import type { FarmVisitEvent } from '#shared/world/farm/visits.ts'
import { playNoticeSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

/** Whose answer the user waits for. */
export const useAskedHost = createStore<{ userId?: string }>(() => ({}))
export const forgetAskedHost = (): void => useAskedHost.setState({ userId: undefined })

const isVisiting = () => useFarm.getState().vis !== null

// Who loses the connection is no longer on the host's farm, and their pet is back in its own room.
onReady(() => {
  if (!isVisiting()) return
  showToast(`A conexão caiu: a visita à fazenda de ${useFarm.getState().visName} terminou`)
  // Or the next world would begin with the host's bag, and tell it once more.
  void farm.endVisit()
})

export async function onVisitNews(event: FarmVisitEvent): Promise<void> {
  switch (event.kind) {
    case 'ask':
      return playNoticeSound()
    case 'came':
      playNoticeSound()
      return showToast(`${event.name} chegou para visitar a sua fazenda`)
    case 'gift': {
      playNoticeSound()
      const { name, n, item } = event
      return showToast(`${name} deixou de presente no seu baú: ${n}× ${farmItemName(item)}`, 'success')
    }
    case 'no':
      forgetAskedHost()
      return showToast(`${event.name} não pôde receber agora`)
    case 'end':
      showToast(event.text)
      // Who has left meanwhile stays where they are.
      if (!isVisiting()) return
      void farm.endVisit()
      // At once, or the user's own farm would be built for nothing.
      return setScene('room')
    case 'perm':
      return showToast(
        event.perm === 'help'
          ? 'O dono deixou você ajudar! Clique nas plantas prontas e na terra seca.'
          : 'Agora você só pode olhar',
      )
    case 'state':
      if (isVisiting()) farm.put(event.state)
      return
    // Accepted. There are other names for it, too.
    default: {
      if (isAtHand()) return enterFarm(event)
      forgetAskedHost()
      const visit = { label: 'Visitar', run: () => void enterFarm(event) }
      return showToast(`${event.name} abriu a porteira para você`, 'success', visit)
    }
  }
}

/** Whether the user still waits where one asks for a visit. The answer may take a minute. */
const isAtHand = () =>
  useUi.getState().modals.at(-1)?.kind === 'pet' &&
  ['fazenda', 'vila'].includes(useWorld.getState().room?.area ?? '') &&
  !isPlaying()

/** News may come twice, and the host's gate lets a guest in once. */
let isEntering = false

async function enterFarm({ ownerId, name }: { ownerId: string; name: string }): Promise<void> {
  if (isEntering) return
  isEntering = true
  try {
    // While the farm's code loads, the screen that the pet comes from would take it out of the host's room.
    await import('../area.ts')
    const { state, room } = await api.post('/farm/visit/enter')
    void farm.startVisit(ownerId, name, state)
    setRoom(room)
    setScene('fazenda')
    // The world is only seen in the pet's panel. One that is open stays, and shows the pet.
    openModal({ kind: 'pet' })
  } catch (error) {
    reportError(error)
    if (isAnswerLost(error)) await stayHere()
  } finally {
    isEntering = false
    forgetAskedHost()
  }
}

/** The server may have taken the pet to the host all the same, and only its answer was lost. */
async function stayHere(): Promise<void> {
  const { room } = useWorld.getState()
  await api.post('/world/leave').catch(() => {})
  if (room) await enterArea(room.area, true)
}
