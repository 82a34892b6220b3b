export interface BlackjackCard {
  /** The rank: "A", "2" to "10", "J", "Q" or "K". */
  r: string
  /** Spades, hearts, diamonds or clubs. */
  s: 'S' | 'H' | 'D' | 'C'
}

type Ranked = Pick<BlackjackCard, 'r'>

export function cardValue({ r }: Ranked): number {
  if (r === 'A') return 11
  return r === 'J' || r === 'Q' || r === 'K' ? 10 : Number(r)
}

/** A soft total still counts an ace as 11. */
export function handTotal(cards: readonly Ranked[]): { total: number; soft: boolean } {
  let total = cards.reduce((sum, card) => sum + cardValue(card), 0)
  let aces = cards.filter((card) => card.r === 'A').length
  for (; total > 21 && aces > 0; aces--) total -= 10
  return { total, soft: aces > 0 }
}

export const TABLE_REACTIONS = ['😂', '😡', '👏', '💩'] as const

/** The dealers of the three tables, each drawn as a pet. */
export const BLACKJACK_DEALERS = [
  {
    name: 'Coringa',
    appearance: {
      species: 'raposa',
      body: '#ea580c',
      accent: '#1f2937',
      light: '#fed7aa',
      eyes: 'brilho',
      mark: 'losango',
      pattern: 'barriga',
    },
    accessory: 'gravata',
    accessories: ['cartola', 'gravata'],
  },
  {
    name: 'Duquesa',
    appearance: {
      species: 'coruja',
      body: '#6d28d9',
      accent: '#facc15',
      light: '#ddd6fe',
      eyes: 'feliz',
      mark: 'estrela',
      pattern: 'barriga',
    },
    accessory: 'gravata',
    accessories: ['monoculo', 'gravata'],
  },
  {
    name: 'Sr. Ficha',
    appearance: {
      species: 'slime',
      body: '#15803d',
      accent: '#fde68a',
      light: '#bbf7d0',
      eyes: 'redondo',
      mark: 'coracao',
      pattern: 'liso',
    },
    accessory: 'gravata',
    accessories: ['bigode', 'gravata'],
  },
] as const
