import { StallProductIcon } from '#features/pet/fair/games/products/product-icon.tsx'
import { JUNK_ITEMS, STALL_PRODUCTS } from '#features/pet/fair/games/products/products.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const ids = [
  ...Object.values(STALL_PRODUCTS).flatMap((products) => products.map(([id]) => id)),
  ...JUNK_ITEMS,
  'nobody knows it',
]

export default Object.fromEntries(
  ids.map((id) => [id, () => <StallProductIcon id={id} size={150} />]),
) satisfies Sheet
