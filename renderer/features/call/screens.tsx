/** Where the call's screens stand. Their code comes with the first call, or with what else they are for. */
import { type ComponentType, lazy } from 'react'
import { type CallState, useCall } from '#core/call/store.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { registerLazyDialog } from '#core/ui/dialogs.ts'
import { fillPlace, fillPlaceLazily, preloadPlace } from '#core/ui/places.tsx'
import type { ScreenReaction } from './reactions/bursts.ts'
import { callAtStart, OFFER_MS, watchLastCall } from './rejoin/last-call.ts'

/** A screen that is neither shown nor loaded unless the call asks for it. */
function only(wanted: (call: CallState) => boolean, load: () => Promise<ComponentType>): ComponentType {
  const Screen = lazy(async () => ({ default: await load() }))
  return function OnlyThen() {
    return useCall(wanted) && <Screen />
  }
}

fillPlaceLazily('voiceChannel', async () => (await import('./view/voice-channel-view.tsx')).VoiceChannelView)
fillPlaceLazily('callGrid', async () => (await import('./view/call-grid.tsx')).CallGrid)
fillPlaceLazily('callControls', async () => (await import('./controls/call-controls.tsx')).CallControls)
fillPlace(
  'voicePanel',
  only(
    ({ channelId }) => channelId !== null,
    async () => (await import('./panel/voice-panel.tsx')).VoicePanel,
  ),
)
fillPlace(
  'callWindow',
  only(
    ({ tiles }) => tiles.length > 0,
    async () => (await import('./pip/call-pip.tsx')).CallPip,
  ),
)
fillPlace(
  'callWindow',
  only(
    ({ incomingCall }) => incomingCall !== null,
    async () => (await import('./ring/incoming-call.tsx')).IncomingCallDialog,
  ),
)
if (callAtStart && Date.now() < callAtStart.at + OFFER_MS)
  fillPlaceLazily('bars', async () => (await import('./rejoin/rejoin-bar.tsx')).RejoinBar)

registerLazyDialog('cameraPreview', async () => (await import('./menus/camera-preview.tsx')).CameraPreview)
registerLazyDialog('clip', async () => (await import('./clip-dialog/clip-modal.tsx')).ClipModal)
registerLazyDialog(
  'screenShare',
  async () => (await import('./screen-picker/screen-picker.tsx')).ScreenPicker,
)

onGatewayEvent<ScreenReaction>('SCREEN_REACT', async (reaction) =>
  (await import('./reactions/bursts.ts')).onScreenReact(reaction),
)

watchLastCall()
useCall.subscribe(({ channelId }, before) => {
  // The call's view must be there at once when the user opens it.
  if (channelId && !before.channelId) void preloadPlace('voiceChannel')
})
