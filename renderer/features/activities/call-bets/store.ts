import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { serverOffset } from '#core/net/server-clock.ts'
import { personIn } from '#core/people/person.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { formatNumber, plural } from '#core/text/amounts.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { CallPool } from '#shared/call-games/call-bets.ts'
import { roundCents } from '#shared/numbers.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { createRegistry } from '../registry.ts'

/** `offset`: see `serverOffset`. */
export type HeldPool = CallPool & { offset: number }

interface CallPools {
  /** Bets by id. */
  m: Record<string, HeldPool>
  /** The panel is open. */
  show: boolean
  /** What it shows came by itself. */
  isNews: boolean
  /** It shows the form for a new bet. */
  making: boolean
  /** The id of the bet that it shows. */
  sel: string | null
}

export const NO_POOLS: CallPools = { m: {}, show: false, isNews: false, making: false, sel: null }
export const useCallPools = createStore<CallPools>(() => NO_POOLS)

/** The panel counts the votes for so long before it tells the result. */
export const COUNTING_MS = 1400

export const formatPoolCoins = (amount: number): string => formatNumber(roundCents(amount))

export const poolCoinsText = (amount: number): string => plural(roundCents(amount), 'moeda', 'moedas')

export const entryOf = ({ entries }: CallPool, userId: string | undefined) =>
  entries.find((entry) => entry.userId === userId)

export function openPoolPanel(making = false, id?: string): void {
  useCallPools.setState(({ sel }) => ({ show: true, isNews: false, making, sel: id ?? sel }))
}

/** Opens the panel on a bet that has news. Who is writing a new one keeps the form, and finds the bet behind it. */
function showNews(sel: string): void {
  // Over a game that has the mouse nobody could close it. The button under the call leads to it.
  const isInReach = !document.pointerLockElement
  useCallPools.setState(({ show, making }) => ({ show: show || isInReach, isNews: true, making, sel }))
}

export function closePoolPanel(): void {
  useCallPools.setState({ show: false, making: false })
}

const registry = createRegistry<HeldPool>({
  get: () => useCallPools.getState().m,
  put: (m) => useCallPools.setState({ m }),
})
const hold = (pool: CallPool, held?: HeldPool): HeldPool => ({
  ...pool,
  offset: serverOffset(pool.serverTime, held?.offset),
})

export const loadCallPools = () =>
  registry.load(
    async () => (await api.get('/call-pools')).map((pool) => [pool.id, hold(pool)]),
    // The server lists what still runs; the results of this call stay to be seen.
    ({ status, channelId }) => status === 'done' && channelId === useCall.getState().channelId,
  )

export function onCallPool(pool: CallPool): void {
  const held = useCallPools.getState().m[pool.id]
  // Answers and pushes overtake each other; a settled bet is final.
  if (held && (held.status === 'done' || pool.serverTime < held.serverTime)) return
  registry.change(pool.id, hold(pool, held))
  callPoolCues(held, pool)
}

export async function postPoolAction(
  path: AddressOf<'POST', CallPool>,
  body?: object,
): Promise<CallPool | false> {
  try {
    const pool = await api.post(path, body)
    onCallPool(pool)
    return pool
  } catch (error) {
    reportError(error)
    return false
  }
}

function callPoolCues(before: CallPool | undefined, pool: CallPool): void {
  const userId = myId()
  if (!userId) return
  const { channelId, serverId } = useCall.getState()
  const isHere = pool.channelId === channelId
  const mine = entryOf(pool, userId)
  if (!before) {
    if (pool.status !== 'open' || !isHere) return
    playCue('cue1', 0.18)
    if (pool.creatorId === userId) return openPoolPanel(false, pool.id)
    showNews(pool.id)
    showToast(`${personIn(pool.creatorId, serverId).name} abriu uma aposta: ${pool.title}`)
  } else if (pool.status !== before.status) {
    if (!mine) return
    showNews(pool.id)
    if (pool.status !== 'done') playCue('cue1', 0.14)
    else if (before.status === 'voting') setTimeout(tellResult, COUNTING_MS, pool, mine.payout)
    else tellResult(pool, mine.payout)
  } else if (isHere || mine) {
    const hasMoved =
      pool.entries.length !== before.entries.length ||
      JSON.stringify(pool.votes) !== JSON.stringify(before.votes)
    if (hasMoved) playCue('cue2', 0.12)
  }
}

function tellResult({ outcome, stake, title }: CallPool, payout = 0): void {
  if (outcome === 'win' && payout > stake) {
    playCue('cue3', 0.2)
    showToast(`Você acertou e levou ${poolCoinsText(payout)}! ${title}`, 'success')
  } else if (outcome === 'win' && !payout) {
    playCue('cue4', 0.16)
    showToast(`Não foi dessa vez: ${poolCoinsText(stake)} a menos. ${title}`)
  } else showToast(`Aposta desfeita: ${poolCoinsText(stake)} de volta. ${title}`)
}
