import { ArtSvg } from '#art/kit/art-svg.tsx'
import { RoomItemArt } from '#art/room/item-art.tsx'
import { LIGHT_STRING } from '#art/room/model.ts'
import { THUMB_VIEWBOX } from '#art/room/thumb.tsx'
import { FURNITURE, type FurnitureDef } from '#shared/pet/furniture/catalog.ts'
import { slotPlace } from '#shared/pet/furniture/slots.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const MARGIN = 10

/** Before a plain wall and floor, with the thumbnail's frame dashed in. */
function Large({ item: { id, slot }, variant }: { item: FurnitureDef; variant: string }) {
  const [x, y, w, h] = THUMB_VIEWBOX[slot].split(' ').map(Number)
  const side = Math.max(w, h) + 2 * MARGIN
  const wide = slotPlace(slot) === 'cover' || id === LIGHT_STRING
  const box = wide ? '0 0 240 150' : `${x + (w - side) / 2} ${y + (h - side) / 2} ${side} ${side}`
  return (
    <ArtSvg viewBox={box} width="100%" height="100%">
      <path d="M-99-99H339V104H-99Z" fill="#8d93b8" />
      <path d="M-99 104H339V249H-99Z" fill="#b9976b" />
      {!wide && (
        <rect
          x={x}
          y={y}
          width={w}
          height={h}
          fill="none"
          stroke="#fff6"
          strokeWidth={0.3}
          strokeDasharray="1"
        />
      )}
      <RoomItemArt slot={slot} item={id} variant={variant} />
    </ArtSvg>
  )
}

/** Labels read "slot kit id variant". */
export default Object.fromEntries(
  FURNITURE.flatMap((item) =>
    item.variants.map(({ id }) => [
      [item.slot, item.kit, item.id, id].filter(Boolean).join(' '),
      () => <Large item={item} variant={id} />,
    ]),
  ),
) satisfies Sheet
