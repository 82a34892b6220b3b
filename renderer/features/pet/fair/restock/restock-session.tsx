import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { errorText } from '#core/net/errors.ts'
import { useGameShown } from '#core/ui/play/playing.ts'
import { Cover } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import {
  findStallType,
  type RestockResult,
  type RestockSessionInfo,
  type StallTypeId,
} from '#shared/pet/stalls.ts'
import { useCalmMode } from '../../state/store.ts'
import { later } from '../../state/timers.ts'
import { SceneDialog } from '../../widgets/scene-dialog.tsx'
import { completeRestock } from '../actions.ts'
import { CrateIcon } from '../games/icons.tsx'
import { minigameOf } from '../games/minigames.ts'
import { IntroCard } from './intro-card.tsx'
import { FailedCard, ResultCard } from './result-card.tsx'
import './restock.css'

const COUNT_MS = 750

type Phase = 'intro' | 'count' | 'play' | 'sending' | 'result'

interface RestockSessionProps {
  session: RestockSessionInfo
  onFinished: (result: RestockResult) => void
  /** Left without a result. */
  onCancel: () => void
}

/** One game for one stall, from its rules to what it restocked. */
export function RestockSession({ session, onFinished, onCancel }: RestockSessionProps) {
  const { sessionId, gameKind, stallType, level = 1 } = session
  const [phase, setPhase] = useState<Phase>('intro')
  const [count, setCount] = useState(3)
  const [outcome, setOutcome] = useState<{ result?: RestockResult; error?: string }>({})
  const root = useRef<HTMLDivElement>(null)
  const { title, subtitle, Game, ...rules } = minigameOf(gameKind)
  const stall = findStallType(stallType)
  const canLeave = phase === 'intro' || phase === 'count' || phase === 'play'
  const start = () => setPhase('count')
  useGameShown('dialog', phase === 'count' || phase === 'play')

  useEffect(() => {
    if (phase !== 'count') return
    return later(COUNT_MS, () => (count > 1 ? setCount(count - 1) : setPhase('play')))
  }, [phase, count])

  // The start button took the focus with it; without one inside, the keys would go to the panel behind.
  useEffect(() => {
    if (phase === 'count') root.current?.focus({ preventScroll: true })
  }, [phase])

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const isStart = event.key === 'Enter' || event.key === ' '
    // A button that has the focus hears it itself.
    if (phase !== 'intro' || !isStart || event.repeat || event.target !== root.current) return
    event.preventDefault()
    start()
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKey(event)
    addEventListener('keydown', listen, true)
    return () => removeEventListener('keydown', listen, true)
  }, [])

  async function send(score: number): Promise<void> {
    setPhase('sending')
    try {
      setOutcome({ result: await completeRestock(sessionId, score) })
    } catch (error) {
      setOutcome({ error: errorText(error) || 'Falha ao validar o reabastecimento' })
    }
    setPhase('result')
  }

  return (
    <SceneDialog
      ref={root}
      label={title}
      className="restock"
      mood="village"
      calm={useCalmMode()}
      onEscape={() => canLeave && onCancel()}
    >
      <header className="play-head">
        <span className="restock-tile" style={cssVars({ tone: stall?.color })}>
          <CrateIcon size={24} />
        </span>
        <div className="restock-title">
          <h2 className="play-logo">
            {title}
            {stall && ` · Barraca de ${stall.name}`}
          </h2>
          <p>{subtitle}</p>
        </div>
        {canLeave && (
          <div className="play-head-end">
            <button
              type="button"
              className="btn sm secondary"
              aria-label="Sair"
              title="Sair do minigame (Esc)"
              onClick={onCancel}
            >
              <Icon name="x" size={16} />
              Sair
            </button>
          </div>
        )}
      </header>
      {outcome.error && (
        <p className="restock-error" role="alert">
          {outcome.error}
        </p>
      )}
      <div className="restock-board play-ground">
        <Game
          key={sessionId}
          stallType={stall ? (stallType as StallTypeId) : 'frutas'}
          level={level}
          running={phase === 'play'}
          onFinish={(score) => void send(score)}
        />
        {phase === 'intro' && <IntroCard {...{ title, level, ...rules }} onStart={start} />}
        {phase === 'count' && (
          <div className="play-cover restock-count" role="status">
            <p key={count} className="play-shout play-countdown">
              {count}
            </p>
          </div>
        )}
        {phase === 'sending' && (
          <Cover className="restock-card" role="status">
            <Spinner large />
            <p>Conferindo o estoque com o feirante...</p>
          </Cover>
        )}
        {phase === 'result' &&
          (outcome.result ? (
            <ResultCard result={outcome.result} onLeave={onFinished} />
          ) : (
            <FailedCard onLeave={onCancel} />
          ))}
      </div>
    </SceneDialog>
  )
}
