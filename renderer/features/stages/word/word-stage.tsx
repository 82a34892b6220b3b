import { Chip } from '#core/ui/play/facts.tsx'
import { RingClock } from '#core/ui/play/ring-clock.tsx'
import type { WordView } from '#shared/call-games/word-view.ts'
import { WORD_RULES } from '#shared/call-games/word.ts'
import { useMyId } from '../kit/players.tsx'
import { ClosedStage, StageFrame } from '../kit/stage-frame.tsx'
import { closeWord, useWord } from './client.ts'
import { lapOf } from './laps.ts'
import { WordEnd } from './lobby/word-end.tsx'
import { WordLobby } from './lobby/word-lobby.tsx'
import { WordPlayView } from './play/play-view.tsx'
import { ChooseWordView } from './turn/choose-word-view.tsx'
import { ChooserWaitView, LateJoinView, RevealView } from './turn/waiting-views.tsx'
import { WatchView } from './turn/watch-view.tsx'
import { TENSE_SECONDS } from './word-pet.tsx'
import './word-stage.css'

const LEAVE = { title: 'Sai só você; o jogo acaba quando todo mundo sair', run: closeWord, danger: true }

const LOGO = (
  <>
    <span className="word-logo" role="img" aria-label="Bramblo">
      {Array.from('BRAMBLO', (letter, at) => (
        <span key={at} className="letter" data-mark={'gy'[at] ?? 'plain'}>
          {letter}
        </span>
      ))}
    </span>
    letras
  </>
)

export function WordStage() {
  const view = useWord((word) => word.v)
  if (!view) return <ClosedStage mood="word">O Bramblo Letras foi fechado.</ClosedStage>
  const { phase, config } = view
  const seconds = phaseSeconds(view)
  return (
    <StageFrame
      mood="word"
      name="Bramblo Letras"
      className="word-stage"
      phase={phase}
      logo={LOGO}
      leave={LEAVE}
      end={seconds !== null && <WordClock total={seconds} />}
      chips={
        <>
          {seconds !== null && <TurnChip view={view} />}
          {phase !== 'lobby' && config.specials && (
            <Chip icon="sparkle" className="word-specials-chip">
              Especiais
            </Chip>
          )}
        </>
      }
    >
      <PhaseView key={view.turn} view={view} />
    </StageFrame>
  )
}

/** Null outside a turn. */
function phaseSeconds({ phase, config }: WordView): number | null {
  if (phase === 'choose') return WORD_RULES.CHOOSE_MS / 1000
  if (phase === 'reveal') return WORD_RULES.REVEAL_MS / 1000
  return phase === 'play' ? config.seconds : null
}

function WordClock({ total }: { total: number }) {
  return <RingClock deadline={useWord((word) => word.d)} total={total} soonAt={TENSE_SECONDS} />
}

function TurnChip({ view }: { view: WordView }) {
  const { turnsPerLap, lap, turnInLap } = lapOf(view)
  const { rounds } = view.config
  return (
    <Chip>
      Vez {turnInLap + 1} de {turnsPerLap}
      {rounds > 1 && ` · volta ${lap + 1}/${rounds}`}
    </Chip>
  )
}

function PhaseView({ view }: { view: WordView }) {
  const isChooser = useMyId() === view.chooserId
  switch (view.phase) {
    case 'lobby':
      return <WordLobby view={view} />
    case 'choose':
      return isChooser ? <ChooseWordView view={view} /> : <ChooserWaitView view={view} />
    case 'play':
      if (isChooser) return <WatchView view={view} />
      return view.mine ? <WordPlayView view={view} mine={view.mine} /> : <LateJoinView view={view} />
    case 'reveal':
      return <RevealView view={view} />
    case 'end':
      return <WordEnd view={view} />
  }
}
