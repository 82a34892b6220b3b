import type { Channel } from '#shared/protocol/records.ts'
import { useCall } from '../call/store.ts'
import { showToast, useUi } from '../ui/store.ts'
import { useEntities } from './store.ts'

type Listener = (channelIds: readonly string[]) => void
const listeners: Listener[] = []

/** Tells of channels that the user lost: deleted, hidden, or gone with their server. */
export const onChannelsGone = (listener: Listener): void => void listeners.push(listener)

export function tellChannelsGone(channelIds: readonly string[]): void {
  for (const listener of listeners) listener(channelIds)
}

/** Leaves a server or conversation that is gone, and the dialogs of that server. A person's profile may hold a message. */
export function leaveGonePlace(): void {
  const { view, modals, navigate, closeModal } = useUi.getState()
  const { servers, channels } = useEntities.getState()
  for (const modal of modals)
    if (modal.kind !== 'profile' && 'serverId' in modal && modal.serverId && !servers[modal.serverId])
      closeModal(modal.entry)
  const isGone =
    (view.kind === 'server' && !servers[view.serverId]) || (view.kind === 'dm' && !channels[view.channelId])
  if (isGone) navigate({ kind: 'home', tab: 'online' })
}

/** Who is writing, talking or changing settings there would go on without noticing. */
export function leaveGoneChannel({ id, type, name }: Channel): void {
  // A conversation goes only when the user closes it.
  if (type === 'dm') return
  const { view, modals, navigate } = useUi.getState()
  const isSeen = view.kind === 'server' && view.channelId === id
  if (isSeen) navigate({ kind: 'server', serverId: view.serverId, channelId: null })
  const isSetUp = modals.some((modal) => modal.kind === 'channelSettings' && modal.channelId === id)
  if (isSeen || isSetUp || useCall.getState().channelId === id)
    showToast(`O canal ${name} não está mais disponível`)
}
