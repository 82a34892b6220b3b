/** Tells for each key whether it is time again. */
export function atMostEvery(ms: number): (key: string) => boolean {
  const last = new Map<string, number>()
  return (key) => {
    const now = Date.now()
    if (now - (last.get(key) ?? -Infinity) <= ms) return false
    last.set(key, now)
    return true
  }
}
