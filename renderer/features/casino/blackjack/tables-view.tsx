import { useEffect, useRef } from 'react'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { closeTable, loadBets, openTable } from '../actions.ts'
import { useBets } from '../store.ts'
import { BlackjackTableCard } from './table-card.tsx'
import { BlackjackTableScreen } from './table-screen.tsx'
import './tables-view.css'

/** The three tables, or the one that is open. */
export function BlackjackTablesView() {
  const tables = useBets((bets) => bets.tables)
  const error = useBets((bets) => bets.loadError)
  const table = useBets((bets) => bets.table)
  const seatedAt = useBets((bets) => bets.seatedAt)
  // Whoever looks at the list again doesn't want to be taken back to their seat.
  const left = useRef<string | null>(null)
  useEffect(() => {
    if (seatedAt && seatedAt !== left.current && !useBets.getState().table) void openTable(seatedAt)
  }, [seatedAt])
  useEffect(() => {
    // Still open from the last visit: nobody told how it went on.
    const { table: held } = useBets.getState()
    if (held) void openTable(held.id)
  }, [])

  if (table)
    return (
      <BlackjackTableScreen
        key={table.id}
        table={table}
        onBack={() => {
          left.current = table.id
          closeTable()
          void loadBets()
        }}
      />
    )
  if (!tables.length && error === null)
    return <EmptyState mascot="dormindo" title="Nenhuma mesa aberta agora" />
  if (!tables.length)
    return (
      <Loaded from={{ value: undefined, loading: false, error: error ?? null, reload: loadBets }}>
        {() => null}
      </Loaded>
    )
  return (
    <div className="blackjack-tables">
      {tables.map((entry) => (
        <BlackjackTableCard key={entry.id} table={entry} onSelect={() => openTable(entry.id)} />
      ))}
    </div>
  )
}
