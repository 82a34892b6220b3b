export const withoutAccents = (text: string): string => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '')

/** Lower case without accents, the form in which words are compared. */
export const accentFold = (text: string): string => withoutAccents(text).toLowerCase()
