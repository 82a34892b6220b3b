import { Fragment, type MouseEvent, type PointerEvent, useCallback, useEffect, useState } from 'react'
import { RoomScene } from '#art/room/scene.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { useUi } from '#core/ui/store.ts'
import { TINTABLE_ITEMS } from '#shared/pet/furniture/tint.ts'
import { clampMailbox } from '#shared/pet/mailbox.ts'
import type { PetHome } from '#shared/pet/records.ts'
import { type PlacedItem, roomSize } from '#shared/pet/room.ts'
import { followPointer } from '../follow-pointer.ts'
import { FireTintPicker, ItemScaleSlider, MailboxMirrorToggle } from './handles.tsx'
import { refitted, restacked, type RoomLayout, withoutPiece } from './layout.ts'
import { workingLayout } from './store.ts'

/** As a selection, beside the ids of pieces. */
const MAILBOX = 'mailbox'

interface Point {
  x: number
  y: number
}

function svgPoint(
  svg: SVGSVGElement | null,
  { clientX, clientY }: { clientX: number; clientY: number },
): Point {
  const toScreen = svg?.getScreenCTM?.()
  return toScreen ? new DOMPoint(clientX, clientY).matrixTransform(toScreen.inverse()) : { x: 0, y: 0 }
}

/** What was grabbed at `from` keeps its distance to the pointer. */
function drag(
  press: PointerEvent<SVGGElement>,
  from: Point,
  moved: (layout: RoomLayout, to: Point) => RoomLayout,
) {
  const svg = press.currentTarget.ownerSVGElement
  const grip = svgPoint(svg, press)
  followPointer((event) => {
    const { x, y } = svgPoint(svg, event)
    if (!svg?.isConnected) return
    workingLayout.preview((layout) => moved(layout, { x: from.x + x - grip.x, y: from.y + y - grip.y }))
  }, workingLayout.commit)
}

interface RoomPreviewProps {
  home: PetHome
  isBuilding: boolean
  selected: string | null
  /** A new function draws every piece again. */
  onSelect: (id: string | null) => void
}

export function RoomPreview({ home, isBuilding, selected, onSelect }: RoomPreviewProps) {
  const { placed, floor, wall, mailbox } = workingLayout.useCopy(({ copy }) => copy) ?? home
  const [wrap, setWrap] = useState<HTMLElement | null>(null)
  const [trying, setTrying] = useState<string | null>(null)
  const hasMenu = useUi(({ contextMenu }) => contextMenu !== null)
  const piece = placed.find(({ itemId }) => itemId === selected)
  const { w, h } = roomSize(home.size)
  // A slider that the editor's closing cut short has no release to save it.
  useEffect(() => () => void workingLayout.commit(), [])

  const grabPiece = useCallback(
    (event: PointerEvent<SVGGElement>, grabbed: PlacedItem) => {
      // The double click that opened the editor may end on a piece.
      if (event.button !== 0) return
      onSelect(grabbed.itemId)
      drag(event, grabbed, (layout, to) => refitted(layout, grabbed.itemId, to))
    },
    [onSelect],
  )

  const openMenu = useCallback(
    (event: MouseEvent, { itemId }: PlacedItem) => {
      const changing = (change: (layout: RoomLayout) => RoomLayout) => () => void workingLayout.change(change)
      onSelect(itemId)
      menuAt(event, [
        { label: 'Trazer para frente', onClick: changing((layout) => restacked(layout, itemId, 'front')) },
        { label: 'Enviar para trás', onClick: changing((layout) => restacked(layout, itemId, 'back')) },
        { label: 'Guardar no inventário', onClick: changing((layout) => withoutPiece(layout, itemId)) },
      ])
    },
    [onSelect],
  )

  function grabMailbox(event: PointerEvent<SVGGElement>): void {
    if (event.button !== 0) return
    onSelect(MAILBOX)
    drag(event, mailbox, (layout, { x, y }) => ({
      ...layout,
      mailbox: { ...layout.mailbox, ...clampMailbox(x, y, layout.size) },
    }))
  }

  function dropSelection({ target }: PointerEvent): void {
    if (!(target as Element).closest('.movable, .room-handle')) onSelect(null)
  }

  return (
    <div ref={setWrap} className="room-preview" style={{ aspectRatio: w / h }} onPointerDown={dropSelection}>
      <RoomScene
        fit
        {...{ floor, wall, mailbox, room: home.room, size: home.size, owner: home.owner }}
        placed={
          trying ? placed.map((other) => (other === piece ? { ...other, tint: trying } : other)) : placed
        }
        building={isBuilding}
        {...(!isBuilding && {
          selected,
          mailboxSelected: selected === MAILBOX,
          onItemPointerDown: grabPiece,
          onItemContextMenu: openMenu,
          onMailboxPointerDown: grabMailbox,
        })}
      />
      {wrap && !hasMenu && !isBuilding && (
        <>
          {piece && (
            <Fragment key={piece.itemId}>
              <ItemScaleSlider wrap={wrap} piece={piece} />
              {TINTABLE_ITEMS.has(piece.item) && (
                <FireTintPicker wrap={wrap} piece={piece} onTry={setTrying} />
              )}
            </Fragment>
          )}
          {selected === MAILBOX && <MailboxMirrorToggle wrap={wrap} mailbox={mailbox} />}
        </>
      )}
    </div>
  )
}
