/** Names for catalogues. */
export const VARIANTS = {
  shepherd: { name: 'Shepherd dog', latin: 'Canis familiaris (shepherd type)' },
  retriever: { name: 'Retriever', latin: 'Canis familiaris (Labrador type)' },
  terrier: { name: 'Terrier', latin: 'Canis familiaris (terrier type)' },
}

/**
 * Derived from the keys above, so adding a variant there makes the compiler ask for its entry in
 * each table keyed by this type.
 */
export type DogVariant = keyof typeof VARIANTS

/**
 * Looks at own keys alone, so an inherited name such as "toString" is refused rather than taken
 * for a variant.
 */
const isVariant = (name: string | undefined): name is DogVariant =>
  name !== undefined && Object.hasOwn(VARIANTS, name)

/** Whatever isn't known is a shepherd. */
export const variantOf = (name: string | undefined): DogVariant => (isVariant(name) ? name : 'shepherd')

export type DogColour =
  | 'blackTan'
  | 'sable'
  | 'black'
  | 'yellow'
  | 'chocolate'
  | 'tricolour'
  | 'tan'
  | 'white'

/**
 * Within a variant the weights add up to 1 and can be read as shares: 0.68, 0.27 and 0.05 for the
 * shepherd.
 */
export const COLOUR_WEIGHTS: Readonly<Record<DogVariant, readonly (readonly [DogColour, number])[]>> = {
  shepherd: [
    ['blackTan', 0.68],
    ['sable', 0.27],
    ['black', 0.05],
  ],
  retriever: [
    ['yellow', 0.45],
    ['black', 0.4],
    ['chocolate', 0.15],
  ],
  terrier: [
    ['tricolour', 0.45],
    ['tan', 0.4],
    ['white', 0.15],
  ],
}
