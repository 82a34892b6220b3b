import { memo, type MouseEvent, type PointerEvent, useId, useRef } from 'react'
import type { PlacedMailbox } from '#shared/pet/mailbox.ts'
import { type PlacedItem, ROOM_SIZE, type RoomCamera, type RoomCover, roomSize } from '#shared/pet/room.ts'
import { At, Box, url } from '../kit/index.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { FloorStretch, SceneDefs, WallStretch } from './backdrop.tsx'
import { BuildingProps } from './building-props.tsx'
import { RoomItemArt } from './item-art.tsx'
import { MailboxArt } from './mailbox.tsx'
import { roomDrawOrder, roomItemTransform, roomViewBox } from './model.ts'
import { type OwnerPet, OwnerPetContext } from './owner-pet.ts'
import { useRoomPace } from './pace.ts'
import { SelectionOutline } from './selection-outline.tsx'
import { FloorShell, WallShell } from './shells.tsx'

interface PieceHandling {
  /** The `itemId` of the selected piece. */
  selected?: string | null
  /** With it the room counts as being edited. */
  onItemPointerDown?: (event: PointerEvent<SVGGElement>, piece: PlacedItem) => void
  onItemContextMenu?: (event: MouseEvent<SVGGElement>, piece: PlacedItem) => void
  /** The polaroid was clicked, outside the editor. */
  onPhotoClick?: () => void
}

interface MailboxHandling {
  mailUnread?: number
  mailboxSelected?: boolean
  onMailboxClick?: () => void
  onMailboxPointerDown?: (event: PointerEvent<SVGGElement>) => void
}

export interface RoomSceneProps extends PieceHandling, MailboxHandling {
  /** A `RoomKind`; without one the room is a building site. */
  room?: string | null
  placed: readonly PlacedItem[]
  floor?: Omit<RoomCover, 'itemId'> | null
  wall?: Omit<RoomCover, 'itemId'> | null
  mailbox?: PlacedMailbox | null
  owner?: OwnerPet | null
  building?: boolean
  /** The level of expansion. */
  size?: number
  view?: Partial<RoomCamera> | null
  /** Shows the whole room, whatever the camera says. */
  fit?: boolean
  className?: string
}

const PHOTO = 'polaroide-bramblo'

const classes = (...names: unknown[]) => names.filter(Boolean).join(' ')

/** A pet's room, as large as its container. Its units are the room's: callers map the pointer through them. */
export function RoomScene(props: RoomSceneProps) {
  const { room, placed, mailbox, owner, building = false, size = 0, view, fit, className } = props
  const uid = useId()
  const root = useRef<SVGSVGElement>(null)
  const wall = building ? null : props.wall
  const floor = building ? null : props.floor
  const pace = useRoomPace(root, [wall?.item, floor?.item])
  const kind = building || !room ? 'obra' : room
  const { w, h } = roomSize(size)
  const outline = url(`outline${uid}`)
  const { selected, onItemPointerDown, onItemContextMenu, onPhotoClick } = props
  const box = roomViewBox(size, view, fit)

  return (
    <ArtSvg
      ref={root}
      className={classes('room-art', className)}
      pace={pace}
      viewBox={`${box.x} ${box.y} ${box.w} ${box.h}`}
      preserveAspectRatio={box.aspect}
    >
      <SceneDefs uid={uid} />
      <SelectionOutline id={`outline${uid}`} />
      <OwnerPetContext value={owner}>
        <g className="room-backdrop">
          {/* Where wall and floor meet inside a pixel, a light page would show through as a line. */}
          {floor && <Box y={103} w={w} h={2} fill="#000" />}
          <WallStretch w={w}>
            {wall ? (
              <RoomItemArt slot="papel" item={wall.item} variant={wall.variant} />
            ) : (
              <WallShell room={kind} uid={uid} />
            )}
          </WallStretch>
          <FloorStretch w={w} h={h}>
            {floor ? (
              <RoomItemArt slot="piso" item={floor.item} variant={floor.variant} />
            ) : (
              <FloorShell room={kind} />
            )}
          </FloorStretch>
          {floor && <Box y={101} w={w} h={5} fill="#00000033" />}
        </g>
        {!building &&
          roomDrawOrder(placed).map((piece) => (
            <Piece
              key={piece.itemId}
              isSelected={selected === piece.itemId}
              {...{ piece, outline, onItemPointerDown, onItemContextMenu, onPhotoClick }}
            />
          ))}
        {mailbox && <Mailbox mailbox={mailbox} handling={props} outline={outline} />}
        {building && (
          <At x={(w - ROOM_SIZE.w) / 2} className="room-backdrop">
            <BuildingProps />
          </At>
        )}
      </OwnerPetContext>
    </ArtSvg>
  )
}

/** Keeps a click from also counting as one on the room. */
const ownClick = (handle: () => void) => (event: MouseEvent) => {
  event.stopPropagation()
  handle()
}

interface PieceProps extends Omit<PieceHandling, 'selected'> {
  piece: PlacedItem
  isSelected: boolean
  outline: string
}

const Piece = memo(function Piece(props: PieceProps) {
  const { piece, isSelected, outline, onItemPointerDown, onItemContextMenu, onPhotoClick } = props
  const { itemId, slot, item, variant, tint } = piece
  const openPhoto = item === PHOTO && !onItemPointerDown ? onPhotoClick : undefined
  return (
    <g
      data-item={itemId}
      className={classes(
        `room-item slot-${slot}`,
        openPhoto && 'photo-click',
        isSelected && 'selected',
        onItemPointerDown && 'movable',
      )}
      transform={roomItemTransform(piece)}
      filter={isSelected ? outline : undefined}
      onPointerDown={(event) => onItemPointerDown?.(event, piece)}
      onContextMenu={(event) => onItemContextMenu?.(event, piece)}
      onClick={openPhoto && ownClick(openPhoto)}
    >
      <RoomItemArt slot={slot} item={item} variant={variant} tint={tint} />
    </g>
  )
})

export function mailboxTitle(unread = 0): string {
  if (unread <= 0) return 'Correio'
  return `Correio: ${unread} ${unread > 1 ? 'cartas novas' : 'carta nova'}`
}

function Mailbox(props: { mailbox: PlacedMailbox; handling: MailboxHandling; outline: string }) {
  const { mailbox, handling, outline } = props
  const { mailUnread = 0, mailboxSelected, onMailboxClick, onMailboxPointerDown } = handling
  return (
    <g
      className={classes(
        'room-mailbox',
        onMailboxClick && 'clickable',
        onMailboxPointerDown && 'movable',
        mailboxSelected && 'selected',
      )}
      transform={`translate(${mailbox.x} ${mailbox.y})${mailbox.flip ? ' scale(-1 1)' : ''}`}
      filter={mailboxSelected ? outline : undefined}
      onClick={ownClick(() => onMailboxClick?.())}
      onPointerDown={onMailboxPointerDown}
    >
      <title>{mailboxTitle(mailUnread)}</title>
      {/* The post is too thin to grab. */}
      <Box x={-22} y={-56} w={44} h={58} fill="transparent" />
      <MailboxArt designId={mailbox.design} unread={mailUnread > 0} />
    </g>
  )
}
