import { useEffect, useRef } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { GoButton, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { PanelTitle, StageBody } from '#core/ui/play/stage.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import type { ArtAlbum, ArtView, ChainEntry } from '#shared/call-games/art-view.ts'
import { PlayerAvatar, PlayerName, useMyId } from '../../kit/players.tsx'
import { albumArt } from '../client.ts'
import { StrokePaper } from '../easel.tsx'
import { ArtEndButtons } from '../lobby/end-buttons.tsx'
import './phone.css'

export function AlbumView({ view: { phase, players, hostId }, album }: { view: ArtView; album: ArtAlbum }) {
  const { owner, chain, chains, entries } = album
  const isHost = useMyId() === hostId
  const list = useRef<HTMLOListElement>(null)
  useEffect(() => {
    list.current!.scrollTop = list.current!.scrollHeight
  }, [phase, chain, entries.length])
  return (
    <StageBody className="phone-album">
      <header>
        <PanelTitle icon="book">
          Álbum de <PlayerName userId={owner} />
        </PanelTitle>
        <Chip>
          {chain + 1} de {chains}
        </Chip>
      </header>
      <ol ref={list} className="play-panel">
        {entries.map((entry, at) => (
          <AlbumEntry key={`${chain} ${at}`} entry={entry} />
        ))}
      </ol>
      {phase === 'end' && (
        <>
          <SegmentedChoice
            label="Álbuns"
            value={chain}
            options={Array.from({ length: chains }, (_, at) => at)}
            format={(at) => <PlayerName userId={players[at]?.id} />}
            disabled={!isHost}
            onChange={(at) => void albumArt(at)}
          />
          <ArtEndButtons hostId={hostId} />
        </>
      )}
      {phase === 'album' && isHost && (
        <GoButton quick onClick={() => albumArt()}>
          {nextLabel(album)}
          <Icon name="chevronRight" />
        </GoButton>
      )}
      {phase === 'album' && !isHost && (
        <p className="host-wait">
          <span>
            <PlayerName userId={hostId} /> vai mostrando, uma de cada vez.
          </span>
        </p>
      )}
    </StageBody>
  )
}

function nextLabel({ chain, chains, entries, total }: ArtAlbum): string {
  if (entries.length < total) return 'Mostrar a próxima'
  return chain + 1 >= chains ? 'Terminar' : 'Próximo álbum'
}

function AlbumEntry({ entry: { u, kind, text, drawing } }: { entry: ChainEntry }) {
  return (
    <li>
      <PlayerAvatar userId={u} size={32} />
      <div>
        <b>
          <PlayerName userId={u} />
        </b>
        {kind === 'text' ? (
          <SpeechBubble>{text || '(em branco)'}</SpeechBubble>
        ) : (
          <StrokePaper strokes={drawing} />
        )}
      </div>
    </li>
  )
}
