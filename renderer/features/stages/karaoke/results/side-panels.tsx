import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { KaraokeResult } from '#shared/call-games/karaoke-view.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerAvatar, PlayerName, PlayerRow } from '../../kit/players.tsx'
import { againKaraoke, startKaraoke } from '../client.ts'
import {
  placeProps,
  rankedCrew,
  recordText,
  type ScreenProps,
  SongCover,
  SongName,
  SuggestedBy,
  WaitingFor,
} from '../parts.tsx'
import { SongSearch } from '../search/song-search.tsx'
import { lyricShare, praiseOf, useCountUp } from './scores.tsx'

const [FIRST_ROW_MS, ROW_STEP_MS] = [200, 60]

function placeText(place: number, total: number): string {
  if (total < 2) return 'Show solo!'
  return place === 0 ? 'Você venceu esta!' : `Você ficou em ${place + 1}º de ${total}`
}

export function MyResult({ result, place, total }: { result: KaraokeResult; place: number; total: number }) {
  const { score, pts, hit, words, streak, full, lines } = result
  const figures = {
    'palavras certas': `${Math.round(hit)} de ${words}`,
    'maior sequência': plural(streak, 'palavra', 'palavras'),
    'frases inteiras': `${full} de ${lines}`,
    'da letra': `${lyricShare(result)}%`,
  }
  return (
    <Panel icon="mic" title="Seu desempenho">
      <div className="result-summary">
        <ScoreRing key={score} score={score} />
        <p>
          <b>{praiseOf(score)}</b>
          {placeText(place, total)}
          <small className="night-gain">+{pts} no placar da noite</small>
        </p>
      </div>
      <dl className="result-figures roomy">
        {Object.entries(figures).map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </Panel>
  )
}

function ScoreRing({ score }: { score: number }) {
  const shown = useCountUp(score)
  return (
    <div className="ring-clock score-ring" style={cssVars({ at: shown / 100 })}>
      {shown}
      <small>pontos</small>
    </div>
  )
}

export function WatchedResult({ winner }: { winner?: KaraokeResult }) {
  return (
    <Panel icon="eye" title="Você assistiu esta">
      {winner ? (
        <div className="result-summary">
          <span className="crowned">
            <Icon name="crown" size={26} />
            <PlayerAvatar userId={winner.id} size={64} />
          </span>
          <p>
            <b>
              <PlayerName userId={winner.id} />
            </b>
            levou com {winner.score} pontos
            <small className="night-gain">{praiseOf(winner.score)}</small>
          </p>
        </div>
      ) : (
        <p>Ninguém cantou desta vez.</p>
      )}
      <p className="karaoke-note">Quem está na roda quando a música começa canta: na próxima você entra.</p>
    </Panel>
  )
}

export function WhatNext({ view: { queue, pick, hostId }, me }: ScreenProps) {
  const next = queue.find(({ id }) => id === pick) ?? queue.at(0)
  const isOnlyWay = me === hostId && !next
  return (
    <Panel className="what-next" icon="play" title="E agora?">
      {next ? (
        <div className="song-bar">
          <SongCover song={next} />
          <SongName over="Próxima da fila" title={next.title}>
            {next.artist} · <SuggestedBy song={next} />
          </SongName>
        </div>
      ) : (
        <p className="karaoke-note">A fila está vazia. Sugira a próxima aqui embaixo.</p>
      )}
      {!isOnlyWay && (
        <HostButton
          hostId={hostId}
          others={<WaitingFor hostId={hostId}>soltar a próxima</WaitingFor>}
          onClick={startKaraoke}
        >
          Soltar a próxima
        </HostButton>
      )}
      <BusyButton className={isOnlyWay ? 'btn play-go' : 'btn sm secondary'} onClick={againKaraoke}>
        <Icon name="listMusic" size={isOnlyWay ? 20 : 16} />
        Voltar para o lobby
      </BusyButton>
      <SongSearch />
      {queue.length > 1 && <p className="karaoke-note">{queue.length} sugestões na fila</p>}
    </Panel>
  )
}

export function NightBoard({ view: { people, results } }: ScreenProps) {
  return (
    <Panel icon="trophy" title="Placar da noite">
      <Scoreboard>
        {rankedCrew(people).map((person, at) => {
          const result = results?.find(({ id }) => id === person.id)
          return (
            <PlayerRow
              key={person.id}
              userId={person.id}
              className="karaoke-row"
              style={cssVars({ wait: `${FIRST_ROW_MS + ROW_STEP_MS * at}ms` })}
              figure={<PlayerAvatar userId={person.id} size={28} />}
              detail={recordText(person)}
              points={person.pts}
              {...placeProps(person, at)}
            >
              {result && <span className="night-gain">+{result.pts}</span>}
            </PlayerRow>
          )
        })}
      </Scoreboard>
    </Panel>
  )
}
