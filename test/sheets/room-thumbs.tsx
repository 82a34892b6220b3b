import { FurnitureThumb } from '#art/room/thumb.tsx'
import { FURNITURE } from '#shared/pet/furniture/catalog.ts'
import type { Sheet } from '../graphics/sheet.tsx'

/** Labels read "slot kit id". */
export default Object.fromEntries(
  FURNITURE.map(({ id, slot, kit, variants }) => [
    [slot, kit, id].filter(Boolean).join(' '),
    () => <FurnitureThumb slot={slot} item={id} variant={variants[0].id} />,
  ]),
) satisfies Sheet
