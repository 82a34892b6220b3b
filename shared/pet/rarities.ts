import { withoutAccents } from '#shared/accents.ts'

/** Of furniture and accessories, rarest last. Skills and fish have scales of their own. */
export const RARITIES = ['comum', 'raro', 'épico', 'lendário'] as const

export type Rarity = (typeof RARITIES)[number]

export const RARITY_LABEL: Record<Rarity, string> = {
  comum: 'Comum',
  raro: 'Raro',
  épico: 'Épico',
  lendário: 'Lendário',
}

/** A piece without one is a common piece. */
export const rarityClass = (rarity = 'comum'): string => `r-${withoutAccents(rarity)}`

/** Of these rarities each piece exists once in the whole world, unless its entry says otherwise. */
export const isUniqueRarity = (rarity: Rarity): boolean => rarity === 'épico' || rarity === 'lendário'
