import { myId } from '#core/session/store.ts'
import { isRecord, readStoredRecord, writeStored } from '#core/state/stored.ts'

/** By the id of whose they are: accounts may share a computer. */
const KEY = 'talvio.onSale'

export interface OnSale {
  id: string
  name: string
  price: number
}
const isOnSale = (value: unknown): value is OnSale =>
  isRecord(value) && typeof value.name === 'string' && Number.isFinite(value.price)

/**
 * The user's own listings, as last heard of. Nobody tells what was sold, so a sale while the program was closed would
 * stay unknown without those from before.
 */
export function onSale(): OnSale[] {
  const mine = readStoredRecord(KEY)[`${myId()}`]
  return Array.isArray(mine) ? mine.filter(isOnSale) : []
}

export const rememberOnSale = (mine: OnSale[]): void =>
  writeStored(KEY, { ...readStoredRecord(KEY), [`${myId()}`]: mine.length > 0 ? mine : undefined })

export async function watchSales(): Promise<void> {
  if (!onSale().length) return
  const [{ loadListings }] = await Promise.all([import('../actions.ts'), import('./sales.ts')])
  await loadListings()
}
