import { Icon } from '#core/ui/controls/icon.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Podium, PodiumSpot } from '#core/ui/play/podium.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { KaraokeResult } from '#shared/call-games/karaoke-view.ts'
import { PlayerAvatar, PlayerName, PlayerRow } from '../../kit/players.tsx'
import { ModeChip, type ScreenProps, singerColor, SongCover, SongName } from '../parts.tsx'
import { CountingNumber, lyricShare, praiseOf } from './scores.tsx'
import { MyResult, NightBoard, WatchedResult, WhatNext } from './side-panels.tsx'
import './results.css'

const PLACES = [1, 2, 3]
const [FIRST_ROW_MS, ROW_STEP_MS] = [500, 70]

const CONFETTI = (
  <div className="play-sprinkles karaoke-confetti" aria-hidden="true">
    {Array.from({ length: 28 }, (_, at) => (
      <i
        key={at}
        style={cssVars({
          i: at,
          x: ((at * 37) % 100) / 100,
          wait: `${(at % 7) * 350}ms`,
          tone: singerColor(at),
        })}
      />
    ))}
  </div>
)

export function KaraokeResults({ view, me }: ScreenProps) {
  const { song, config } = view
  const results = view.results ?? []
  const myPlace = results.findIndex(({ id }) => id === me)
  return (
    <StageBody className="karaoke-results">
      <div className="stage-main">
        {song && (
          <header className="song-bar">
            <SongCover song={song} />
            <SongName over="Resultado" title={song.title}>
              {song.artist}
            </SongName>
            <ModeChip mode={config.mode} />
          </header>
        )}
        <Podium>
          {PLACES.map((place) => (
            <Step key={place} place={place} result={results[place - 1]} me={me} />
          ))}
        </Podium>
        {results.length > 0 && (
          <Scoreboard>
            {results.map((result, at) => (
              <ResultRow
                key={result.id}
                result={result}
                at={at}
                tone={singerColor(view.singers.indexOf(result.id))}
              />
            ))}
          </Scoreboard>
        )}
        {config.mode === 'memoria' && (
          <p className="karaoke-note">De cor: no placar da noite cada nota vale 20% a mais.</p>
        )}
      </div>
      <div className="karaoke-results-side">
        {myPlace < 0 ? (
          <WatchedResult winner={results[0]} />
        ) : (
          <MyResult result={results[myPlace]} place={myPlace} total={results.length} />
        )}
        <WhatNext view={view} me={me} />
        <NightBoard view={view} me={me} />
      </div>
      {CONFETTI}
    </StageBody>
  )
}

function Step({ place, result, me }: { place: number; result?: KaraokeResult; me: string }) {
  if (!result)
    return (
      <PodiumSpot place={place} name="vaga">
        <Icon name="mic" className="podium-vacant" size={24} />
      </PodiumSpot>
    )
  const { id, score } = result
  return (
    <PodiumSpot
      place={place}
      name={<PlayerName userId={id} />}
      isMe={id === me}
      points={<small>{lyricShare(result)}% da letra</small>}
    >
      <PlayerAvatar userId={id} size={place === 1 ? 76 : 58} />
      <p className="podium-score">
        <b className="play-shout">
          <CountingNumber key={score} to={score} />
        </b>
        {praiseOf(score)}
      </p>
    </PodiumSpot>
  )
}

function ResultRow({ result, at, tone }: { result: KaraokeResult; at: number; tone?: string }) {
  const { id, score, hit, words, streak, full, lines } = result
  return (
    <PlayerRow
      userId={id}
      className="karaoke-row result-row"
      style={cssVars({ wait: `${FIRST_ROW_MS + ROW_STEP_MS * at}ms` })}
      place={at + 1}
      detail={praiseOf(score)}
      points={score}
    >
      <span className="result-figure" title="Palavras certas">
        <Icon name="check" size={14} />
        {Math.round(hit)}/{words}
      </span>
      <span className="result-figure" title="Maior sequência de palavras certas">
        <Icon name="bolt" size={14} />
        {streak}
      </span>
      <span className="result-figure" title="Frases inteiras">
        <Icon name="listMusic" size={14} />
        {full}/{lines}
      </span>
      <Meter label="Nota" value={score} max={100} tone={tone} thin />
    </PlayerRow>
  )
}
