/*
 * Shows the open roulette round if there is one and the choice of tables otherwise, so the open
 * round alone decides which screen appears.
 */
import { formatAmount } from '#core/text/amounts.ts'
import { ROULETTE_TABLES } from '#shared/casino/roulette-tables.ts'
import { RoundLobby } from '../rounds/round-lobby.tsx'
import { useOpenRound } from '../rounds/use-round-screen.ts'
import { RouletteTable } from './roulette-table.tsx'

export function RouletteLobby() {
  const table = useOpenRound('roulette')
  // The key makes React mount a fresh table for another id, so one table's chosen chip and glowing
  // numbers don't carry over.
  if (table) return <RouletteTable key={table.id} table={table} />
  return (
    <RoundLobby
      game="roulette"
      title="Roleta Europeia"
      intro="Um zero só, pagamentos oficiais (pleno paga 35 para 1). Escolha a mesa pelo tamanho das fichas."
      tables={ROULETTE_TABLES}
      limitsText={({ maxInside, maxTotal }) =>
        `Pleno até ${formatAmount(maxInside)} · ${formatAmount(maxTotal)} por rodada`
      }
      free="Mesa livre"
    />
  )
}
