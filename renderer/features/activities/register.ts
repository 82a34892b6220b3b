import { loadWithCall } from '#core/call/with-call.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlace, fillPlaceLazily } from '#core/ui/places.tsx'
import { loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'
import './call-bets/register.ts'
import { onCallConnected, onChannelsListed } from './call-watch.ts'
import './music/register.ts'
import { PersonMarks } from './person-marks.tsx'
import './site-games/register.ts'
import './soundboard/register.ts'
import './voice-fx/register.ts'

onGatewayEvent('CALL_ACTS', onCallActs)
onChannelsListed(loadCallActs)
onCallConnected(loadCallActs)
onSignOut(() => useCallActs.setState({ m: {} }))

fillPlace('personMarks', PersonMarks)
fillPlaceLazily(
  'callActivities',
  async () => (await import('./launcher/activities-button.tsx')).ActivitiesButton,
)
registerLazyDialog(
  'activityPicker',
  async () => (await import('./launcher/activities-modal.tsx')).ActivitiesModal,
)

loadWithCall(() => import('./board/register.ts'))
