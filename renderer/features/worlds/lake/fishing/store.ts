import { isReadable } from '#core/entities/readable.ts'
import { api } from '#core/net/api.ts'
import { errorText, isCancelled } from '#core/net/errors.ts'
import { onSignOut } from '#core/session/steps.ts'
import { newest } from '#core/state/newest.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { plural } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { expectBalance } from '#features/pet/index.ts'
import type { AddressOf, Below } from '#shared/protocol/requests.ts'
import type {
  CastRequest,
  DiscardFishRequest,
  EquipRodRequest,
  FinishCastRequest,
  FishingBuyRequest,
  SellFishRequest,
} from '#shared/protocol/requests/fishing.ts'
import {
  completeFishing,
  type FishingCast,
  type FishingState,
  type FishSale,
  type MeltedCast,
} from '#shared/world/lake/fishing.ts'
import { type BaitId, isBait, type RodId } from '#shared/world/lake/tackle.ts'
import { reportCatch } from './catch-report.ts'

interface Fishing {
  /** Null until it has come. */
  state: FishingState | null
  /** The chosen one, of which none may be left. */
  bait: BaitId
  /** A purchase or a sale is under way: meanwhile no other one is sent. */
  busy: boolean
}

const BAIT_KEY = 'kiv.fish.bait'

function storedBait(): BaitId {
  const word = readStoredWord(BAIT_KEY) ?? ''
  return isBait(word) ? word : 'minhoca'
}

export const useFishing = createStore<Fishing>(() => ({ state: null, bait: storedBait(), busy: false }))
onSignOut(() => useFishing.setState({ state: null, busy: false }))

/** Answers overtake each other; this tells whether another state was put in between. */
let puts = 0

/** The event brings what the answer has brought already. Equal states stay one, and nothing is drawn anew. */
export function putFishing(news: FishingState): void {
  if (!isReadable(news, ({ rods }) => Array.isArray(rods))) return
  puts++
  const fresh = completeFishing(news)
  const { state } = useFishing.getState()
  if (JSON.stringify(state) !== JSON.stringify(fresh)) useFishing.setState({ state: fresh })
}

/** Never fails: the store then keeps what it had. */
export const load = newest(async () => {
  const before = puts
  const state = await api.get('/fishing/@me').catch(() => null)
  if (state && before === puts) putFishing(state)
})

/** Requests are numbered, so that an answer which a later one has overtaken is known. */
let sent = 0
let shown = 0

/** A failure gives null and is a toast, unless nobody waits for the answer. */
async function take<Answer extends { state: FishingState }>(
  ask: () => Promise<Answer>,
  isQuiet = false,
): Promise<Answer | null> {
  const number = ++sent
  try {
    const answer = await ask()
    if (number < shown) void load()
    else {
      shown = number
      putFishing(answer.state)
    }
    return answer
  } catch (error) {
    if (isCancelled(error) || isQuiet) return null
    // Only the answer may have been lost; or it was refused for what has changed elsewhere.
    void load()
    showToast(errorText(error), 'error')
    return null
  }
}

type FishingPath<Answer> = Below<'/fishing/@me', AddressOf<'POST', Answer>>

const post = <Answer extends { state: FishingState }>(path: FishingPath<Answer>, body: object) =>
  take(() => api.post(`/fishing/@me/${path}` as AddressOf<'POST', Answer>, body))

async function trade<Answer extends { state: FishingState; coins: number }>(
  path: FishingPath<Answer>,
  body: object,
): Promise<Answer | null> {
  if (useFishing.getState().busy) return null
  useFishing.setState({ busy: true })
  const putBalance = expectBalance()
  try {
    const answer = await post<Answer>(path, body)
    if (answer) putBalance(answer)
    return answer
  } finally {
    useFishing.setState({ busy: false })
  }
}

async function buy(body: FishingBuyRequest, thanks: string): Promise<boolean> {
  const answer = await trade('buy', body)
  if (answer) showToast(thanks, 'success')
  return answer !== null
}

export const buyRod = (rod: RodId) => buy({ item: 'rod', rod }, 'Vara nova na mão!')
export const buyBait = (bait: BaitId, qty: number) =>
  buy({ item: 'bait', bait, qty }, `${plural(qty, 'isca', 'iscas')} na bolsa.`)
export const buyBucket = () => buy({ item: 'bucket' }, 'Balde comprado: agora dá para guardar até 6 peixes.')

/** Without ids, the whole bucket. */
export const sell = (fishIds?: string[]) => trade<FishSale>('sell', { fishIds } satisfies SellFishRequest)

export const discard = async (fishId: string): Promise<boolean> =>
  (await post('discard', { fishId } satisfies DiscardFishRequest)) !== null

export const equip = async (rod: RodId): Promise<boolean> =>
  (await post('equip', { rod } satisfies EquipRodRequest)) !== null

export function setBait(bait: BaitId): void {
  useFishing.setState({ bait })
  writeStoredWord(BAIT_KEY, bait)
}

/** Null also where the lava melted the line. */
export async function cast(power: number, aim = 0): Promise<FishingCast | null> {
  const { bait } = useFishing.getState()
  const answer = await post<FishingCast | MeltedCast>('cast', { bait, power, aim } satisfies CastRequest)
  if (!answer || !('snapped' in answer)) return answer
  if (answer.rodBroke) showToast('A linha derreteu e a vara não aguentou: quebrou!', 'error')
  else showToast('A linha derreteu! A vara perdeu 30% da durabilidade e a isca ficou com você.', 'info')
  return null
}

type CastResult = FinishCastRequest['result']

export function finish(castId: string, result: CastResult, quality = 0, isQuiet = false) {
  const body: FinishCastRequest = { castId, result, quality }
  const { state } = useFishing.getState()
  return take(
    () => (result === 'caught' ? reportCatch(body, state) : api.post('/fishing/@me/finish', body)),
    isQuiet,
  )
}
