import { type RefObject, useRef } from 'react'
import { Shout } from '#core/ui/play/voices.tsx'
import { myWalker } from '#features/pet/world/index.ts'
import type { Point } from '#shared/world/geometry.ts'
import { aimAngle, castLanding } from '#shared/world/lake/casting.ts'
import { useAnchor, useWorldView } from '../../screen/view/world-view.ts'
import { armProgress, castPower, type FishingPhase, PowerBar, useFishing } from '../fishing/index.ts'
import { besidePet } from './anglers.ts'
import { placeAbove, placeScaled } from './signs.tsx'

interface CastMarksProps {
  phase: FishingPhase
  /** Where the user aims. */
  aim: RefObject<Point | null>
}

/** Over the user's pet and the water, for as long as there is something to be done. */
export function CastMarks({ phase, aim }: CastMarksProps) {
  if (phase.kind === 'bite') return <BiteAlert />
  if (phase.kind !== 'charging') return null
  const { start } = phase
  return (
    <>
      <CastTarget {...{ start, aim }} />
      <Power start={start} />
    </>
  )
}

function BiteAlert() {
  const view = useWorldView()
  const ref = useAnchor<HTMLDivElement>(() => view.me && { at: view.me }, placeAbove(2.9))
  return (
    <div ref={ref} className="world-anchor lake-bite" role="alert" aria-label="Mordeu!">
      <Shout tone="var(--toy-red)">!</Shout>
    </div>
  )
}

const BAR_AWAY = 12

function Power({ start }: { start: number }) {
  const view = useWorldView()
  const ref = useAnchor<HTMLDivElement>(() => {
    const { me } = view
    const walker = myWalker('lago')
    if (!me || !walker) return null
    const side = besidePet(walker, me, view.world?.yaw() ?? 0)
    return { at: { x: me.x - BAR_AWAY * side.x, y: me.y - BAR_AWAY * side.y }, lift: 1.4 }
  })
  return (
    <div ref={ref} className="world-anchor">
      <PowerBar start={start} />
    </div>
  )
}

/** Where the bobber would land if the cast were let go now. */
function CastTarget({ start, aim }: { start: number } & Pick<CastMarksProps, 'aim'>) {
  const view = useWorldView()
  const isDry = useRef(false)
  const ref = useAnchor<HTMLDivElement>(
    () => {
      const { me } = view
      if (!me || armProgress(start) < 1) return null
      const rod = useFishing.getState().state?.rod?.id ?? 'iniciante'
      const landing = castLanding(me, castPower(start), rod, aimAngle(me, aim.current))
      isDry.current = !landing.spot
      return { at: landing, lift: 0.05 }
    },
    (element, point) => {
      placeScaled(element, point)
      element.toggleAttribute('data-dry', isDry.current)
    },
  )
  return (
    <div ref={ref} className="world-anchor lake-target">
      <div />
    </div>
  )
}
