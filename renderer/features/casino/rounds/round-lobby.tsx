import { useEffect } from 'react'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { RoundGame, TableLimits } from '#shared/casino/records.ts'
import { goOnPlaying, openRound } from '../actions.ts'
import { useBets } from '../store.ts'
import { ChipRow } from './chip-picker.tsx'
import './rounds.css'

interface RoundLobbyProps {
  game: RoundGame
  title: string
  intro: string
  tables: readonly { id: string; name: string; limits: TableLimits }[]
  limitsText: (limits: TableLimits) => string
  /** Of a table where nobody plays. */
  free: string
}

/** The tables of a game. */
export function RoundLobby({ game, title, intro, tables, limitsText, free }: RoundLobbyProps) {
  const lobby = useBets(({ rounds }) => rounds[game])
  useEffect(() => goOnPlaying(game, lobby.playingAt), [game, lobby.playingAt])
  return (
    <div className="round-lobby">
      <header>
        <h3>{title}</h3>
        <p>{intro}</p>
      </header>
      <div className="round-tables">
        {tables.map(({ id, name, limits }) => {
          const players = lobby.tables.find((table) => table.id === id)?.players ?? 0
          return (
            <Piece key={id} onClick={() => openRound(game, id)}>
              <b>{name}</b>
              <ChipRow chips={limits.chips} />
              <span>{limitsText(limits)}</span>
              <small>{players ? `${players} apostando` : free}</small>
            </Piece>
          )
        })}
      </div>
    </div>
  )
}
