import { HORSE_TRACKS } from '#shared/casino/horses.ts'
import { RoundLobby } from '../rounds/round-lobby.tsx'
import { useOpenRound } from '../rounds/use-round-screen.ts'
import { HorseRaceTable } from './horse-race-table.tsx'

export function HorseLobby() {
  const table = useOpenRound('horses')
  if (table) return <HorseRaceTable key={table.id} table={table} />
  return (
    <RoundLobby
      game="horses"
      title="Corrida de Cavalos"
      intro="Odds fixas como num hipódromo: o favorito ganha mais vezes e o azarão paga muito mais. Vencedor, Placê (1º ou 2º) e Exata (1º e 2º na ordem)."
      tables={HORSE_TRACKS}
      limitsText={({ maxOutside, maxInside }) => `Cavalo até ${maxOutside} · exata até ${maxInside}`}
      free="Pista livre"
    />
  )
}
