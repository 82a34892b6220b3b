import { PetFigure } from '#art/pet/pet-figure.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { NameTag } from '#core/ui/play/seats.tsx'
import { classes } from '#core/ui/play/style.ts'
import type {
  BlackjackHand as Hand,
  BlackjackSeat,
  BlackjackStatus,
  BlackjackTable,
} from '#shared/casino/records.ts'
import { chipStyle } from '../rounds/chip-picker.tsx'
import { gainOf } from '../widgets/amounts.ts'
import { BlackjackHand } from './cards.tsx'
import { activeHand } from './turn.ts'

const SEAT_STATUS_LABELS: Record<BlackjackStatus, [text: string, tone: string]> = {
  idle: ['Sem aposta', 'var(--toy-grey)'],
  bet: ['Apostou', 'var(--toy-blue)'],
  playing: ['Jogando', 'var(--toy-yellow)'],
  stood: ['Parou', 'var(--toy-grey)'],
  bust: ['Estourou', 'var(--toy-red)'],
  blackjack: ['Blackjack!', 'var(--toy-green)'],
  won: ['Ganhou', 'var(--toy-green)'],
  lost: ['Perdeu', 'var(--toy-red)'],
  push: ['Empate', 'var(--toy-blue)'],
}

const MOODS: Partial<Record<BlackjackStatus, string>> = {
  won: 'excited',
  blackjack: 'excited',
  lost: 'sad',
  bust: 'sad',
}

interface TableSeatProps {
  table: BlackjackTable
  seat: BlackjackSeat | null
  index: number
  isMine: boolean
  /** None while nobody can sit down. */
  onSit: (() => void) | undefined
  hint: string
}

export function TableSeat({ table, seat, index, isMine, onSit, hint }: TableSeatProps) {
  if (!seat)
    return (
      <button type="button" className="free-seat" title={hint} disabled={!onSit} onClick={onSit}>
        Lugar {index + 1}
      </button>
    )
  const { bet, doubled, appearance, accessories, status, name, splitHand } = seat
  const hasTurn = table.phase === 'playing' && table.activeSeat === index
  const mustAct = isMine && hasTurn && activeHand(seat).status === 'playing'
  const isActive = (hand: 0 | 1) => table.phase === 'playing' && (seat.activeHand ?? 0) === hand
  return (
    <div className={classes('taken-seat', isMine && 'mine', mustAct ? 'is-active' : hasTurn && 'is-current')}>
      {splitHand ? (
        <div className="split-hands">
          <SplitHand title="Mão 1" hand={seat} isActive={isActive(0)} />
          <SplitHand title="Mão 2" hand={splitHand} isActive={isActive(1)} />
        </div>
      ) : (
        <>
          <BlackjackHand cards={seat.cards} />
          {status !== 'idle' && <StatusTag hand={seat} />}
        </>
      )}
      <span className="seat-bet">
        {appearance && (
          <PetFigure appearance={appearance} accessories={accessories} size={34} mood={MOODS[status]} calm />
        )}
        {bet > 0 ? (
          <span className="bet-chip" style={chipStyle(bet)} title={`Aposta: ${formatAmount(bet)}`}>
            <span className={classes(formatAmount(bet).length > 3 && 'is-long')}>{formatAmount(bet)}</span>
            {doubled && <small>×2</small>}
          </span>
        ) : (
          <i className="no-bet" />
        )}
      </span>
      <NameTag name={isMine ? 'Você' : name} isMe={isMine} />
      {hasTurn && (
        <Tag className="seat-turn" tone="var(--toy-yellow)">
          {isMine ? 'Sua vez' : 'Pensando...'}
        </Tag>
      )}
    </div>
  )
}

function SplitHand({ title, hand, isActive }: { title: string; hand: Hand; isActive: boolean }) {
  return (
    <div className={classes('split-hand', isActive && 'is-active')}>
      <small>
        {title} ({formatAmount(hand.bet)})
      </small>
      <BlackjackHand cards={hand.cards} />
      {hand.status !== 'idle' && <StatusTag hand={hand} />}
    </div>
  )
}

function StatusTag({ hand }: { hand: Hand }) {
  const { status } = hand
  const [text, tone] = SEAT_STATUS_LABELS[status]
  const gain = gainOf(hand)
  return (
    <Tag key={status} className="play-pop" tone={tone}>
      {text}
      {gain > 0 && ` +${formatAmount(gain)}`}
    </Tag>
  )
}
