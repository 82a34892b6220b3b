export interface BattleItemDef<Id extends string = BattleItemId> {
  id: Id
  name: string
  price: number
  /** The lowest and highest price on the black market. */
  blackMarket: readonly [number, number]
  desc: string
  /** In percent of the maximum HP. */
  heal?: number
  /** May be given to a fainted pet. */
  revive?: true
  /** In percent of the maximum MP. */
  mp?: number
  cleanse?: true
  shield?: { pct: number; turns: number }
  /** Only of use in a wild encounter, where it makes the escape certain. */
  fleeOnly?: true
}

const ITEMS = [
  {
    id: 'potion_s',
    name: 'Poção de Vida P',
    price: 2,
    blackMarket: [1.4, 1.7],
    desc: 'Recupera 35% do HP.',
    heal: 35,
    revive: true,
  },
  {
    id: 'potion_l',
    name: 'Poção de Vida G',
    price: 5,
    blackMarket: [3.5, 4.2],
    desc: 'Recupera 70% do HP.',
    heal: 70,
    revive: true,
  },
  {
    id: 'elixir',
    name: 'Elixir de Mana',
    price: 3,
    blackMarket: [2.1, 2.6],
    desc: 'Recupera 40% do MP.',
    mp: 40,
  },
  {
    id: 'herb',
    name: 'Erva Cura-Tudo',
    price: 3,
    blackMarket: [2.1, 2.6],
    desc: 'Remove condições negativas.',
    cleanse: true,
  },
  {
    id: 'iron_shield',
    name: 'Escudo de Ferro',
    price: 6,
    blackMarket: [4.2, 5.1],
    desc: 'Absorve 20% do HP máximo por 2 turnos.',
    shield: { pct: 20, turns: 2 },
  },
  {
    id: 'smoke',
    name: 'Bomba de Fumaça',
    price: 1.5,
    blackMarket: [1, 1.2],
    desc: 'Fuga garantida em encontro selvagem.',
    fleeOnly: true,
  },
] as const satisfies readonly BattleItemDef<string>[]

export type BattleItemId = (typeof ITEMS)[number]['id']

export const BATTLE_ITEMS: readonly BattleItemDef[] = ITEMS

export const BATTLE_ITEM_IDS: readonly BattleItemId[] = ITEMS.map(({ id }) => id)

export const findBattleItem = (id: string): BattleItemDef | undefined =>
  BATTLE_ITEMS.find((item) => item.id === id)

export const isRestoringItem = (item: BattleItemDef): boolean => Boolean(item.heal || item.mp)

interface Vitals {
  active?: { phase: string } | null
  fainted: boolean
  hpPct: number
  mpPct: number
}

/** Why an item can't be used from the shop now. */
export function battleItemUseBlock(item: BattleItemDef, profile: Vitals): string | null {
  if (profile.active && profile.active.phase !== 'over')
    return 'Durante uma batalha, use o item pela Mochila da arena'
  if (item.heal && !profile.fainted && profile.hpPct >= 100) return 'A vida já está cheia'
  if (item.mp && profile.mpPct >= 100) return 'A mana já está cheia'
  return null
}
