/** Its signal ends a transfer of which nothing has moved for so long. Whoever begins one says when it moves and ends. */
export function watchForStall(ms: number) {
  const stalled = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = () => clearTimeout(timer)
  const moves = () => {
    end()
    timer = setTimeout(() => stalled.abort(), ms)
  }
  moves()
  return { signal: stalled.signal, moves, end }
}
