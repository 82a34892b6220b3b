import { frameTime, wallTime } from '#core/graphics/frames.ts'
import { localMoment, serverOffset } from '#core/net/server-clock.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { activityClient } from '#features/activities/index.ts'
import type { PartyConfig, PauseChoice } from '#shared/party/requests.ts'
import type { PartyView } from '#shared/party/views.ts'

interface Party {
  v: PartyView | null
  /** The server's clock minus this computer's, as far as it is known. */
  off: number
  /** When the phase or the game last changed, on this computer's clock. */
  at: number
  /** When the last view came. */
  rx: number
}

export const useParty = createStore<Party>(() => ({ v: null, off: 0, at: 0, rx: 0 }))

const LATE_VIEW_SHARE = 0.05

/** The rules on the server, and those that the host has changed since: quick presses build on one another. */
let told: PartyConfig | undefined
let wanted: PartyConfig | null = null

function store(view: PartyView | null, previous: PartyView | null): void {
  told = view?.config
  if (!view) {
    // The next party is another one, perhaps somebody else's.
    wanted = null
    return useParty.setState({ v: null, at: 0 })
  }
  const now = wallTime()
  const { off, at } = useParty.getState()
  useParty.setState({
    v: wanted ? { ...view, config: wanted } : view,
    off: serverOffset(view.serverTime, previous?.serverTime === undefined ? undefined : off, LATE_VIEW_SHARE),
    at: previous?.phase === view.phase && previous.idx === view.idx ? at : now,
    rx: now,
  })
  if (previous?.phase === 'lobby' && view.phase === 'intro') playCue('cue1', 0.12)
}

const fxListeners = new Set<(fx: never) => void>()

/** The effects of the game being played, whose form is that game's. Returns the function that stops. */
export function onPartyFx<Fx>(listener: (fx: Fx) => void): () => void {
  fxListeners.add(listener)
  return () => void fxListeners.delete(listener)
}

export const partyClient = activityClient<PartyView, { t: string; fx: never }>('party', store, {
  onEvent(event) {
    if (event.t === 'fx') for (const listener of [...fxListeners]) listener(event.fx)
    // Whatever else a server calls it brings the party's view, or none when it is over.
    else partyClient.apply(null)
  },
})

export const { apply: applyPartyView, onEvent: onParty, load: loadParty, close: closeParty } = partyClient
export const openParty = () => partyClient.open()
export const joinParty = () => partyClient.send('POST', '/join')
export const leaveParty = () => partyClient.send('POST', '/leave')
export const startParty = partyClient.start
export const againParty = () => partyClient.send('POST', '/again')
export const readyParty = () => partyClient.send('POST', '/ready')
export const pauseParty = (k: PauseChoice) => partyClient.send('POST', '/pause', { k })

function showRules(rules: PartyConfig | null): void {
  wanted = rules
  const config = rules ?? told
  if (config) useParty.setState(({ v }) => ({ v: v && { ...v, config } }))
}
export async function configParty(config: PartyConfig): Promise<void> {
  showRules(config)
  await partyClient.configure(config)
  if (wanted === config) showRules(null)
}

/** The party's present. It stands still in a pause, so times that must wait with the game are kept on it. */
export function partyNow(): number {
  const { v, off } = useParty.getState()
  return v?.pause ? v.pause.at : frameTime() + off - (v?.lag ?? 0)
}

/** When a party time falls on this computer's clock. In a pause, what lies ahead stays that far ahead. */
export function partyToLocal(time: number): number {
  const { v, off } = useParty.getState()
  return v?.pause ? time - v.pause.at + wallTime() : localMoment(time + (v?.lag ?? 0), off)
}
