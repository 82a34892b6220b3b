import { memo, type MouseEvent, type PointerEvent, type ReactNode, type Ref, useRef } from 'react'
import { mailboxTitle, RoomScene } from '#art/room/scene.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { classes } from '#core/ui/play/style.ts'
import { floorName } from '#shared/pet/house.ts'
import type { PetHome } from '#shared/pet/records.ts'
import { type RoomCamera, roomPanFraction, roomViewport } from '#shared/pet/room.ts'
import { usePolaroidViewer } from '../polaroid/store.ts'
import { useIsBuilding } from '../state/care-state.ts'
import { asButton } from './as-button.ts'
import { followPointer } from './follow-pointer.ts'
import './room-frame.css'

const StillScene = memo(RoomScene)

const LEAST_PAN_PX = 4
const PAN_HINT = 'Arraste o cômodo para os lados para ver o resto'
const NOT_THE_ROOM = 'button, a, input, .pet-actor, .room-mailbox, .pest'

export interface RoomFrameProps {
  home: PetHome
  view?: RoomCamera
  /** Without it the room can't be panned. */
  onPan?: (view: RoomCamera) => void
  onPanEnd?: (view: RoomCamera) => void
  className?: string
  /** Drawn over the room. */
  children?: ReactNode
  frameRef?: Ref<HTMLDivElement>
  /** Makes the whole frame a button. */
  onClick?: () => void
  title?: string
  mailUnread?: number
  /** A new function draws the whole room again. */
  onMailbox?: () => void
}

/** A room as its camera shows it: as wide as its parent, and as high as its shape asks. */
export function RoomFrame(props: RoomFrameProps) {
  const { home, view = home.view, onPan, onPanEnd, onClick } = props
  const { room, placed, floor, wall, size, owner, mailbox, storeys } = home
  const viewport = roomViewport(size, view)
  const isPannable = Boolean(onPan) && viewport.W - viewport.w > 0.5
  const wasPanned = useRef(false)

  function startPan({ button, target, currentTarget, clientX: from }: PointerEvent<HTMLDivElement>): void {
    if (button !== 0 || (target as Element).closest(NOT_THE_ROOM)) return
    const unitsPerPixel = viewport.w / (currentTarget.clientWidth || 1)
    let panned: RoomCamera | undefined
    followPointer(
      ({ clientX }) => {
        if (!panned && Math.abs(clientX - from) < LEAST_PAN_PX) return
        panned = { ...view, x: roomPanFraction(size, view, viewport.x - (clientX - from) * unitsPerPixel) }
        onPan?.(panned)
      },
      () => {
        if (!panned) return
        wasPanned.current = true
        setTimeout(() => (wasPanned.current = false))
        onPanEnd?.(panned)
      },
    )
  }

  function openMailbox(event: MouseEvent): void {
    event.stopPropagation()
    props.onMailbox?.()
  }

  function dropClickOfPan(event: MouseEvent): void {
    if (wasPanned.current) event.stopPropagation()
  }

  return (
    <div
      ref={props.frameRef}
      className={classes('pet-scene', isPannable && 'pannable', props.className)}
      style={{ aspectRatio: viewport.w / viewport.h }}
      title={onClick ? props.title : isPannable ? PAN_HINT : undefined}
      onPointerDown={isPannable ? startPan : undefined}
      onClickCapture={dropClickOfPan}
      {...asButton(onClick)}
    >
      {/* For the keyboard, which can't reach into the drawing. A frame that is a button would be named after it. */}
      {props.onMailbox && !onClick && (
        <button type="button" className="visually-hidden pet-mailbox-key" onClick={openMailbox}>
          {mailboxTitle(props.mailUnread)}
        </button>
      )}
      <StillScene
        {...{ room, placed, floor, wall, size, view, owner, mailbox }}
        building={useIsBuilding(home)}
        mailUnread={props.mailUnread}
        onMailboxClick={props.onMailbox}
        onPhotoClick={usePolaroidViewer.getState().show}
      />
      {storeys && <Chip className="pet-storey-chip">{floorName(storeys.at)}</Chip>}
      {props.children}
    </div>
  )
}
