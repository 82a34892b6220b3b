/** With how often each is drawn. */
export const VARIANTS = {
  grey: { name: 'Grey wolf', latin: 'Canis lupus', weight: 0.6 },
  black: { name: 'Black wolf', latin: 'Canis lupus (melanistic)', weight: 0.2 },
  pale: { name: 'Pale wolf', latin: 'Canis lupus (arctic type)', weight: 0.15 },
  tawny: { name: 'Tawny wolf', latin: 'Canis lupus (Eurasian type)', weight: 0.05 },
}

export type WolfVariant = keyof typeof VARIANTS

/**
 * Asks for own keys only. With `in`, a name such as 'toString' would be found on Object.prototype
 * and pass as a variant, though the table has no entry for it.
 */
const isVariant = (name: string): name is WolfVariant => Object.hasOwn(VARIANTS, name)

/** Whatever isn't known looks grey. */
export const variantOf = (name: string): WolfVariant => (isVariant(name) ? name : 'grey')
