import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { myId } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { activityClient, focusActivity, localDeadline } from '#features/activities/index.ts'
import type { CityPhase, CityView } from '#shared/call-games/city-view.ts'
import { cityPhaseCues } from './sounds/phase-cues.ts'

/** Nobody may miss these, wherever they were looking. */
const KEY_PHASES: CityPhase[] = ['roles', 'night', 'vote']

interface CityState {
  /** The server's view. */
  v: CityView | null
  /** The phase's deadline on this computer's clock. */
  d: number | null
  /** When the phase or the day last changed here. */
  at: number
}

const OUTSIDE: CityState = { v: null, d: null, at: 0 }
export const useCity = createStore<CityState>(() => OUTSIDE)

let cueTimers: ReturnType<typeof setTimeout>[] = []
const loadCues = () => import('./sounds/cues.ts').catch(() => null)

const client = activityClient<CityView>('city', storeView)
export const { apply: applyCityView, load: loadCity, onEvent: onCity } = client

export function cityGagText(view: CityView | null): string | null {
  if (!view?.gagged) return null
  if (view.phase === 'night') return 'A cidade está dormindo: ninguém fala à noite.'
  if (view.phase === 'vote') return 'A votação é em silêncio.'
  return 'Você morreu: fantasma não fala até o fim da partida.'
}

function storeView(view: CityView | null, previous: CityView | null): void {
  const gag = cityGagText(view)
  if (useCall.getState().gag !== gag) useCall.setState({ gag })
  if (!view !== !previous) useCall.setState({ mayGag: Boolean(view) })
  const isNewPhase = view?.phase !== previous?.phase
  if (isNewPhase) {
    cueTimers.forEach(clearTimeout)
    cueTimers = []
  }
  if (!view) return useCity.setState(OUTSIDE)

  const at = isNewPhase || view.day !== previous?.day ? wallTime() : useCity.getState().at
  useCity.setState({ v: view, d: localDeadline(view), at })
  if (!previous) return
  if (isNewPhase && KEY_PHASES.includes(view.phase) && useCall.getState().focusKey !== 'city')
    focusActivity('city')
  for (const [cue, delayMs] of cityPhaseCues(previous, view, myId()))
    cueTimers.push(setTimeout(async () => (await loadCues())?.CITY_CUES[cue](), delayMs))
}

export const openCity = () => client.open()
/** During a game it is a flight from the city. */
export const closeCity = () => client.close()
export const { configure: configCity, start: startCity } = client
export const joinCity = () => client.send('POST', '/join')
/** The user stays to watch. */
export const leaveCity = () => client.send('POST', '/leave')
export const againCity = () => client.send('POST', '/again')
export const cityNight = (target: string) => client.send('POST', '/night', { target })
export const cityVote = (target: string) => client.send('POST', '/vote', { target })
export const citySkip = () => client.send('POST', '/skip')
