/** Where the call's screens stand. Their code comes with the first call, or with what else they are for. */
import { useCall } from '#core/call/store.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlaceLazily, fillPlaceWhile, preloadPlace } from '#core/ui/places.tsx'
import { useClipOffers } from './clips/offers.ts'
import { callToRejoin, watchLastCall } from './rejoin/last-call.ts'

fillPlaceLazily('voiceChannel', async () => (await import('./view/voice-channel-view.tsx')).VoiceChannelView)
fillPlaceLazily('callGrid', async () => (await import('./view/call-grid.tsx')).CallGrid)
fillPlaceLazily('callControls', async () => (await import('./controls/call-controls.tsx')).CallControls)
fillPlaceWhile(
  'voicePanel',
  useCall,
  ({ channelId }) => channelId !== null,
  async () => (await import('./panel/voice-panel.tsx')).VoicePanel,
)
fillPlaceWhile(
  'callWindow',
  useCall,
  ({ tiles }) => tiles.length > 0,
  async () => (await import('./pip/call-pip.tsx')).CallPip,
)
fillPlaceWhile(
  'callWindow',
  useCall,
  ({ incomingCall }) => incomingCall !== null,
  async () => (await import('./ring/incoming-call.tsx')).IncomingCallDialog,
)
fillPlaceWhile(
  'callWindow',
  useClipOffers,
  ({ offers }) => offers.length > 0,
  async () => (await import('./clips/clip-offers.tsx')).ClipOffers,
)
if (callToRejoin()) fillPlaceLazily('bars', async () => (await import('./rejoin/rejoin-bar.tsx')).RejoinBar)

registerLazyDialog('cameraPreview', async () => (await import('./menus/camera-preview.tsx')).CameraPreview)
registerLazyDialog('clip', async () => (await import('./clip-dialog/clip-modal.tsx')).ClipModal)
registerLazyDialog(
  'screenShare',
  async () => (await import('./screen-picker/screen-picker.tsx')).ScreenPicker,
)

onGatewayEvent('SCREEN_REACT', async (reaction) =>
  (await import('./reactions/bursts.ts')).onScreenReact(reaction),
)

watchLastCall()
useCall.subscribe(({ channelId }, before) => {
  // The call's view must be there at once when the user opens it.
  if (channelId && !before.channelId) void preloadPlace('voiceChannel')
})
