import { useRef } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { useSession } from '#core/session/store.ts'
import { useWorld, walkTime } from '#features/pet/world/index.ts'
import type { Point } from '#shared/world/geometry.ts'
import { BUCKET_SIZE } from '#shared/world/lake/tackle.ts'
import type { Walker } from '#shared/world/room.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { depthOrder } from '../../screen/view/walker-layer.tsx'
import { useAnchor, useWorldView } from '../../screen/view/world-view.ts'
import { BucketIcon } from '../art/index.ts'
import { besidePet, standsAtWater } from './anglers.ts'
import { placeScaled } from './signs.tsx'

/** Behind its owner, in map units. */
const BEHIND = 9
const NEARER = 2
const STAYS_MS = 3000

export interface BucketOwner {
  userId: string
  name: string
}

interface BucketProps {
  walker: Walker
  isMine: boolean
  onOpen: (owner: BucketOwner) => void
}

/** Stands on the ground beside who fishes, under their name. One's own fades only slowly when one walks away. */
function Bucket({ walker, isMine, onOpen }: BucketProps) {
  const view = useWorldView()
  /** Where it last stood, and when that was. */
  const last = useRef<{ at: Point; time: number }>(undefined)
  const age = () => (last.current ? (frameTime() - last.current.time) / STAYS_MS : 1)
  const ref = useAnchor<HTMLDivElement>(
    () => {
      const state = walkerPosition(walker, walkTime())
      if (standsAtWater(walker, state)) {
        const side = besidePet(walker, state, view.world?.yaw() ?? 0)
        const at = { x: state.x - BEHIND * side.x, y: state.y - BEHIND * side.y + NEARER }
        last.current = { at, time: frameTime() }
        return last.current
      }
      return isMine && age() < 1 && last.current
    },
    (element, point) => {
      placeScaled(element, point)
      element.style.zIndex = depthOrder(point)
      element.style.opacity = Math.max(0, 1 - age()).toFixed(2)
    },
  )

  const count = walker.bucket ?? 0
  const { userId, name } = walker
  return (
    <div ref={ref} className="world-anchor">
      <button
        type="button"
        title={
          isMine
            ? `${count} de ${BUCKET_SIZE} peixes no balde (clique para ver)`
            : `Balde de ${name}: ${count} de ${BUCKET_SIZE} peixes (clique para ver)`
        }
        onClick={() => onOpen({ userId, name: isMine ? 'Você' : name })}
      >
        <BucketIcon size={44} fish={count} />
      </button>
    </div>
  )
}

export function Buckets({ onOpen }: Pick<BucketProps, 'onOpen'>) {
  const myId = useSession(({ user }) => user?.id)
  const walkers = useWorld(({ room }) => (room?.area === 'lago' ? room.walkers : null)) ?? []
  return walkers
    .filter(({ bucket }) => bucket !== undefined)
    .map((walker) => <Bucket key={walker.userId} {...{ walker, onOpen }} isMine={walker.userId === myId} />)
}
