/** Names for catalogues, and how common they are. */
export const VARIANTS = {
  red: { name: 'Red fox', share: 0.7 },
  cross: { name: 'Cross fox', share: 0.12 },
  silver: { name: 'Silver fox', share: 0.08 },
  urban: { name: 'Urban fox (dark winter coat)', share: 0.1 },
} as const

export type FoxVariant = keyof typeof VARIANTS

/**
 * Looks at own keys only, so inherited names such as 'toString' are refused; variation() then
 * keeps the drawn coat.
 */
export const isVariant = (name: string | undefined): name is FoxVariant =>
  name !== undefined && Object.hasOwn(VARIANTS, name)
