import { type CSSProperties, useEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { afterSeenFor } from '#core/graphics/frames.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isWriting } from '#core/ui/layers/keyboard.ts'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { useLayer } from '#core/ui/layers/layers.ts'
import { useIsPlaying } from '#core/ui/play/playing.ts'
import type { SportsTicket } from '#shared/casino/sports-records.ts'
import { roundCents } from '#shared/numbers.ts'
import { chipsText } from '../widgets/amounts.ts'
import { marketName } from './market-facts.ts'
import { nextResult } from './results.ts'
import { useSportsBets } from './store.ts'
import { TeamCrest } from './team-crest.tsx'
import './results-popup.css'

const LOSS_MS = 4_000
const REFUND_MS = 5_000
const PARTICLES = Array.from({ length: 14 }, (_, at) => ({
  '--angle': `${(at / 14) * 360}deg`,
  '--distance': `${90 + (at % 4) * 26}px`,
  animationDelay: `${(at % 5) * 40}ms`,
})) as CSSProperties[]

/** Tells how the user's sports bets ended, one after the other. */
export function SportsResultPopup() {
  const bet = useSportsBets(({ r }) => r[0])
  // A win covers the screen.
  const isPlaying = useIsPlaying()
  if (!bet || (isPlaying && bet.s === 'won')) return null
  const Result = bet.s === 'won' ? Win : Note
  return createPortal(<Result key={bet.id} bet={bet} />, layerRoot())
}

function Win({ bet }: { bet: SportsTicket }) {
  const { a: stake, pay, title, home, away, score, ol } = bet
  const waiting = useSportsBets(({ r }) => r.length - 1)
  const layer = useRef<HTMLDivElement>(null)
  const button = useRef<HTMLButtonElement>(null)
  useLayer(layer, { close: nextResult })
  useEffect(() => {
    // Their Enter would close it unread.
    if (!isWriting()) button.current?.focus()
  }, [])
  const payout = pay ?? 0
  return (
    <div
      ref={layer}
      className="sports-win"
      role="dialog"
      aria-modal="true"
      aria-label="Você ganhou"
      tabIndex={-1}
    >
      <div className="sports-win-card">
        <div className="sports-win-burst" aria-hidden="true">
          {PARTICLES.map((style, at) => (
            <i key={at} style={style} />
          ))}
        </div>
        <h2>Acertou!</h2>
        {home && away ? (
          <p className="sports-win-score">
            <TeamCrest team={home} size={36} />
            {score && (
              <b>
                {score.h} x {score.a}
              </b>
            )}
            <TeamCrest team={away} size={36} />
          </p>
        ) : (
          <p>{title}</p>
        )}
        <p>
          <strong>{ol}</strong>
          <small className="muted">{marketName(bet.mk)}</small>
        </p>
        <p className="sports-win-gain">
          <Icon name="chip" size={28} />+{formatAmount(roundCents(payout - stake))}
        </p>
        <p className="muted small">
          Apostou {formatAmount(stake)}, voltaram {formatAmount(payout)}. Já está nas suas fichas.
        </p>
        <button ref={button} type="button" className="btn wide" onClick={nextResult}>
          {waiting > 0 ? `Próximo (${waiting})` : 'Oba!'}
        </button>
      </div>
    </div>
  )
}

/** A loss or a refund, which goes by itself. */
function Note({ bet }: { bet: SportsTicket }) {
  const isRefund = bet.s === 'refunded'
  useEffect(() => afterSeenFor(isRefund ? REFUND_MS : LOSS_MS, nextResult), [isRefund])
  return (
    <div className="sports-note" role="status">
      <Icon name={isRefund ? 'undo' : 'x'} size={20} />
      <span className="grow">
        <strong>
          {isRefund ? `Devolvemos ${chipsText(bet.a)}` : `Não foi dessa vez: −${formatAmount(bet.a)}`}
        </strong>
        <small className="muted">{[bet.ol, marketName(bet.mk), bet.title].join(' · ')}</small>
      </span>
      <IconButton icon="x" size={16} label="Fechar" onClick={nextResult} />
    </div>
  )
}
