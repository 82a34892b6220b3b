import { useEntities } from '#core/entities/store.ts'
import { usePerson } from '#core/people/person.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { cssVars, shareOf } from '#core/ui/play/style.ts'
import { type CallPool, votesNeeded } from '#shared/call-games/call-bets.ts'
import { AnswerMark, toneOf } from './answer-mark.tsx'

export const useServerOf = ({ channelId }: CallPool) =>
  useEntities(({ channels }) => channels[channelId]?.serverId)

export const votersOf = ({ votes }: CallPool, answer: number): string[] =>
  votes.flatMap(({ userId, choice }) => (choice === answer ? userId : []))

interface PoolAnswersProps {
  pool: CallPool
  /** As it is shown: still `voting` while the votes are counted. */
  phase: CallPool['status']
  userId: string | undefined
  /** Joins or votes; absent where the user can do neither. */
  choose?: (answer: number) => unknown
}

export function PoolAnswers({ pool, phase, userId = '', choose }: PoolAnswersProps) {
  const { options, entries, votes, winner } = pool
  const serverId = useServerOf(pool)
  const need = votesNeeded(entries.length)
  const isVoting = phase === 'voting'
  const isDecided = phase === 'done' && pool.outcome === 'win'
  const showsVotes = isVoting || (phase === 'done' && votes.length > 0)

  return options.map((text, answer) => {
    const pickers = entries.flatMap((entry) => (entry.pick === answer ? entry.userId : []))
    const voters = votersOf(pool, answer)
    const people = isVoting ? voters : pickers
    const isMyVote = isVoting && voters.includes(userId)
    const fill = showsVotes ? shareOf(voters.length, need) : shareOf(pickers.length, entries.length)
    const row = {
      className: 'pool-answer',
      style: { ...toneOf(answer), ...cssVars({ at: fill }) },
      'data-mark': isDecided ? (answer === winner ? 'won' : 'lost') : isMyVote ? 'voted' : undefined,
    }
    const content = (
      <>
        <AnswerMark answer={answer} won={isDecided && answer === winner} />
        <span className="grow">
          <b>{text}</b>
          <small>
            {people.length ? (
              <BettorFaces ids={people} serverId={serverId} />
            ) : isVoting ? (
              'nenhum troféu'
            ) : (
              'ninguém ainda'
            )}
            {pickers.includes(userId) && <em>sua aposta</em>}
          </small>
        </span>
        <span className="pool-count">
          {isVoting && <Icon name="trophy" size={15} />}
          {isVoting ? `${voters.length}/${need}` : pickers.length}
        </span>
      </>
    )
    return choose ? (
      <BusyButton
        key={answer}
        {...row}
        aria-pressed={isVoting ? isMyVote : undefined}
        // Once the last one has joined, the same answers are voted on.
        onClick={() => choose(answer)}
      >
        {content}
      </BusyButton>
    ) : (
      <div key={answer} {...row}>
        {content}
      </div>
    )
  })
}

const MOST_FACES = 5

function BettorFaces({ ids, serverId }: { ids: string[]; serverId: string | undefined }) {
  return (
    <span className="bettor-faces">
      {ids.slice(0, MOST_FACES).map((id) => (
        <BettorFace key={id} userId={id} serverId={serverId} />
      ))}
      {ids.length > MOST_FACES && `+${ids.length - MOST_FACES}`}
    </span>
  )
}

function BettorFace({ userId, serverId }: { userId: string; serverId: string | undefined }) {
  const { user, name } = usePerson(userId, serverId)
  return (
    <span title={name}>
      <UserAvatar user={user} size={18} />
    </span>
  )
}
