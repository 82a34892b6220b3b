/** Tells for each key whether it is time again. */
export function atMostEvery(ms: number): (key: string) => boolean {
  const last = new Map<string, number>()
  return (key) => {
    const now = performance.now()
    if (now - (last.get(key) ?? -Infinity) <= ms) return false
    last.set(key, now)
    return true
  }
}

/** Tells whether there is room for one more, and counts it if so. */
export function atMostWithin(count: number, ms: number): () => boolean {
  let times: number[] = []
  return () => {
    const now = performance.now()
    times = times.filter((time) => now - time < ms)
    if (times.length >= count) return false
    times.push(now)
    return true
  }
}
