import { classes, cssVars } from '#core/ui/play/style.ts'
import { type BlackjackCard, handTotal } from '#shared/casino/blackjack.ts'
import './cards.css'

/** In a box of 24 × 24. */
const SUITS: Record<BlackjackCard['s'], string> = {
  S: 'M12 2C9 7 3 9.5 3 14.3a4.3 4.3 0 0 0 7.6 2.7C10.5 19.2 9.7 21 8 22h8c-1.7-1-2.5-2.8-2.6-5A4.3 4.3 0 0 0 21 14.3C21 9.5 15 7 12 2Z',
  H: 'M12 21.5C6 16.5 2 12.8 2 8.3 2 5 4.4 3 7 3c2.2 0 4 1.2 5 3.2C13 4.2 14.8 3 17 3c2.6 0 5 2 5 5.3 0 4.5-4 8.2-10 13.2Z',
  D: 'M12 1.5 20 12 12 22.5 4 12Z',
  C: 'M12 2a4.7 4.7 0 0 0-4 7.2 4.7 4.7 0 1 0 2.7 7.7C10.6 19.2 9.7 21 8 22h8c-1.7-1-2.6-2.8-2.7-5.1A4.7 4.7 0 1 0 16 9.2 4.7 4.7 0 0 0 12 2Z',
}
const AFTER_MS = 70

export function PlayingCard({ card, index }: { card: BlackjackCard | null; index: number }) {
  const delay = { animationDelay: `${index * AFTER_MS}ms` }
  if (!card)
    return <span className="playing-card is-back" role="img" aria-label="Carta virada" style={delay} />
  const isRed = card.s === 'H' || card.s === 'D'
  return (
    <span className={classes('playing-card', isRed && 'is-red')} role="img" aria-label={card.r} style={delay}>
      {card.r}
      <svg viewBox="0 0 24 24">
        <path d={SUITS[card.s]} fill="currentColor" />
      </svg>
    </span>
  )
}

/** Cards that lie open count; a soft total looks like any other. */
export function BlackjackHand({ cards }: { cards: (BlackjackCard | null)[] }) {
  const open = cards.filter((card) => card !== null)
  return (
    <div className="blackjack-hand" style={cssVars({ cards: cards.length })}>
      {cards.map((card, index) => (
        // The hole card lands anew when it is turned over.
        <PlayingCard key={`${index}${card ? card.r + card.s : ''}`} {...{ card, index }} />
      ))}
      {open.length > 0 && <span className="play-chip">{handTotal(open).total}</span>}
    </div>
  )
}
