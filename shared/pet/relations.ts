/** `min` is a tier's lowest score. */
export const RELATION_TIERS = [
  { id: 'odio', name: 'Ódio', min: -100 },
  { id: 'implicancia', name: 'Implicância', min: -59 },
  { id: 'amigos', name: 'Amigos', min: -19 },
  { id: 'bramblin', name: 'Bramblo', min: 60 },
] as const

export type RelationTier = (typeof RELATION_TIERS)[number]
export type RelationTierId = RelationTier['id']

/** What the server says of two pets: a tier, or that they are a couple. */
export type RelationLevel = RelationTierId | 'namorando'

export const relationTier = (score: number): RelationTier =>
  RELATION_TIERS.findLast(({ min }) => score >= min) ?? RELATION_TIERS[0]

export const RELATION_ACTIONS = ['carinho', 'ofender'] as const
export type RelationAction = (typeof RELATION_ACTIONS)[number]
