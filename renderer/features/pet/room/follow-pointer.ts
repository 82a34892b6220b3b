/** Follows a pressed pointer over the whole window, until it is let go or taken away. */
export function followPointer(onMove: (event: PointerEvent) => void, onEnd: () => void): void {
  const ending = new AbortController()
  const { signal } = ending
  const end = () => {
    ending.abort()
    onEnd()
  }
  addEventListener('pointermove', onMove, { signal })
  addEventListener('pointerup', end, { signal })
  addEventListener('pointercancel', end, { signal })
}
