/*
 * Runs a trade from the first offer to its end: one person offers, the other counters with what
 * they want, and the first accepts. Open trades lie in one map, which beginStep fills and close
 * empties, and both tell the people concerned. A step replaces the stored trade by a new object
 * instead of changing it, and the expiry timers depend on that. Offers are inspected when made and
 * again before anything changes hands, because the pieces stay with their owners in the meantime.
 */
import { isEarnedAccessory, isEarnedItem } from '#shared/pet/collection.ts'
import { offerSize, type Trade, TRADE_SLOTS, tradeAwaitsMe, tradePartner } from '#shared/pet/social.ts'
import { counterTradeSchema, offerTradeSchema, type TradeOffer } from '#shared/protocol/requests/pets.ts'
import { findAccessory } from '#shared/pet/accessories.ts'
import { type App, areaState } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { notify } from '../../people/notifications.ts'
import { petHooks } from '../hooks.ts'
import { TRADE_STEP_MS } from '../numbers.ts'
import { activePet } from '../pet.ts'
import { givePiece, takePiece } from '../pieces.ts'
import type { StoredPet } from '../records.ts'
import { petView } from '../views.ts'
import { neighbourPet, tell } from './neighbours.ts'

const openTrades = areaState(() => new Map<string, Trade>())

const tradesOf = (app: App, userId: string) =>
  [...openTrades(app).values()].filter(({ fromId, toId }) => userId === fromId || userId === toId)

/** Whether a piece of furniture or an accessory lies in an open trade of its owner's. */
export const isInTrade = (app: App, userId: string, id: string): boolean =>
  tradesOf(app, userId).some(({ fromId, give, want }) => {
    // The proposer's side is give and the other's is want. Until there is a counter want is empty,
    // so nothing of the second person's counts as being in the trade.
    const offered = fromId === userId ? give : want
    return offered.items.includes(id) || offered.accessories.includes(id)
  })

/** Refuses an offer that can't go from one pet to the other, and tells what its furniture is. */
function inspect(offer: TradeOffer, giver: StoredPet, receiver: StoredPet): Trade['details'] {
  const size = offerSize(offer)
  if (!size || size > TRADE_SLOTS) throw new Failure(400, `Escolha de 1 a ${TRADE_SLOTS} itens`)
  const pieces = giver.furniture.filter(({ id }) => offer.items.includes(id))
  // Fewer pieces than ids means that one is gone. An id listed twice fails as well: ['a', 'a']
  // finds one piece for two ids.
  if (pieces.length < offer.items.length || offer.accessories.some((id) => !giver.inventory.includes(id)))
    throw new Failure(409, `Uma das peças não está mais com ${giver.name}. Façam uma nova troca.`)
  if (pieces.some(({ item }) => isEarnedItem(item)) || offer.accessories.some(isEarnedAccessory))
    throw new Failure(409, 'Peças conquistadas não entram em trocas')
  // A pet holds an accessory once, so one that the receiver already owns can't be taken in.
  const twice = offer.accessories.find((id) => receiver.inventory.includes(id))
  if (twice)
    throw new Failure(409, `${receiver.name} já tem "${findAccessory(twice)?.name}". Escolha outra peça.`)
  // Only furniture gets details; an accessory's id is enough to look it up.
  return Object.fromEntries(pieces.map(({ id, item, variant }) => [id, { item, variant }]))
}

/**
 * Nothing is checked here, so callers must inspect both directions before the first piece moves.
 */
function handOver(app: App, { items, accessories }: TradeOffer, giver: StoredPet, receiver: StoredPet): void {
  for (const id of items) givePiece(app, receiver, takePiece(app, giver, 'item', id))
  for (const id of accessories) givePiece(app, receiver, takePiece(app, giver, 'accessory', id))
}

/** Tells both sides, but `not`. */
function announce(app: App, trade: Trade, not?: string): Trade {
  for (const userId of [trade.fromId, trade.toId])
    if (userId !== not) tell(app, userId, tradePartner(trade, userId), 'PET_TRADE', trade)
  return trade
}

function close(app: App, trade: Trade, status: Trade['status'], not?: string): Trade {
  // The trade leaves the map before anyone is told, so whoever reacts finds it closed, and its
  // expiry timer no longer matches anything.
  openTrades(app).delete(trade.id)
  return announce(app, { ...trade, status }, not)
}

function beginStep(app: App, step: Omit<Trade, 'expiresAt'>): Trade {
  const trade = { ...step, expiresAt: new Date(app.clock.now() + TRADE_STEP_MS).toISOString() }
  openTrades(app).set(trade.id, trade)
  app.clock.after(TRADE_STEP_MS, () => {
    // Compares the object and not just the id. After a counter the same id leads to a newer
    // object, so the timer of the offer does nothing and the counter gets its full time.
    if (openTrades(app).get(trade.id) === trade) close(app, trade, 'expired')
  })
  return announce(app, trade)
}

export function trades(app: App): void {
  const { routes } = app

  /** With a `status`, only whoever has the next move at that step may answer. */
  function answer(
    name: string,
    status: Trade['status'] | null,
    work: (trade: Trade, userId: string, body: unknown) => unknown,
  ) {
    routes.post(`/pets/trades/:trade/${name}`, ({ me, params, body }) => {
      const trade = tradesOf(app, me.id).find(({ id }) => id === params.trade)
      if (!trade) throw new Failure(409, 'Essa troca já foi encerrada')
      // With null this check is skipped, so either person can decline or cancel at any step.
      if (status && (trade.status !== status || !tradeAwaitsMe(trade, me.id, app.clock.now())))
        throw new Failure(409, 'Não é a sua vez nessa troca')
      return work(trade, me.id, body)
    })
  }

  // Most recently opened first. A counter keeps its trade's place, because setting an existing key
  // in a Map doesn't move it. The list is a fresh array, so reversing it leaves the map alone.
  routes.get('/pets/trades', ({ me }) => tradesOf(app, me.id).reverse())

  routes.post('/pets/trades', ({ me, body }) => {
    const { toId, give } = check(offerTradeSchema, body)
    const details = inspect(give, activePet(app, me.id), neighbourPet(app, me.id, toId))
    // Only the same direction counts: a trade that the other person opened with me has me as its
    // toId and doesn't stand in the way.
    if (tradesOf(app, me.id).some((trade) => trade.toId === toId))
      throw new Failure(409, 'Você já tem um convite aberto com essa pessoa. Espere a resposta ou cancele-o.')
    notify(app, toId, 'pet_trade', { userId: me.id })
    const want = { items: [], accessories: [] }
    return beginStep(app, { id: newId(), status: 'offered', fromId: me.id, toId, give, want, details })
  })

  answer('counter', 'offered', (trade, userId, body) => {
    const { want } = check(counterTradeSchema, body)
    const details = inspect(want, activePet(app, userId), neighbourPet(app, userId, trade.fromId))
    // The details of both sides are merged, so that the furniture in give stays described next to
    // that in want.
    return beginStep(app, { ...trade, status: 'countered', want, details: { ...trade.details, ...details } })
  })

  answer('accept', 'countered', (trade, userId) => {
    // Only the proposer gets here, since a countered trade awaits them. Both pets are fetched
    // anew, as either may have changed since the counter.
    const proposer = activePet(app, userId)
    const receiver = neighbourPet(app, userId, trade.toId)
    // Both sides first, so that a refusal moves nothing.
    inspect(trade.give, proposer, receiver)
    inspect(trade.want, receiver, proposer)
    // Both inspections have passed on the unmoved pieces. Handing over one side before checking
    // the other could leave a trade half done.
    handOver(app, trade.give, proposer, receiver)
    handOver(app, trade.want, receiver, proposer)
    // The view is made after the swap, so the answer shows the proposer's new belongings.
    return { trade: close(app, trade, 'accepted'), pet: petView(app, proposer) }
  })

  // Whoever declines has the result in the response and gets no event, while a cancelled trade is
  // announced to both.
  answer('decline', null, (trade, userId) => close(app, trade, 'declined', userId))
  answer('cancel', null, (trade) => close(app, trade, 'cancelled'))

  // A pet that starts over loses its belongings, so its trades are closed. The loop runs over a
  // copy, which lets close delete from the map.
  petHooks(app).onReset.push(({ userId }) =>
    tradesOf(app, userId).forEach((trade) => close(app, trade, 'cancelled')),
  )
}
