import { cssVars } from '#core/ui/play/style.ts'
import { TABLE_REACTIONS } from '#shared/casino/blackjack.ts'
import { sendReaction } from '../actions.ts'
import { useBets } from '../store.ts'

/** Open to spectators, too. */
export function TableReactionBar() {
  return (
    <div className="table-reactions" role="group" aria-label="Reações da mesa de blackjack">
      {TABLE_REACTIONS.map((emoji) => (
        <button
          key={emoji}
          type="button"
          className="icon-btn"
          title={`Reagir com ${emoji}`}
          onClick={() => void sendReaction(emoji)}
        >
          {emoji}
        </button>
      ))}
    </div>
  )
}

/** The same reaction drifts the same way on every screen. */
export function reactionDrift(id: string): { sway: string; rise: string } {
  let hash = 0
  for (let at = 0; at < id.length; at++) hash = (Math.imul(31, hash) + id.charCodeAt(at)) >>> 0
  return { sway: `${((hash % 5) - 2) * 9}px`, rise: `${150 + (hash % 4) * 14}px` }
}

export function ReactionStream() {
  const reactions = useBets((bets) => bets.reactions)
  return (
    <div className="reaction-stream" aria-live="polite">
      {reactions.map(({ id, emoji }) => (
        <span key={id} style={cssVars(reactionDrift(id))}>
          {emoji}
        </span>
      ))}
    </div>
  )
}
