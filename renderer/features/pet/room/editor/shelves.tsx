import type { MouseEvent } from 'react'
import { FurnitureThumb } from '#art/room/thumb.tsx'
import { ItemSlot } from '#core/ui/play/items.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'
import { showToast } from '#core/ui/store.ts'
import { groupCopies } from '#shared/pet/collection.ts'
import { findFurniture, findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { type RoomSlot, slotPlace } from '#shared/pet/furniture/slots.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { OwnedFurniture } from '#shared/pet/records.ts'
import { roomFurnitureCap } from '#shared/pet/room.ts'
import { markSeen, NewItemTag } from '../../widgets/new-mark.tsx'
import { withoutPiece, withPiece } from './layout.ts'
import { workingLayout } from './store.ts'

const EDITOR_SHELVES: { title: string; slots: RoomSlot[] }[] = [
  { title: 'Chão', slots: ['tapete', 'assento', 'mesa', 'canto'] },
  { title: 'Parede', slots: ['parede', 'janela'] },
  { title: 'Teto', slots: ['teto'] },
  { title: 'Pisos', slots: ['piso'] },
  { title: 'Papéis de parede', slots: ['papel'] },
]
const LEAST_SQUARES = 6

interface ShelvesProps {
  furniture: OwnedFurniture[]
  /** The ids of the pieces in the room. */
  inUse: string[]
  onPlaced: (itemId: string) => void
}

export function Shelves({ furniture, ...rest }: ShelvesProps) {
  const here = furniture.filter(({ elsewhere }) => !elsewhere)
  const groups = groupCopies(here)
  return EDITOR_SHELVES.map(({ title, slots }) => {
    const shelved = groups.filter(([, [{ item }]]) =>
      slots.some((slot) => slot === findFurniture(item)?.slot),
    )
    return (
      <section key={title} aria-label={title}>
        <PanelTitle>{title}</PanelTitle>
        <div className="room-shelf">
          {shelved.map(([key, pieces]) => (
            <ShelfSquare key={key} pieces={pieces} {...rest} />
          ))}
          {Array.from({ length: LEAST_SQUARES - shelved.length }, (_, at) => (
            <span key={at} className="room-shelf-gap" />
          ))}
        </div>
      </section>
    )
  })
}

function hintOf(isCover: boolean, used: number, owned: number): string {
  if (!used) return ''
  if (isCover) return ' · em uso: clique para tirar'
  return used === owned
    ? ' · no cômodo: clique para guardar'
    : ' · clique: colocar mais um · botão direito: guardar um'
}

const putAway = ({ id }: OwnedFurniture) => void workingLayout.change((layout) => withoutPiece(layout, id))

/** All the pieces of one item in one colour. */
function ShelfSquare({
  pieces,
  inUse,
  onPlaced,
}: Omit<ShelvesProps, 'furniture'> & { pieces: OwnedFurniture[] }) {
  const [{ item, variant, tint }] = pieces
  const { name, slot, rarity } = findFurniture(item)!
  const isCover = slotPlace(slot) === 'cover'
  const used = pieces.filter(({ id }) => inUse.includes(id))
  const free = pieces.find(({ id }) => !inUse.includes(id))
  const isSeveral = pieces.length > 1
  const fullName = `${name} · ${findFurnitureVariant(item, variant)?.name ?? variant}`

  function toggle(): void {
    markSeen('item', item)
    if (!free || (isCover && used.length > 0)) return putAway(used[0])
    const { placed, size } = workingLayout.current()
    const cap = roomFurnitureCap(size)
    if (!isCover && placed.length >= cap)
      return showToast(`Cabem até ${cap} móveis no cômodo. Guarde algum antes.`)
    void workingLayout.change((layout) => withPiece(layout, free))
    if (!isCover) onPlaced(free.id)
  }

  function putOneAway(event: MouseEvent): void {
    event.preventDefault()
    if (used.length) putAway(used[0])
  }

  return (
    <ItemSlot
      className={classes(rarityClass(rarity), used.length > 0 && 'on', isCover && 'cover')}
      title={`${fullName}${isSeveral ? ` (você tem ${pieces.length})` : ''}${hintOf(isCover, used.length, pieces.length)}`}
      aria-label={fullName}
      aria-pressed={used.length > 0}
      count={isSeveral && `x${pieces.length}`}
      onClick={toggle}
      onContextMenu={putOneAway}
    >
      <FurnitureThumb {...{ slot, item, variant, tint }} size={50} fill={isCover} late />
      <NewItemTag kind="item" id={item} />
      {used.length > 0 && (
        <span className="room-shelf-use">
          {isSeveral ? `${used.length} no cômodo` : isCover ? 'em uso' : 'no cômodo'}
        </span>
      )}
    </ItemSlot>
  )
}
