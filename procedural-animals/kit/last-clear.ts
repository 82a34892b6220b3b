/** The farthest from `clear` toward `blocked` that still clears, to within so many halvings. */
export function lastClear(
  clear: number,
  blocked: number,
  halvings: number,
  clears: (x: number) => boolean,
): number {
  let [free, held] = [clear, blocked]
  for (let i = 0; i < halvings; i++) {
    const middle = (free + held) / 2
    if (clears(middle)) free = middle
    else held = middle
  }
  return free
}
