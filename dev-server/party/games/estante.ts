import { round1 } from '#shared/numbers.ts'
import { PARTY_RULES, shelfHitPoints } from '#shared/party/rules.ts'
import { type Arrangement, EMPTY_PLACE, type RoomProp } from '#shared/party/views/room-props.ts'
import { SHELF_PHASE_MS, type ShelfPhase, type ShelfView } from '#shared/party/views/shelf.ts'
import { shuffled } from '#shared/random.ts'
import { drawProps, upTo } from './room-props.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from './rules.ts'

const { SHELF_SLOTS, SHELF_POS, SHELF_FLOOR, SHELF_GRACE_MS, SHELF_HIT_MIN } = PARTY_RULES
const NICHES = upTo(SHELF_SLOTS)
const FLOOR = upTo(SHELF_POS).slice(SHELF_SLOTS)

interface Shelf {
  phase: ShelfPhase
  pieces: RoomProp[]
  /** By piece, its niche. */
  key: number[]
  start: Arrangement
  sortAt?: number
  orders: Record<string, Arrangement>
  /** By who is done, what a hit was worth at that moment. */
  worth: Record<string, number>
  res: NonNullable<ShelfView['res']>
  totals: Record<string, number>
}

const arrangementOf = (placeByPiece: number[]): Arrangement =>
  upTo(SHELF_POS).map((place) => placeByPiece.indexOf(place))

function messUp(key: number[], { random, round }: Match): Arrangement {
  const fallen = SHELF_FLOOR[Math.min(round, SHELF_FLOOR.length) - 1]
  for (let tries = 1; ; tries++) {
    const places = shuffled(random, [
      ...shuffled(random, NICHES).slice(fallen),
      ...shuffled(random, FLOOR).slice(0, fallen),
    ])
    if (places.every((place, piece) => place !== key[piece])) return arrangementOf(places)
    // A test's chance may be a constant.
    if (tries === 100) return arrangementOf(key.map((niche) => (niche < fallen ? FLOOR[niche] : niche - 1)))
  }
}

function enter(shelf: Shelf, match: Match, phase: ShelfPhase): void {
  shelf.phase = phase
  match.lasts(SHELF_PHASE_MS[phase])
  if (phase === 'sort') shelf.sortAt = match.now
}

function reveal(shelf: Shelf, match: Match): void {
  for (const id of match.players) {
    const hits = shelf.key.filter((niche, piece) => shelf.orders[id][niche] === piece).length
    const pts = round1(hits * (shelf.worth[id] ?? SHELF_HIT_MIN))
    shelf.res[id] = { hits, pts }
    shelf.totals[id] = round1(shelf.totals[id] + pts)
  }
  enter(shelf, match, 'reveal')
}

function finish({ res }: Shelf, match: Match): void {
  const counts = byPlayer(match.players, (id) => res[id].pts)
  const groups = groupsBy(match.players, (id) => counts[id])
  match.finish({ groups, counts, winners: groups[0].filter((id) => counts[id] > 0) })
}

export const estante: GameRules<Shelf> = {
  tickMs: 200,

  begin(match, before) {
    const key = shuffled(match.random, NICHES)
    const start = messUp(key, match)
    match.lasts(SHELF_PHASE_MS.prep)
    return {
      phase: 'prep',
      pieces: drawProps(match.random, SHELF_SLOTS),
      key,
      start,
      orders: byPlayer(match.players, () => start),
      worth: {},
      res: {},
      totals: before?.totals ?? byPlayer(match.players, () => 0),
    }
  },

  tick(shelf, match) {
    const { phase, worth } = shelf
    if (phase === 'sort') {
      if (match.isPast(SHELF_GRACE_MS) || match.players.every((id) => id in worth)) reveal(shelf, match)
    } else if (match.isPast()) {
      if (phase === 'reveal') finish(shelf, match)
      else enter(shelf, match, ({ prep: 'show', show: 'mess', mess: 'sort' } as const)[phase])
    }
  },

  moves: {
    shelf(shelf, match, userId, { a: order, done }) {
      if (shelf.phase !== 'sort') refuse()
      if (userId in shelf.worth) return
      const pieces = order.filter((piece) => piece !== EMPTY_PLACE)
      if (pieces.length !== SHELF_SLOTS || new Set(pieces).size !== SHELF_SLOTS)
        refuse('Cada objeto precisa estar em um lugar só')
      shelf.orders[userId] = order
      if (done) shelf.worth[userId] = shelfHitPoints(match.now - shelf.sortAt!)
    },
  },

  view({ phase, pieces, key, start, sortAt, orders, worth, res, totals }, { round }, readerId) {
    const shelf: ShelfView = { phase, round, sortAt, totals, done: Object.keys(worth) }
    if (phase === 'show') shelf.items = NICHES.map((niche) => pieces[key.indexOf(niche)])
    else if (phase !== 'prep') Object.assign(shelf, { pieces, start })
    if (phase === 'reveal') Object.assign(shelf, { key, res, mine: orders[readerId] })
    return { shelf }
  },

  drop(shelf, _match, userId) {
    delete shelf.worth[userId]
  },

  guest(shelf, match, guest) {
    const needsMs = match.between(6000, 14_000)
    const known = shuffled(match.random, NICHES).slice(0, Math.floor(match.between(3, 8)))
    return () => {
      if (shelf.phase !== 'sort' || guest.id in shelf.worth) return
      const waitedFor = match.hasPeople(match.players) ? needsMs : 0
      if (match.now < shelf.sortAt! + waitedFor) return
      const places = shelf.key.map((niche) => (known.includes(niche) ? niche : FLOOR[niche]))
      guest.play('shelf', { a: arrangementOf(places), done: true })
    }
  },
}
