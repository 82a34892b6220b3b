import { useEffect } from 'react'

/** Marks an element while the pointer is in use over it; what only then matters can hide meanwhile. */
export function useLiveClass(element: HTMLElement | null, ms = 2200, name = 'is-live'): void {
  useEffect(() => {
    if (!element) return
    const end = new AbortController()
    let timer: ReturnType<typeof setTimeout>
    const rest = () => {
      clearTimeout(timer)
      element.classList.remove(name)
    }
    const wake = () => {
      rest()
      // A game that holds the pointer gets no buttons over it.
      if (document.pointerLockElement) return
      element.classList.add(name)
      timer = setTimeout(rest, ms)
    }
    for (const event of ['pointermove', 'pointerdown', 'wheel'])
      element.addEventListener(event, wake, { passive: true, signal: end.signal })
    // A finger leaves at the end of each touch.
    const onLeave = ({ pointerType }: PointerEvent) => pointerType !== 'touch' && rest()
    element.addEventListener('pointerleave', onLeave, { signal: end.signal })
    return () => {
      end.abort()
      rest()
    }
  }, [element, ms, name])
}
