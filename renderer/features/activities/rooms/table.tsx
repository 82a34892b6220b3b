import { useCall } from '#core/call/store.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { type ActivityTileProps, setCallActivity } from '#features/call/index.ts'
import type { RoomKind } from '#shared/call-games/activities.ts'
import { useCallActs } from '../call-acts/store.ts'
import { ACTIVITIES, type Activity, useInside } from './inside.ts'

const JoinTile = lazily(async () => (await import('./activity-tile.tsx')).ActivityJoinTile)

/** Gives an activity its card in the launcher and its place in the call's grid. */
export function registerActivity(kind: RoomKind, activity: Activity): void {
  ACTIVITIES.set(kind, activity)
  const OwnTile = lazily(activity.tile)

  function Tile(props: ActivityTileProps) {
    const isInside = useInside((inside) => inside[kind])
    return (
      <ErrorBoundary label="atividade" about={`${isInside} ${props.focused}`}>
        <UntilLoaded>
          {isInside ? <OwnTile {...props} /> : <JoinTile kind={kind} onJoin={() => activity.open()} />}
        </UntilLoaded>
      </ErrorBoundary>
    )
  }

  let shown = false
  function show(): void {
    const others = useCallActs.getState().m[useCall.getState().channelId ?? '']?.[kind]
    const runs = Boolean(useInside.getState()[kind] || others?.length)
    if (runs === shown) return
    shown = runs
    setCallActivity(kind, runs ? Tile : null)
  }
  for (const source of [useInside, useCallActs, useCall]) source.subscribe(show)
  show()
}
