import { useEffect } from 'react'
import { useCall } from '#core/call/store.ts'
import { showToast } from '#core/ui/store.ts'
import {
  closePlayerWindow,
  listenToPlayer,
  musicBridge,
  openPlayerWindow,
  playerUrl,
  setPlayerFrame,
} from './player-link.ts'
import { onPlayerEvent, tickPlayer } from './player.ts'
import { isListening, useMusic } from './store.ts'

/** Out of sight, but with a size: the video site's player fails when it has none. */
const OFF_SCREEN = { position: 'fixed', left: -4000, top: 0 } as const

/** Keeps the hidden player for as long as the music, or whoever borrowed it, needs one. */
export function MusicPlayerHost() {
  const isInCall = useCall((call) => call.channelId !== null)
  const isWanted = useMusic((music) => isListening(music) || music.ext)
  const gen = useMusic((music) => music.state?.gen ?? 0)
  return isInCall && isWanted && <Player key={gen} />
}

function Player() {
  useEffect(() => listenToPlayer(onPlayerEvent), [])
  useEffect(() => {
    if (!musicBridge()) return
    let isWanted = true
    void openPlayerWindow().then((isOpen) => {
      if (isOpen) tickPlayer()
      else if (isWanted) showToast('Não consegui abrir o player de música', 'error')
    })
    return () => {
      isWanted = false
      closePlayerWindow()
    }
  }, [])
  if (musicBridge()) return null
  return (
    <div style={OFF_SCREEN} inert>
      <iframe
        ref={setPlayerFrame}
        src={playerUrl()}
        title="Player do Bramblo Music"
        width={356}
        height={200}
        allow="autoplay; encrypted-media"
        referrerPolicy="strict-origin-when-cross-origin"
        onLoad={tickPlayer}
      />
    </div>
  )
}
