import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import type { PlaceProps } from '#core/ui/places.tsx'
import { openCallChannel } from '#features/call/index.ts'
import { currentTrack, isListening, showMusicPlayer, useMusic } from './store.ts'
import './music-orb.css'

/** Brings the music's panel back: from behind this button, or from another channel. */
export function MusicOrb({ channelId, away = false }: PlaceProps['musicButton']) {
  const isShown = useMusic(
    (music) => isListening(music) && music.state?.channelId === channelId && (music.mini || away),
  )
  const isLive = useMusic(
    ({ state, lost }) => state?.playing && currentTrack(state)?.status === 'ready' && !lost,
  )
  if (!isShown) return null
  const open = () => {
    if (away && useCall.getState().serverId) openCallChannel()
    showMusicPlayer()
  }
  return (
    <IconButton
      icon="music"
      size={18}
      className="music-orb"
      label="Abrir o Bramblo Music"
      data-live={isLive || undefined}
      onClick={open}
    />
  )
}
