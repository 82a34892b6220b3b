import { PARTY_RULES } from '#shared/party/rules.ts'
import { CRIME_FULL_POINTS, type CrimePhase, type CrimeView } from '#shared/party/views/crime.ts'
import {
  type Arrangement,
  bothEmpty,
  EMPTY_PLACE,
  exchanged,
  type RoomProp,
} from '#shared/party/views/room-props.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import { drawProps, upTo } from './room-props.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from './rules.ts'

const { CRIME_SLOTS, CRIME_SWAPS, CRIME_MOVES, CRIME_GRACE_MS } = PARTY_RULES
const PLACES = upTo(CRIME_SLOTS)
const PHASE_MS: Record<CrimePhase, number> = {
  prep: PARTY_RULES.CRIME_PREP_MS,
  look: PARTY_RULES.CRIME_LOOK_MS,
  hide: PARTY_RULES.CRIME_HIDE_MS,
  guess: PARTY_RULES.CRIME_GUESS_MS,
  reveal: PARTY_RULES.CRIME_REVEAL_MS,
}
/** Lets the last exchange land before the phase ends early. */
const SETTLE_MS = 800
/** A detective who has more than half of the points beats the villain. */
const VILLAIN_MERIT = CRIME_FULL_POINTS / 2 + 0.5
const GUEST_PACE_MS = 2000

type Pair = [number, number]

interface Crime {
  phase: CrimePhase
  villain: string
  items: RoomProp[]
  original: Arrangement
  swaps: Pair[]
  /** By detective. */
  moves: Record<string, Pair[]>
  /** Of the phase's beginning or its last exchange. */
  changedAt: number
  totals: Record<string, number>
}

const applied = (board: Arrangement, pairs: Pair[]) =>
  pairs.reduce((now, pair) => exchanged(now, ...pair), board)
const boardOf = ({ original, swaps, moves }: Crime, userId: string) =>
  applied(original, [...swaps, ...(moves[userId] ?? [])])

function restoredBy(crime: Crime, userId: string): number[] {
  const board = boardOf(crime, userId)
  return crime.swaps.flat().filter((place) => board[place] === crime.original[place])
}

function pointsOf(crime: Crime, userId: string): number {
  const restored = restoredBy(crime, userId)
  const touched = crime.moves[userId].flat()
  const found = crime.swaps.filter((pair) => pair.some((place) => touched.includes(place)))
  return found.length + found.filter((pair) => pair.every((place) => restored.includes(place))).length
}

const resultsOf = (crime: Crime) => byPlayer(Object.keys(crime.moves), (id) => pointsOf(crime, id))

/** Two of these places, of which the first holds something. */
function anyPair(random: () => number, board: Arrangement, places: number[]): Pair {
  const filled = pickOne(
    random,
    places.filter((place) => board[place] !== EMPTY_PLACE),
  )
  return [
    filled,
    pickOne(
      random,
      places.filter((place) => place !== filled),
    ),
  ]
}

const villainsPair = ({ original, swaps }: Crime, { random }: Match) =>
  anyPair(
    random,
    original,
    PLACES.filter((place) => !swaps.flat().includes(place)),
  )

/** A guest goes first, so that a newcomer sees the game as a detective. Among people it would always be the host. */
function nextVillain({ players, isGuest, random }: Match, last?: string): string {
  return last
    ? players[(players.indexOf(last) + 1) % players.length]
    : (players.findLast(isGuest) ?? pickOne(random, players))
}

function enter(crime: Crime, match: Match, phase: CrimePhase): void {
  crime.phase = phase
  crime.changedAt = match.now
  match.lasts(PHASE_MS[phase])
}

function isPhaseOver({ phase, villain, swaps, moves, changedAt }: Crime, match: Match): boolean {
  if (phase !== 'hide' && phase !== 'guess') return match.isPast()
  const allUsed =
    phase === 'hide'
      ? swaps.length === CRIME_SWAPS || !match.players.includes(villain)
      : Object.values(moves).every((made) => made.length === CRIME_MOVES)
  return match.isPast(CRIME_GRACE_MS) || (allUsed && match.now >= changedAt + SETTLE_MS)
}

function exchange(crime: Crime, match: Match, userId: string, made: Pair[], pair: Pair): void {
  if (pair[0] === pair[1]) refuse('Escolha dois lugares diferentes')
  if (bothEmpty(boardOf(crime, userId), ...pair)) refuse('Os dois lugares estão vazios')
  made.push(pair)
  crime.changedAt = match.now
}

export const crime: GameRules<Crime> = {
  tickMs: 200,

  begin(match, before) {
    const villain = nextVillain(match, before?.villain)
    const items = drawProps(match.random)
    match.lasts(PHASE_MS.prep)
    return {
      phase: 'prep',
      villain,
      items,
      original: shuffled(match.random, PLACES).map((piece) => (piece < items.length ? piece : EMPTY_PLACE)),
      swaps: [],
      moves: byPlayer(
        match.players.filter((id) => id !== villain),
        () => [],
      ),
      changedAt: match.now,
      totals: before?.totals ?? byPlayer(match.players, () => 0),
    }
  },

  tick(state, match) {
    if (!isPhaseOver(state, match)) return
    const { phase, swaps, totals, villain } = state
    const counts = resultsOf(state)
    if (phase === 'reveal')
      return match.finish({
        counts,
        groups: groupsBy(match.players, (id) => (id === villain ? VILLAIN_MERIT : counts[id])),
      })
    if (phase === 'hide') while (swaps.length < CRIME_SWAPS) swaps.push(villainsPair(state, match))
    if (phase === 'guess') for (const id in counts) totals[id] += counts[id]
    enter(state, match, ({ prep: 'look', look: 'hide', hide: 'guess', guess: 'reveal' } as const)[phase])
  },

  moves: {
    'crime/swap'(state, match, userId, { a, b }) {
      if (state.phase !== 'hide' || userId !== state.villain) refuse()
      if (state.swaps.length === CRIME_SWAPS) refuse('Suas trocas acabaram')
      if (state.swaps.flat().some((place) => place === a || place === b)) refuse('Essa já foi trocada')
      exchange(state, match, userId, state.swaps, [a, b])
    },
    'crime/move'(state, match, userId, { a, b }) {
      const made = state.moves[userId]
      if (state.phase !== 'guess' || !made) refuse()
      if (made.length === CRIME_MOVES) refuse('Suas trocas acabaram')
      exchange(state, match, userId, made, [a, b])
      return { ok: true }
    },
  },

  view(state, { round, rounds }, readerId) {
    const { phase, villain, items, original, swaps, moves, totals } = state
    const detectives = Object.keys(moves)
    const detects = readerId in moves
    const revealed = phase === 'reveal'
    const sees = phase === 'hide' ? readerId === villain : phase !== 'prep'
    const view: CrimeView = {
      ...{ phase, round, rounds, villain, items, totals },
      board: revealed ? original : sees ? boardOf(state, readerId) : undefined,
      swaps: revealed || readerId === villain ? swaps : [],
      moves: byPlayer(detectives, (id) => moves[id].length),
      ok: detects ? restoredBy(state, readerId) : [],
      oks: byPlayer(detectives, (id) => restoredBy(state, id).length),
      mine: revealed && detects ? boardOf(state, readerId) : undefined,
      res: revealed ? resultsOf(state) : {},
    }
    return { crime: view }
  },

  drop(state, _match, userId) {
    delete state.moves[userId]
  },

  guest(state, match, guest) {
    let nextAt: number | undefined
    return () => {
      const hides = guest.id === state.villain
      const made = hides ? state.swaps : state.moves[guest.id]
      if (state.phase !== (hides ? 'hide' : 'guess') || made.length === (hides ? CRIME_SWAPS : CRIME_MOVES))
        return
      nextAt ??= match.now + GUEST_PACE_MS
      if (match.now < nextAt) return
      nextAt += GUEST_PACE_MS
      const restored = restoredBy(state, guest.id)
      const noticed = match.random() < 0.5 && state.swaps.find((pair) => !restored.includes(pair[0]))
      const [a, b] = hides
        ? villainsPair(state, match)
        : noticed || anyPair(match.random, boardOf(state, guest.id), PLACES)
      guest.play(hides ? 'crime/swap' : 'crime/move', { a, b })
    }
  },
}
