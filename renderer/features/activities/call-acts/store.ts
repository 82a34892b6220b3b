import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { createRegistry } from '../registry.ts'

/** Where somebody is who takes part in it. */
export const ACTIVITY_PLACE = {
  board: 'no Quadro',
  art: 'no KivCart',
  music: 'no KivCall Music',
  word: 'no KivCletras',
  city: 'na Cidade Dorme',
  party: 'no KivCall Party',
  karaoke: 'no Kiv Karaoke',
}
export type CallActivity = keyof typeof ACTIVITY_PLACE
const KINDS = Object.keys(ACTIVITY_PLACE) as CallActivity[]

/** The activities of a voice channel's call, each with the ids of those who take part. */
export type CallActs = { channelId: string } & Partial<Record<CallActivity, string[]>>

/** `m`: by channel; only those where something goes on. */
export const useCallActs = createStore<{ m: Record<string, CallActs> }>(() => ({ m: {} }))

const registry = createRegistry<CallActs>({
  get: () => useCallActs.getState().m,
  put: (m) => useCallActs.setState({ m }),
})

export const loadCallActs = () =>
  registry.load(async () => (await api.get<CallActs[]>('/call-acts')).map((acts) => [acts.channelId, acts]))

export function onCallActs(acts: CallActs): void {
  registry.change(acts.channelId, KINDS.some((kind) => acts[kind]?.length) ? acts : undefined)
}

/** Listening to music doesn't count: people do it beside everything else. */
export const activitiesOfUser = (acts: CallActs | undefined, userId: string): CallActivity[] =>
  KINDS.filter((kind) => kind !== 'music' && acts?.[kind]?.includes(userId))
