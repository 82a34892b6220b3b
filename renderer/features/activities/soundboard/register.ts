import { useCall } from '#core/call/store.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlace } from '#core/ui/places.tsx'
import { callEngine } from '#features/call/index.ts'
import { onSoundPlay, restSounds, stopAllSounds } from './playback.ts'
import { SoundBurst } from './sound-burst.tsx'
import { SoundboardButton } from './soundboard-button.tsx'
import { reloadSounds, useSoundboard } from './store.ts'

onGatewayEvent('SOUND_PLAY', (drop) => onSoundPlay(drop, callEngine.mixIntoClip))
onGatewayEvent('SOUNDS_CHANGED', ({ serverId }) => reloadSounds(serverId))

useCall.subscribe(({ channelId, deafened }, before) => {
  if (channelId !== before.channelId || (deafened && !before.deafened)) stopAllSounds()
  if (!channelId && before.channelId) restSounds()
})
onSignOut(() => useSoundboard.setState({ byServer: {} }))

fillPlace('callEffects', SoundboardButton)
fillPlace('callBursts', SoundBurst)
registerLazyDialog('soundboard', async () => (await import('./soundboard-panel.tsx')).SoundboardPanel)
