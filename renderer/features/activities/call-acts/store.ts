import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { personIn } from '#core/people/person.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { showToast } from '#core/ui/store.ts'
import { isCallOpen, openCallChannel } from '#features/call/index.ts'
import type { CallActivity, CallActs, CallActsEvent } from '#shared/call-games/activities.ts'
import { createRegistry } from '../registry.ts'
import { ACTIVITIES } from '../rooms/inside.ts'

/** Where somebody is who takes part in it. */
export const ACTIVITY_PLACE: Record<CallActivity, string> = {
  board: 'no Quadro',
  art: 'no Bramblo Art',
  music: 'no Bramblo Music',
  word: 'no Bramblo Letras',
  city: 'na Cidade Dorme',
  party: 'no Bramblo Party',
  karaoke: 'no Bramblo Karaoke',
}
const KINDS = Object.keys(ACTIVITY_PLACE) as CallActivity[]

const OPENED: Record<CallActivity | 'phone', string> = {
  board: 'o Quadro',
  art: 'o Bramblo Art',
  phone: 'o Bramblo Art Fone',
  music: 'o Bramblo Music',
  word: 'o Bramblo Letras',
  city: 'a Cidade Dorme',
  party: 'o Bramblo Party',
  karaoke: 'o Bramblo Karaoke',
}

/** `m`: by channel; only those where something goes on. */
export const useCallActs = createStore<{ m: Record<string, CallActs> }>(() => ({ m: {} }))

const registry = createRegistry<CallActs>({
  get: () => useCallActs.getState().m,
  put: (m) => useCallActs.setState({ m }),
})

let asking: Promise<void> | undefined

/** Those who ask at the same moment, such as each activity when a call begins, share the answer. */
export function loadCallActs(): Promise<void> {
  asking ??= registry.load(async () => (await api.get('/call-acts')).map((acts) => [acts.channelId, acts]))
  queueMicrotask(() => (asking = undefined))
  return asking
}

export function onCallActs({ started, ...acts }: CallActsEvent): void {
  registry.change(acts.channelId, KINDS.some((kind) => acts[kind]?.length) ? acts : undefined)
  const { channelId, serverId, focusWide } = useCall.getState()
  if (!started || acts.channelId !== channelId) return
  const { kind, userId } = started
  // The music announces itself, as one more who joins the call.
  if (kind !== 'music') playCue('launch', 0.16)
  if (userId === myId()) return
  const opened = kind === 'art' && acts.fone ? OPENED.phone : (OPENED[kind] ?? OPENED.art)
  const text = `${personIn(userId, serverId).name} abriu ${opened} na call.`
  // The music has no tile: its panel opens for everybody.
  if (kind === 'music') return showToast(text)
  const run = () => {
    ACTIVITIES.get(kind)?.open()
    openCallChannel()
  }
  // Between two games the last one still fills the call, and hides the tile of the next.
  if (focusWide || !isCallOpen()) showToast(text, 'info', { label: 'Entrar', run })
  else showToast(`${text} Clique no quadrado para entrar.`)
}

/** Listening to music doesn't count: people do it beside everything else. */
export const activitiesOfUser = (acts: CallActs | undefined, userId: string): CallActivity[] =>
  KINDS.filter((kind) => kind !== 'music' && acts?.[kind]?.includes(userId))
