import type { WordView } from '#shared/call-games/word-view.ts'
import { PlayerAvatar, PlayerName } from '../../kit/players.tsx'
import { lapOf } from '../laps.ts'

/** Who chooses in this lap. */
export function TurnOrder({ view }: { view: WordView }) {
  const { turnsPerLap, lap, turnInLap } = lapOf(view)
  const { rounds } = view.config
  const choosers = view.schedule.slice(lap * turnsPerLap, (lap + 1) * turnsPerLap)
  if (!choosers.length) return null
  return (
    <div className="turn-order">
      <h4>Ordem{rounds > 1 && ` · volta ${lap + 1} de ${rounds}`}</h4>
      <ol>
        {choosers.map((userId, at) => (
          <li
            key={at}
            aria-current={at === turnInLap ? 'step' : undefined}
            data-past={at < turnInLap || undefined}
          >
            <PlayerAvatar userId={userId} size={30} />
            <span className="cut">
              <PlayerName userId={userId} />
            </span>
          </li>
        ))}
      </ol>
    </div>
  )
}
