/** Lower case without accents, the form in which words are compared. */
export const accentFold = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
