import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'

const KEY = 'talvio.onSale'

export const rememberOnSale = (isAny: boolean): void => writeStoredWord(KEY, isAny ? 'yes' : undefined)

/** Nobody tells what was sold, only that coins came: to know, one needs the listings from before. */
export async function watchSales(): Promise<void> {
  if (readStoredWord(KEY) === null) return
  const [{ loadListings }] = await Promise.all([import('../actions.ts'), import('./sales.ts')])
  await loadListings()
}
