import { useCall } from '#core/call/store.ts'
import { onReady } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { setCallActivity } from '#features/call/index.ts'
import { putSiteActivity } from './actions.ts'
import { ActivityCallTile } from './call-tile.tsx'

useCall.subscribe(({ activity }, before) => {
  if (!activity !== !before.activity) setCallActivity('activity', activity && ActivityCallTile)
})

// The server forgets what somebody plays when their connection goes.
onReady(() => {
  const { activity } = useCall.getState()
  if (activity) putSiteActivity(activity.game)
})

fillPlaceWhile(
  'activityFrame',
  useCall,
  ({ activity }) => activity !== null,
  async () => (await import('./site-game-frame.tsx')).SiteGameFrame,
)
