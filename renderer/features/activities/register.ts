import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlace, fillPlaceLazily } from '#core/ui/places.tsx'
import { onBoard, openBoard } from './board/client.ts'
import { loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'
import './call-bets/register.ts'
import { onCallConnected, onChannelsListed } from './call-watch.ts'
import './music/register.ts'
import { PersonMarks } from './person-marks.tsx'
import { registerActivity } from './rooms/table.tsx'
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

onGatewayEvent('BOARD', onBoard)
registerActivity('board', {
  open: openBoard,
  tile: async () => (await import('./board/board-tile.tsx')).BoardTile,
})
