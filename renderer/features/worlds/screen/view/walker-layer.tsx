import { memo, type ReactNode, useRef, useState } from 'react'
import { WalkerPet } from '#art/pet/walker-pet.tsx'
import { useSession } from '#core/session/store.ts'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { useCalmMode } from '#features/pet/index.ts'
import {
  PetSpeech,
  type ProjectPrint,
  useWorld,
  walkTime,
  WalkerTrails,
  WorldChatBubbles,
} from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import type { Walker } from '#shared/world/room.ts'
import { type Facing, walkerPosition, type WalkerState } from '#shared/world/walking.ts'
import type { ScreenPoint } from '../../stage/world-controller.ts'
import { seenFacing } from './facing.ts'
import { useFeedback } from './feedback.ts'
import { isOnScreen, moveWhole, useAnchor, useWorldView } from './world-view.ts'
import './world-stage.css'

const SIZE_PX = 120
/** In world units. */
const PET_HEIGHT = 2.1
const TRAIL = { step: 7, size: 0.26 }
/** A new height lays the tag out again. */
const HEIGHT_STEP_PX = 8

export interface SeenWalker extends Facing {
  moving: boolean
}

interface WalkerLayerProps {
  area: AreaId
  /** Whether a pet can be seen from where the user's is; asked at each frame. */
  isSeen?: (state: WalkerState) => boolean
  /** Over a pet, in a box of its size. */
  extra?: (walker: Walker, isMine: boolean, seen: SeenWalker) => ReactNode
  /** Stands among the pets, before or behind them by its `depthOrder`. */
  among?: ReactNode
  /** The map's signs: over the pets and their names, but never over what somebody says. */
  children?: ReactNode
}

/** The `z-index` of what stands at a point: who is nearer stands in front. */
export const depthOrder = ({ z }: ScreenPoint): string => String(Math.round((1 - z) * 100_000))

/** Everybody's pets over the picture, with their trails, names and what they say. */
export function WalkerLayer({ area, isSeen, extra, among, children }: WalkerLayerProps) {
  const myId = useSession(({ user }) => user?.id)
  const calm = useCalmMode()
  const walkers = useWorld(({ room }) => (room?.area === area ? room.walkers : null)) ?? []
  const offset = useWorld(({ offset }) => offset)
  const view = useWorldView()
  const projectPrint: ProjectPrint = ({ x, y }) => {
    const point = view.world?.project(view.world.ground({ x, y }))
    return point && isOnScreen(point) ? { ...point, s: point.scale * TRAIL.size } : null
  }
  return (
    <>
      <WalkerTrails {...{ walkers, offset }} step={TRAIL.step} project={projectPrint} />
      <div className="world-layer">
        {walkers.map((walker) => (
          <Pet key={walker.userId} {...{ walker, calm, isSeen, extra }} isMine={walker.userId === myId} />
        ))}
        {among}
      </div>
      <div className="world-layer">
        {walkers.map((walker) => (
          <Name key={walker.userId} {...{ walker, isSeen }} isMine={walker.userId === myId} />
        ))}
      </div>
      {children}
      <div className="world-layer">
        {walkers.map((walker) => (
          <Speech key={walker.userId} {...{ walker, isSeen }} isMine={walker.userId === myId} />
        ))}
      </div>
    </>
  )
}

interface WalkerProps extends Pick<WalkerLayerProps, 'isSeen'> {
  walker: Walker
  isMine: boolean
}

const spotOf = ({ walker, isSeen, isMine }: WalkerProps, state = walkerPosition(walker, walkTime())) =>
  (isMine || !isSeen || isSeen(state)) && { at: state }

/** Draws itself again only when it turns, sets out or stops. */
const Pet = memo(function Pet(props: WalkerProps & Pick<WalkerLayerProps, 'extra'> & { calm: boolean }) {
  const { walker, isMine, calm, extra } = props
  const view = useWorldView()
  const [seen, setSeen] = useState<SeenWalker>({ moving: false, left: false, up: false })
  const ref = useAnchor<HTMLDivElement>(
    () => {
      const state = walkerPosition(walker, walkTime())
      const { left, up } = seenFacing(walker, state, view.world?.yaw() ?? 0, seen.left)
      if (left !== seen.left || up !== seen.up || state.moving !== seen.moving)
        setSeen({ moving: state.moving, left, up })
      return spotOf(props, state)
    },
    ({ style }, point) => {
      const { x, y, scale } = point
      const size = scale * PET_HEIGHT
      style.transform = `translate(${(x - size / 2).toFixed(1)}px, ${(y - size).toFixed(1)}px) scale(${(size / SIZE_PX).toFixed(4)})`
      style.zIndex = depthOrder(point)
    },
  )
  const { appearance, stage, accessories, sleeping } = walker
  return (
    <div ref={ref} className="world-pet">
      <WalkerPet {...{ appearance, stage, accessories, sleeping, calm }} size={SIZE_PX} {...seen} />
      {extra?.(walker, isMine, seen)}
    </div>
  )
})

const Name = memo(function Name(props: WalkerProps) {
  const { walker, isMine } = props
  const ref = useAnchor<HTMLDivElement>(() => spotOf(props))
  return (
    <div ref={ref} className="world-anchor world-tag">
      <span className={isMine ? 'world-name is-mine' : 'world-name'}>{isMine ? 'Você' : walker.name}</span>
    </div>
  )
})

const Speech = memo(function Speech(props: WalkerProps) {
  const says = useRef<HTMLDivElement>(null)
  const ref = useAnchor<HTMLDivElement>(
    // Most are silent, and need no place.
    () => says.current?.hasChildNodes() && spotOf(props),
    (element, point) => {
      moveWhole(element, point)
      const height = `${Math.ceil((point.scale * PET_HEIGHT) / HEIGHT_STEP_PX) * HEIGHT_STEP_PX}px`
      if (element.style.getPropertyValue('--pet') !== height) element.style.setProperty('--pet', height)
    },
  )
  return (
    <div ref={ref} className="world-anchor">
      <div ref={says} className="world-says">
        <WorldChatBubbles userId={props.walker.userId} />
        {props.isMine && <PetSpeech />}
        {props.isMine && <Hint />}
      </div>
    </div>
  )
})

function Hint() {
  const hint = useFeedback(({ hint }) => hint)
  return (
    hint && (
      <SpeechBubble key={hint.id} role="status">
        {hint.text}
      </SpeechBubble>
    )
  )
}
