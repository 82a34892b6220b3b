import { useCall } from '#core/call/store.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { fillPlace } from '#core/ui/places.tsx'
import { loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'
import { loadCallPools, onCallPool, useCallPools } from './call-bets/store.ts'
import { onCallConnected } from './call-watch.ts'
import { MusicGuest } from './music/music-guest.tsx'
import {
  applyMusicState,
  forgetMusic,
  loadActiveMusic,
  loadMusic,
  type MusicPresence,
  type MusicState,
  setMusicPresence,
  useMusic,
} from './music/store.ts'
import { PersonMarks } from './person-marks.tsx'

onGatewayEvent('CALL_ACTS', onCallActs)
onGatewayEvent('CALL_POOL', onCallPool)
onGatewayEvent<MusicState>('MUSIC_STATE', (state) => applyMusicState(state))
onGatewayEvent<MusicPresence>('MUSIC_PRESENCE', (presence) => setMusicPresence(presence))

onReady(loadCallPools)
onReady(loadActiveMusic)
onReady(loadCallActs)

onCallConnected(loadCallPools)
onCallConnected(loadCallActs)
onCallConnected(loadMusic)
useCall.subscribe(({ channelId }, before) => {
  if (channelId !== before.channelId) forgetMusic()
})

onSignOut(() => {
  useCallActs.setState({ m: {} })
  useCallPools.setState({ m: {} })
  useMusic.setState({ channels: {} })
})

fillPlace('personMarks', PersonMarks)
fillPlace('voiceGuests', MusicGuest)
