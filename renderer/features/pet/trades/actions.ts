import { settleNotices } from '#core/alerts/notices.ts'
import { api } from '#core/net/api.ts'
import { isCancelled } from '#core/net/errors.ts'
import { onSignOut } from '#core/session/steps.ts'
import { myId } from '#core/session/store.ts'
import { newest } from '#core/state/newest.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { Pet } from '#shared/pet/records.ts'
import { EMPTY_OFFER, type Trade, tradeAwaitsMe } from '#shared/pet/social.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { TradeOffer } from '#shared/protocol/requests/pets.ts'
import { expectPet, loadPet } from '../state/store.ts'
import { usePetSocial } from '../visits/store.ts'

/** An answer may come after the event that closed its trade, and must not open it again. */
const closed = new Set<string>()
onSignOut(() => closed.clear())

export const setReviewing = (reviewing: string | null): void => usePetSocial.setState({ reviewing })

/** Not every server sends the side on which nothing lies yet. */
const complete = (trade: Trade): Trade => ({
  ...trade,
  give: { ...EMPTY_OFFER, ...trade.give },
  want: { ...EMPTY_OFFER, ...trade.want },
  details: trade.details ?? {},
})

function putTrade(news: Trade): void {
  const trade = complete(news)
  const { trades } = usePetSocial.getState()
  const held = trades.find(({ id }) => id === trade.id)
  if (closed.has(trade.id) || (held?.status === 'countered' && trade.status === 'offered')) return
  if (trade.status !== 'offered' && trade.status !== 'countered') closed.add(trade.id)
  // One that ran out was missed.
  if (trade.status !== 'offered' && trade.status !== 'expired') settleNotices('pet_trade', trade.fromId)
  const others = trades.filter((other) => other !== held)
  usePetSocial.setState({ trades: closed.has(trade.id) ? others : [trade, ...others] })
}

export const loadTrades: () => Promise<void> = newest(async () => {
  const before = usePetSocial.getState().trades
  const trades = await api.get('/pets/trades').catch(() => null)
  if (!trades) return
  if (usePetSocial.getState().trades === before) usePetSocial.setState({ trades: trades.map(complete) })
  else void loadTrades()
})

/** Why the window of a trade closes while the user is looking at it. */
export const TRADE_ENDS = {
  cancelled: 'O convite de troca foi cancelado',
  declined: 'Recusaram a sua resposta de troca',
  expired: 'O tempo dessa troca acabou',
}

/** Whoever has the next move declines, and the other one cancels. */
const isMyDoing = (held: Trade | undefined, status: Trade['status']): boolean =>
  held !== undefined &&
  status !== 'expired' &&
  tradeAwaitsMe(held, myId() ?? '', 0) === (status === 'declined')

export function onPetTrade(trade: Trade): void {
  const { trades, reviewing } = usePetSocial.getState()
  const held = trades.find(({ id }) => id === trade.id)
  putTrade(trade)
  if (trade.status === 'accepted') {
    void loadPet()
    showToast('Troca feita!', 'success')
  } else if (trade.status === 'declined' && trade.fromId === myId()) {
    showToast('Recusaram a sua proposta de troca')
  } else if (trade.status in TRADE_ENDS && reviewing === trade.id && !isMyDoing(held, trade.status)) {
    showToast(TRADE_ENDS[trade.status as keyof typeof TRADE_ENDS])
  }
}

type TradeReply = Trade | { trade: Trade; pet?: Pet }

async function tradeRequest(path: AddressOf<'POST', TradeReply>, body?: object): Promise<Trade | null> {
  const putPet = expectPet()
  try {
    const reply = await api.post(path, body)
    const { trade, pet } = 'trade' in reply ? reply : { trade: reply, pet: undefined }
    if (pet) putPet(pet)
    putTrade(trade)
    return trade
  } catch (error) {
    reportError(error)
    // The trade may be over, or a piece gone: the server knows.
    if (!isCancelled(error)) void Promise.all([loadTrades(), loadPet()])
    return null
  }
}

export const offerTrade = (toId: string, give: TradeOffer): Promise<Trade | null> =>
  tradeRequest('/pets/trades', { toId, give })

export type TradeAnswer = 'counter' | 'accept' | 'decline' | 'cancel'

/** A refusal that fails leaves the trade in the list: the other side could still accept it. */
export const answerTrade = (id: string, answer: TradeAnswer, want?: TradeOffer): Promise<Trade | null> =>
  tradeRequest(`/pets/trades/${id}/${answer}`, want && { want })
