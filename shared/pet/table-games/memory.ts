import { pickOne, shuffled } from '../../random.ts'
import type { TableGameDifficulty } from './games.ts'
import { otherSide, type Owner, type Side, whoOwnsMore, type Winner } from './records.ts'

/** The machine recalls a card with `base` × `decay` for each move since, and none after `cap` pairs in a row. */
const LEVELS = {
  1: { pairs: 6, base: 0.35, decay: 0.65, cap: 1 },
  2: { pairs: 8, base: 0.55, decay: 0.78, cap: 1 },
  3: { pairs: 10, base: 0.72, decay: 0.86, cap: 2 },
}

export interface MemoryState {
  /** Each card's symbol. */
  deck: number[]
  owners: Owner[]
  faceUp: number[]
  turn: Side
  moves: number
  /** The move at which each card still on the table was last seen, in the order of their first showing. */
  seen: ReadonlyMap<number, number>
  /** The machine's pairs in a row. */
  streak: number
}

export function newMemory(difficulty: TableGameDifficulty, random: () => number): MemoryState {
  const { pairs } = LEVELS[difficulty]
  const deck = shuffled(
    random,
    Array.from({ length: 2 * pairs }, (_, card) => card % pairs),
  )
  return { deck, owners: deck.map(() => 0), faceUp: [], turn: 1, moves: 0, seen: new Map(), streak: 0 }
}

export const memoryResult = ({ owners }: MemoryState): Winner =>
  owners.includes(0) ? 0 : whoOwnsMore(owners)

export const showsPair = ({ deck, faceUp }: MemoryState): boolean =>
  faceUp.length === 2 && deck[faceUp[0]] === deck[faceUp[1]]

/** A card that can't be turned changes nothing. */
export const flipCard = (state: MemoryState, card: number): MemoryState =>
  state.faceUp.length === 2 || state.faceUp.includes(card) || state.owners[card]
    ? state
    : { ...state, faceUp: [...state.faceUp, card] }

/** The two open cards are taken, or turned back. */
export function settleCards(state: MemoryState): MemoryState {
  const { faceUp, turn } = state
  const isPair = showsPair(state)
  const moves = state.moves + 1
  const seen = new Map(state.seen)
  for (const card of faceUp) {
    if (isPair) seen.delete(card)
    else seen.set(card, moves)
  }
  return {
    deck: state.deck,
    owners: state.owners.map((owner, card) => (isPair && faceUp.includes(card) ? turn : owner)),
    faceUp: [],
    turn: isPair ? turn : otherSide(turn),
    moves,
    seen,
    streak: isPair && turn === 2 ? state.streak + 1 : 0,
  }
}

/** The two cards that the machine turns. */
export function memoryMove(
  { deck, owners, moves, seen, streak }: MemoryState,
  difficulty: TableGameDifficulty,
  random: () => number,
): [number, number] {
  const { base, decay, cap } = LEVELS[difficulty]
  const recalled = [...seen]
    .filter(([, seenAt]) => streak < cap && random() < base * decay ** (moves - seenAt))
    .map(([card]) => card)
  const partnerOf = (card: number) => recalled.find((other) => other !== card && deck[other] === deck[card])
  const guess = (but?: number) => {
    const free = [...deck.keys()].filter((card) => !owners[card] && card !== but)
    const unseen = free.filter((card) => !seen.has(card))
    return pickOne(random, unseen.length ? unseen : free)
  }
  const first = recalled.find((card) => partnerOf(card) !== undefined) ?? guess()
  return [first, partnerOf(first) ?? guess(first)]
}
