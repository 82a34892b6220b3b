import { useCall } from '#core/call/store.ts'
import { onChannelsGone } from '#core/entities/gone.ts'
import { api } from '#core/net/api.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { voiceFxActions } from './audio/voice-fx.ts'
import { windowHidden } from './background.ts'
import { clearClipOffers } from './clips/offers.ts'
import { callEngine } from './door.ts'
import { scheduleDiagUpload, uploadDiagLogs } from './reports/schedule.ts'
import './screens.tsx'
import { honourPreferredMicrophone } from './preferred-microphone.ts'
import { forgetLastCall } from './rejoin/last-call.ts'
import { dropMissedRings, forgetRings, onCallRing, onCallRingCancel } from './ringing.ts'
import {
  onCallClip,
  onVoiceMove,
  onVoiceStateRemove,
  onVoiceStateUpdate,
  returnToCall,
} from './voice-events.ts'

// A page without a secure address has none.
if (navigator.mediaDevices) honourPreferredMicrophone(navigator.mediaDevices)

onGatewayEvent('VOICE_STATE_UPDATE', onVoiceStateUpdate)
onGatewayEvent('VOICE_STATE_REMOVE', onVoiceStateRemove)
onGatewayEvent('VOICE_MOVE', onVoiceMove)
onGatewayEvent('CALL_CLIP', onCallClip)
onGatewayEvent('CALL_RING', onCallRing)
onGatewayEvent('CALL_RING_CANCEL', onCallRingCancel)

onGatewayEvent('DIAG_REQUEST', () => uploadDiagLogs(true))

onSignOut(clearClipOffers)
onSignOut(forgetLastCall)
// The next account would speak with this one's robot voice.
onSignOut(() => voiceFxActions.toggle(false))

onReady(scheduleDiagUpload)
onReady(dropMissedRings)
onReady((_, { before }) => {
  if (before) return returnToCall()
})

onChannelsGone((channelIds) => {
  const { channelId } = useCall.getState()
  if (channelId && channelIds.includes(channelId))
    void callEngine.leave({ silent: true, keepServerState: true })
})

onSignOut(async ({ token, signal }) => {
  forgetRings()
  if (!useCall.getState().channelId) return
  await callEngine.leave({ silent: true, keepServerState: true })
  if (token) await api.request('POST', '/voice/leave', {}, { token, signal })
})

talvio.onBackground(windowHidden)

// The others would go on seeing somebody who has closed the program.
addEventListener('pagehide', () => {
  if (useCall.getState().channelId)
    void api.request('POST', '/voice/leave', {}, { keepalive: true }).catch(() => {})
})
