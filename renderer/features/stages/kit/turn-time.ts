import { formatCountdown } from '#core/ui/play/time.ts'

/** "1 min", "1:30". */
export const formatTurnTime = (seconds: number): string =>
  seconds % 60 ? formatCountdown(seconds * 1000) : `${seconds / 60} min`
