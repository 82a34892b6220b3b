import type { ComponentProps } from 'react'
import { plural } from '#core/text/amounts.ts'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import type { KaraokeSong } from '#shared/call-games/karaoke-view.ts'
import { KARAOKE_MODES } from '#shared/call-games/karaoke.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerAvatar, PlayerName } from '../../kit/players.tsx'
import { useRules } from '../../kit/use-rules.ts'
import { configKaraoke, startKaraoke } from '../client.ts'
import {
  formatSeconds,
  MODE_ICON,
  type ScreenProps,
  SongCover,
  SongName,
  SuggestedBy,
  WaitingFor,
} from '../parts.tsx'
import { VideoChoice } from '../search/video-choice.tsx'
import { firstLyricTime, SHORTEST_INTRO } from '../sing/timing.ts'

const VERSIONS = [
  { id: 'karaoke', icon: 'mic', name: 'Karaokê', note: 'sem o cantor' },
  { id: 'original', icon: 'music', name: 'Original', note: 'com o cantor' },
] as const

export function NextSongCard({ view: { queue, pick, config: told, hostId }, me }: ScreenProps) {
  const [config, change] = useRules(told, configKaraoke)
  const song = queue.find(({ id }) => id === pick)
  const isHost = me === hostId
  if (!song) return <NoSong hostId={hostId} isHost={isHost} />
  // Where the chosen version is missing, the other one plays.
  const wantsKaraoke = config.version === 'karaoke' || !song.videos.original
  const version = wantsKaraoke && song.videos.karaoke ? 'karaoke' : 'original'
  const video = song.info?.[version]
  return (
    <div className="next-song">
      <Panel>
        <div className="next-song-head">
          <SongCover song={song} large />
          <SongName over="Próxima música" title={song.title}>
            {song.artist}
          </SongName>
        </div>
        <SongFacts song={song} />
        <Options aria-label="Modo">
          {KARAOKE_MODES.map(({ id, name, desc }) => (
            <Option
              key={id}
              {...{ name, icon: MODE_ICON[id], note: desc, isOn: id === config.mode }}
              disabled={!isHost}
              onClick={() => change({ mode: id })}
            />
          ))}
        </Options>
        <Options aria-label="Versão" data-inline>
          {VERSIONS.map(({ id, icon, name, note }) => (
            <Option
              key={id}
              {...{ name, icon, note: song.videos[id] ? note : 'não achei', isOn: id === version }}
              disabled={!isHost || !song.videos[id]}
              onClick={() => change({ version: id })}
            />
          ))}
        </Options>
        {video && <VideoChoice key={video.id} video={video} />}
        {version === 'original' && (
          <p className="karaoke-note">
            <Icon name="headphones" size={14} /> Com o cantor tocando, use fone: sem ele o microfone ouve a
            música e canta por você.
          </p>
        )}
      </Panel>
      <HostButton
        hostId={hostId}
        others={<WaitingFor hostId={hostId}>soltar o som</WaitingFor>}
        onClick={startKaraoke}
      >
        Soltar o som
      </HostButton>
    </div>
  )
}

function NoSong({ hostId, isHost }: { hostId: string; isHost: boolean }) {
  return (
    <div className="next-song no-song">
      <Icon name="mic" size={44} />
      <h3 className="play-shout">Que música vai ser?</h3>
      <p>
        Procure pelo nome (ou cole um link do YouTube ou do Spotify) aí do lado. Todo mundo pode sugerir;{' '}
        {isHost ? 'você' : <PlayerName userId={hostId} />} escolhe qual cantar.
      </p>
    </div>
  )
}

function SongFacts({ song }: { song: KaraokeSong }) {
  const intro = firstLyricTime(song)
  return (
    <div className="song-facts">
      {song.synced ? <Chip icon="clock">Letra no ritmo</Chip> : <Chip>Letra sem ritmo</Chip>}
      <Chip>{plural(song.lines.filter(({ x }) => x).length, 'linha', 'linhas')}</Chip>
      {intro >= SHORTEST_INTRO && (
        <Chip title="Na gravação original; a versão karaokê pode ter outra introdução">
          Introdução de {formatSeconds(intro)}
        </Chip>
      )}
      <Chip>
        <PlayerAvatar userId={song.by} size={14} />
        <SuggestedBy song={song} />
      </Chip>
    </div>
  )
}

function Options(group: ComponentProps<'div'>) {
  return (
    <div
      className="karaoke-options"
      role="radiogroup"
      onKeyDown={(event) => arrowKeys(event, '[role=radio]:enabled')}
      {...group}
    />
  )
}

interface OptionProps extends ComponentProps<'button'> {
  icon: IconName
  name: string
  note: string
  isOn: boolean
}

function Option({ icon, name, note, isOn, ...button }: OptionProps) {
  return (
    <Piece role="radio" aria-checked={isOn} tabIndex={isOn ? 0 : -1} title={note} {...button}>
      <b>
        <Icon name={icon} size={16} />
        {name}
      </b>
      <small>{note}</small>
    </Piece>
  )
}
