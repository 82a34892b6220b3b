import type { TableBets } from './use-table-bets.ts'

interface Change {
  label: string
  title?: string
  isPossible: (bets: TableBets) => boolean
}

/** What can be done to all of the user's chips at once. */
const CHANGES = {
  undo: { label: 'Desfazer', title: 'Desfazer a última ficha', isPossible: ({ canUndo }) => canUndo },
  clear: { label: 'Limpar', isPossible: ({ total }) => total > 0 },
  repeat: {
    label: 'Repetir',
    title: 'As mesmas fichas da rodada anterior',
    isPossible: ({ canRepeat }) => canRepeat,
  },
  double: { label: 'Dobrar', isPossible: ({ total }) => total > 0 },
} satisfies Record<string, Change>

interface BetChangesProps {
  bets: TableBets
  changes: readonly (keyof typeof CHANGES)[]
}

export function BetChanges({ bets, changes }: BetChangesProps) {
  return changes.map((change) => {
    const { label, title, isPossible }: Change = CHANGES[change]
    return (
      <button
        key={change}
        type="button"
        className="btn sm secondary"
        title={title}
        disabled={!bets.betting || !isPossible(bets)}
        onClick={() => bets[change]()}
      >
        {label}
      </button>
    )
  })
}
