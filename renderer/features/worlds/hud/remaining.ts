/** Rounded up to whole minutes, which are sixty at most: "45 min", "60 min", "1 h 30 min". */
export function formatRemaining(seconds: number): string {
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.ceil((seconds % 3600) / 60)
  if (!hours) return `${Math.max(1, minutes)} min`
  return minutes >= 1 && minutes <= 59 ? `${hours} h ${minutes} min` : `${hours} h`
}
