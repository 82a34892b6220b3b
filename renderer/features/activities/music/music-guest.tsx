import { useCall } from '#core/call/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { callEngine } from '#features/call/index.ts'
import { openMusic, useMusic, useMusicPlaying } from './store.ts'
import './music-guest.css'

interface CallPlace {
  channelId: string
  serverId: string
}

async function goToMusic({ channelId, serverId }: CallPlace): Promise<void> {
  showChannel(channelId, serverId)
  if (useCall.getState().channelId !== channelId) {
    await callEngine.join(channelId, serverId)
    const { channelId: joined, status } = useCall.getState()
    if (joined !== channelId || status !== 'connected') return
  }
  await openMusic()
}

/** The music stands among the people of a call, as one of them. */
export function MusicGuest(place: CallPlace) {
  const mark = useMusic((s) => s.channels[place.channelId])
  const isLive = useMusicPlaying(place.channelId)
  if (!mark) return null
  const isAway = mark.a && !isLive
  return (
    <button
      type="button"
      className="music-guest"
      data-state={isLive ? 'live' : isAway ? 'away' : undefined}
      title="Abrir Bramblo Music na chamada"
      aria-label="Bramblo Music, abrir atividade na chamada"
      onClick={() => void goToMusic(place)}
    >
      <span className="music-guest-face">
        <Icon name="music" size={14} />
      </span>
      <span className="grow cut">Bramblo Music</span>
      <small
        title={
          isAway ? 'Sem tocar nada há uns minutos. Se continuar assim, ele sai da call sozinho' : undefined
        }
      >
        {isAway ? 'Ausente' : 'Ativo'}
      </small>
    </button>
  )
}
