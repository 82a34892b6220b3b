import { type RefObject, useId, useLayoutEffect } from 'react'
import { createStore } from '../../state/store.ts'

/** The corner of the window where toasts lie. */
const CORNER = { width: 314, height: 240 }

/** Where a panel begins and ends, in pixels from the window's right edge. */
interface Claim {
  right: number
  left: number
}
const useClaims = createStore<{ claims: Record<string, Claim> }>(() => ({ claims: {} }))

/** What the toasts leave free at the right, in pixels. One panel may push them onto the next. */
export const useToastRoom = (): number =>
  useClaims(({ claims }) =>
    Object.values(claims)
      .sort((a, b) => a.right - b.right)
      .reduce((room, { right, left }) => (right < room + CORNER.width ? Math.max(room, left) : room), 0),
  )

/** While a panel stands in the toasts' corner they appear beside it. `place` changes when it is moved. */
export function useClearOfToasts(panel: RefObject<HTMLElement | null>, place?: string): void {
  const id = useId()
  useLayoutEffect(() => {
    const element = panel.current
    if (!element) return
    const claim = (room?: Claim) =>
      useClaims.setState(({ claims: { [id]: _before, ...others } }) => ({
        claims: room ? { ...others, [id]: room } : others,
      }))
    const sizes = new ResizeObserver(() => {
      const { left, right, top } = element.getBoundingClientRect()
      claim(top < CORNER.height ? { right: innerWidth - right, left: innerWidth - left } : undefined)
    })
    sizes.observe(element)
    return () => {
      sizes.disconnect()
      claim()
    }
  }, [panel, id, place])
}
