import { useCall } from '#core/call/store.ts'
import { onRecord } from '#core/entities/readable.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { fillPlace, fillPlaceWhile } from '#core/ui/places.tsx'
import { offerPlayInCall, onMusicAnswer } from '#features/chat/index.ts'
import type { MusicCommand, MusicState } from '#shared/music.ts'
import { onCallConnected, onChannelsListed } from '../call-watch.ts'
import { queueMusicFromChat } from './actions.ts'
import { MusicGuest } from './music-guest.tsx'
import { MusicOrb } from './music-orb.tsx'
import { MusicPlayerHost } from './music-player-host.tsx'
import { drivePlayer } from './player.ts'
import { watchConnection } from './recovery.ts'
import {
  applyMusicState,
  isListening,
  loadActiveMusic,
  loadMusic,
  setMusicPresence,
  showMusicPlayer,
  useMusic,
} from './store.ts'

/** Of music that has ended nothing else need be told. */
const isMusicState = ({ channelId, active, serverTime, queue }: MusicState) =>
  channelId && (active === false || (Number.isFinite(serverTime) && Array.isArray(queue)))
onRecord('MUSIC_STATE', isMusicState, (state) => applyMusicState(state))
onGatewayEvent('MUSIC_PRESENCE', (presence) => setMusicPresence(presence))

drivePlayer()
watchConnection()
onCallConnected(loadMusic)
onChannelsListed(loadActiveMusic)
// The call outlives a lost gateway, and its music may have begun meanwhile.
onReady(() => {
  const { channelId, status } = useCall.getState()
  return channelId && status === 'connected' && loadMusic(channelId)
})
onSignOut(() => useMusic.setState({ channels: {} }))

const ASKS_TO_LISTEN: MusicCommand[] = ['play', 'furar', 'surpresa']
onMusicAnswer((state, command) => {
  applyMusicState(state as MusicState)
  if (!ASKS_TO_LISTEN.includes(command)) return
  useMusic.setState({ optedOut: false })
  showMusicPlayer()
})
offerPlayInCall(queueMusicFromChat)

fillPlace('voiceGuests', MusicGuest)
fillPlace('musicButton', MusicOrb)
fillPlace('overlays', MusicPlayerHost)
fillPlaceWhile(
  'callSide',
  useMusic,
  (music) => isListening(music) && !music.mini,
  async () => (await import('./panel/music-mini-player.tsx')).MusicMiniPlayer,
)
