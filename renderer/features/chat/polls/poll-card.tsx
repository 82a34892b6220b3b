import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { Message, Poll } from '#shared/protocol/records.ts'
import { toggleVote, useWantedVote } from '../actions.ts'
import './poll-card.css'

interface PollCardProps {
  message: Message
  poll: Poll
  canVote: boolean
}

/** Who hasn't voted doesn't see how the others did. */
export function PollCard({ message, poll, canVote }: PollCardProps) {
  const { question, options, multiple, voters } = poll
  const myVotes = useWantedVote(message) ?? poll.myVotes
  const total = options.reduce((sum, { votes }) => sum + votes, 0)
  const hasVoted = myVotes.length > 0
  return (
    <div className="poll-card" role="group" aria-label={`Enquete: ${question}`}>
      <p className="poll-question">
        <Icon name="poll" />
        <b>{question}</b>
      </p>
      <p className="muted small">{multiple ? 'Escolha uma ou mais opções' : 'Escolha uma opção'}</p>
      {options.map(({ id, text, votes }) => {
        const percent = total > 0 ? Math.round((votes / total) * 100) : 0
        const isMine = myVotes.includes(id)
        return (
          <button
            key={id}
            type="button"
            className="poll-option"
            aria-pressed={isMine}
            disabled={!canVote}
            onClick={() => void toggleVote(message, id)}
          >
            <span className="poll-bar" style={{ width: hasVoted ? `${percent}%` : 0 }} />
            <span className="poll-box" data-square={multiple || undefined}>
              {isMine && <Icon name="check" size={13} strokeWidth={3.2} />}
            </span>
            <span className="grow">{text}</span>
            {hasVoted && (
              <small>
                {votes} · {percent}%
              </small>
            )}
          </button>
        )
      })}
      <p className="muted small">
        {voters === 0 ? 'Ninguém votou ainda' : plural(voters, 'pessoa votou', 'pessoas votaram')}
        {!hasVoted && voters > 0 && ' · vote para ver o resultado'}
      </p>
    </div>
  )
}
