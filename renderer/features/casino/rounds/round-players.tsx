import { memo } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import { PlayerDot } from '#core/ui/play/facts.tsx'
import { classes } from '#core/ui/play/style.ts'
import type { TablePlayer } from '#shared/casino/records.ts'
import { playerColor } from './colors.ts'
import './rounds.css'

interface RoundPlayersProps {
  players: readonly TablePlayer[]
  myId: string
  /** Of the pets. */
  size: number
}

export function RoundPlayers({ players, myId, size }: RoundPlayersProps) {
  return (
    <ul className="round-players" aria-label="Na mesa">
      {players.map((player) => (
        <li
          key={player.userId}
          className={classes(
            'play-chip',
            player.userId === myId && 'mine',
            player.ready && player.payout === null && 'ready',
          )}
          title={`${player.name}: ${formatAmount(player.total)}`}
        >
          <PlayerDot tone={playerColor(player.color)} />
          <Figure player={player} size={size} />
          <span className="cut">{player.userId === myId ? 'Você' : player.name}</span> ·{' '}
          <b>{formatAmount(player.total)}</b>
          {player.payout !== null && (
            <b className="round-payout" data-won={player.payout > 0 || undefined}>
              {player.payout > 0 ? `+${formatAmount(player.payout)}` : '0'}
            </b>
          )}
        </li>
      ))}
    </ul>
  )
}

const looksAlike = (a: { player: TablePlayer }, b: { player: TablePlayer }) =>
  JSON.stringify([a.player.appearance, a.player.accessories]) ===
  JSON.stringify([b.player.appearance, b.player.accessories])

/** Each record of the table brings the same looks anew. */
const Figure = memo(function Figure({ player, size }: { player: TablePlayer; size: number }) {
  const { appearance, accessories } = player
  return appearance && <PetFigure appearance={appearance} accessories={accessories} size={size} calm />
}, looksAlike)
