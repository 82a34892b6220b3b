// House players answer what a person does to their pets. They never begin, but return each kind of favour once, so
// that one window also sees what it is like to be visited, asked to trade and challenged.
import { findAccessory } from '#shared/pet/accessories.ts'
import { isEarnedItem, piecesIn } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { RARITIES, type Rarity } from '#shared/pet/rarities.ts'
import { type Trade, tradeAwaitsMe, type Visit } from '#shared/pet/social.ts'
import { machineMove } from '#shared/pet/table-games/boards.ts'
import type { TradeOffer } from '#shared/protocol/requests/pets.ts'
import type { App } from '../../core/app.ts'
import { playAs } from '../../house/players.ts'
import { COMPANY } from '../numbers.ts'
import { findActivePet } from '../pet.ts'
import { companyEars, type Ears, isPlayed } from './neighbours.ts'
import { commonRoom } from './visits.ts'

const DUEL_DIFFICULTY = 2

/**
 * A missing entry, or one without a rarity, ranks as 'comum', so an unknown item still gives a
 * usable number.
 */
const rank = (entry?: { rarity?: Rarity }) => RARITIES.indexOf(entry?.rarity ?? 'comum')

/**
 * The spread into Math.max needs at least one item, as an empty give would come out as -Infinity;
 * the trade routes refuse empty offers before a trade reaches this point. Each furniture id in
 * give must also have its entry in details.
 */
const bestRankIn = ({ give, details }: Trade) =>
  Math.max(
    ...give.items.map((id) => rank(findFurniture(details[id]!.item))),
    ...give.accessories.map((id) => rank(findAccessory(id))),
  )

/** Their piece of the nearest rarity, a spare one if they can. */
function pieceOfRank(app: App, userId: string, wanted: number): TradeOffer {
  const { furniture = [], storeys = [] } = findActivePet(app, userId) ?? {}
  const inUse = storeys.flatMap(piecesIn)
  // Distance in rarity counts double, so being in use only breaks ties. An exact match that stands
  // in a room costs 1, while a spare piece one rank away costs 2, so the exact match wins.
  const reluctance = ({ id, item }: { id: string; item: string }) =>
    2 * Math.abs(rank(findFurniture(item)) - wanted) + Number(inUse.includes(id))
  // filter makes a new array, so the sort leaves the pet's stored furniture in its own order.
  const pieces = furniture
    .filter(({ item }) => !isEarnedItem(item))
    .sort((a, b) => reluctance(a) - reluctance(b))
  // Without a tradable piece the offer is empty, and the trade routes refuse it for its size.
  return { items: pieces.slice(0, 1).map(({ id }) => id), accessories: [] }
}

export function company(app: App): void {
  const returned = new Set<string>()
  const post = (me: string, path: string, body?: object) => playAs(app, me, 'POST', `/pets/${path}`, body)
  // Whether the person is still played is asked when the delay is over, not when it starts, since
  // somebody may have signed in as them in between.
  const after = (ms: number, me: string, work: () => unknown) =>
    app.clock.after(ms, () => isPlayed(app, me) && work())

  // The key has a direction and is noted at once. A favour is therefore spent even if the other
  // person turns out to be offline when its delay ends.
  function returnFavour(kind: string, me: string, other: string, work: () => unknown): void {
    const favour = `${kind} ${me} ${other}`
    if (!returned.has(favour)) after(COMPANY.favourMs, me, () => app.gateway.online(other) && work())
    returned.add(favour)
  }

  function answerTrade(trade: Trade, me: string): unknown {
    const want = pieceOfRank(app, me, bestRankIn(trade))
    // An offered trade is countered with a piece about as rare as the best one given; at a later
    // step it is accepted. If that post yields nothing, the trade is declined instead of left
    // waiting.
    const step = trade.status === 'offered' ? 'counter' : 'accept'
    return post(me, `trades/${trade.id}/${step}`, { want }) ?? post(me, `trades/${trade.id}/decline`)
  }

  Object.assign(companyEars(app), {
    PET_SOCIAL({ action }, me, other) {
      if (action !== 'carinho') return
      after(COMPANY.answerMs, me, () =>
        post(me, `rooms/${commonRoom(app, me, other)}/social`, { action, targetId: other }),
      )
    },
    PET_RELATION({ relation }, me, other) {
      // Accepting clears loveRequestedBy, so the event that follows an answer does not set off
      // another one.
      if (relation.loveRequestedBy === other)
        after(COMPANY.answerMs, me, () => post(me, `relations/${other}/love/accept`))
    },
    PET_VISIT_END({ hostId }, me, other) {
      // Both sides hear of the end, but only the host owes a visit in return.
      if (hostId !== me) return
      returnFavour('visit', me, other, () => {
        const visit = post(me, 'visits', { hostId: other }) as Visit | undefined
        if (visit) after(COMPANY.stayMs, me, () => post(me, `visits/${visit.id}/end`))
      })
    },
    PET_TRADE(trade, me, other) {
      // The same event also arrives for steps that await the other side, and those need no answer.
      if (tradeAwaitsMe(trade, me, app.clock.now())) after(COMPANY.answerMs, me, () => answerTrade(trade, me))
      if (trade.status === 'accepted')
        returnFavour('trade', me, other, () =>
          post(me, 'trades', { toId: other, give: pieceOfRank(app, me, 0) }),
        )
    },
    PET_PVP(event, me, other) {
      if (event.kind === 'invite')
        after(COMPANY.answerMs, me, () => post(me, `pvp/invite/${event.invite.id}/accept`))
      if (event.kind !== 'match') return
      const { id, game, status, state, players } = event.match
      if (status !== 'playing')
        returnFavour('duel', me, other, () => post(me, 'pvp/invite', { targetId: other, game }))
      else if (players[state.turn - 1] === me)
        after(COMPANY.moveMs, me, () =>
          post(me, `pvp/${id}/move`, { move: machineMove(game, state, DUEL_DIFFICULTY, app.random) }),
        )
    },
  } satisfies Ears)
}
