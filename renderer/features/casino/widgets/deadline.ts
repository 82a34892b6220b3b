import { useSecondsLeft } from '#core/ui/play/time.ts'
import { useBets } from '../store.ts'

/** Whole seconds until a moment of the server's clock; null without one. */
export function useDeadlineSeconds(deadline: number | null | undefined): number | null {
  const offset = useBets((bets) => bets.offset)
  const seconds = useSecondsLeft(deadline && deadline - offset)
  return deadline ? seconds : null
}
