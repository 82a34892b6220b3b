import { plural } from '#core/text/amounts.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import {
  describeMusicCommand,
  isCommand,
  type MessageMusic,
  type MusicCommandMessage,
} from '#shared/music.ts'
import type { Message } from '#shared/protocol/records.ts'
import { markdownContext } from '../markdown-context.ts'
import { MarkdownText } from '../markdown-text.tsx'
import { PersonName } from '../rolls/roll-person.tsx'
import './music-card.css'

const MUSIC_SOURCE_LABELS: Record<string, string> = { youtube: 'YouTube', spotify: 'Spotify', busca: 'Busca' }
const VERBS: Record<string, string> = { furar: 'furou a fila com', surpresa: 'tirou da cartola' }
const MUSIC_COMMAND_ICONS: Record<string, IconName> = {
  play: 'play',
  continuar: 'play',
  pause: 'pause',
  next: 'skipNext',
  voltar: 'skipPrev',
  denovo: 'undo',
  furar: 'bolt',
  embaralhar: 'swap',
  esvaziar: 'trash',
  tirar: 'minus',
  fila: 'listMusic',
  tocando: 'music',
  surpresa: 'sparkle',
}

/** What happened to a call's music, told in the channel where it is steered. The author's name begins the sentence. */
export function MusicCard({ message, music }: { message: Message; music: MessageMusic }) {
  if (isCommand(music)) return <MusicCommandCard music={music} serverId={message.serverId} />
  const { k, source, via = '', title, count = 0, call } = music
  const isPlaylist = k === 'playlist'
  return (
    <div className="music-card">
      <p>
        <span className="music-badge">
          <Icon name="music" size={14} />
          {isPlaylist ? 'Playlist' : 'Música'}
        </span>{' '}
        <span className="muted">{MUSIC_SOURCE_LABELS[source] ?? source}</span> {VERBS[via] ?? 'colocou'}
        {isPlaylist && ' uma playlist com'}{' '}
        <b>{isPlaylist ? plural(count, 'música', 'músicas') : title || 'uma música'}</b> no Bramblo Music{' '}
        <CallNameTag name={call} />
      </p>
      <div className="message-text">
        <MarkdownText content={message.content} ctx={markdownContext(message.serverId)} />
      </div>
    </div>
  )
}

interface MusicCommandCardProps {
  music: MusicCommandMessage
  serverId: string | undefined
}

function MusicCommandCard({ music, serverId }: MusicCommandCardProps) {
  const { c, call, by, title, items = [], n } = music
  const rest = (n ?? 0) - items.length
  return (
    <div className="music-card">
      <p>
        <Icon name={MUSIC_COMMAND_ICONS[c] ?? 'music'} size={16} /> <b>/{c}</b>{' '}
        <MarkdownText content={describeMusicCommand(music) ?? ''} ctx={markdownContext(serverId)} />{' '}
        <CallNameTag name={call} />
      </p>
      {c === 'tocando' && by && (
        <p className="muted small">
          colocada por <PersonName userId={by} serverId={serverId} />
        </p>
      )}
      {c === 'fila' && (
        <ol className="music-queue">
          {title && (
            <li>
              <Icon name="music" size={14} />
              <span className="grow cut">{title}</span>
              <small>tocando agora</small>
            </li>
          )}
          {items.map((item, at) => (
            <li key={at}>
              <span>{at + 1}</span>
              <span className="grow cut">{item.t}</span>
              <small>{item.by && <PersonName userId={item.by} serverId={serverId} />}</small>
            </li>
          ))}
          {rest > 0 && <li className="muted">e mais {rest}</li>}
        </ol>
      )}
    </div>
  )
}

function CallNameTag({ name }: { name: string | null | undefined }) {
  return (
    name && (
      <span className="call-name-tag" title="Call em que valeu">
        <Icon name="speaker" size={14} />
        {name}
      </span>
    )
  )
}
