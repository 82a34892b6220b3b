import { Icon } from '#core/ui/controls/icon.tsx'
import { useBets } from '../store.ts'

/** In the panel's head: shows the history in place of the games, and the games again. */
export function HistoryButton() {
  const isOn = useBets(({ hv }) => hv)
  return (
    <button
      type="button"
      className="btn sm secondary history-button"
      title="Como você está indo nas apostas"
      aria-pressed={isOn}
      onClick={() => useBets.setState({ hv: !isOn })}
    >
      <Icon name="activity" size={16} /> Histórico
    </button>
  )
}
