import { type RefObject, useId, useLayoutEffect } from 'react'
import { createStore } from '../../state/store.ts'

/** The corner of the window where toasts lie. */
const CORNER = { width: 314, height: 240 }

/** By panel: how far from the window's right edge it begins. */
const useClaims = createStore<{ claims: Record<string, number> }>(() => ({ claims: {} }))

/** What the toasts leave free at the right, in pixels. */
export const useToastRoom = (): number => useClaims(({ claims }) => Math.max(0, ...Object.values(claims)))

/** While a panel stands in the toasts' corner they appear beside it. `place` changes when it is moved. */
export function useClearOfToasts(panel: RefObject<HTMLElement | null>, place?: string): void {
  const id = useId()
  useLayoutEffect(() => {
    const element = panel.current
    if (!element) return
    const claim = (room: number) =>
      useClaims.setState(({ claims: { [id]: _before, ...others } }) => ({
        claims: room ? { ...others, [id]: room } : others,
      }))
    const sizes = new ResizeObserver(() => {
      const { left, right, top } = element.getBoundingClientRect()
      claim(top < CORNER.height && right > innerWidth - CORNER.width ? innerWidth - left : 0)
    })
    sizes.observe(element)
    return () => {
      sizes.disconnect()
      claim(0)
    }
  }, [panel, id, place])
}
