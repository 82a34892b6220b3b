import { useLayoutEffect, useState } from 'react'

export interface Size {
  width: number
  height: number
}

/** Less is not worth a new layout, and could swing with a scroll bar. */
const LEAST_CHANGE_PX = 2

/** The size of the element that gets the returned `ref`; `guess` until it has one. */
export function useElementSize(guess: Size): [ref: (element: Element | null) => void, size: Size] {
  const [element, setElement] = useState<Element | null>(null)
  const [size, setSize] = useState(guess)
  useLayoutEffect(() => {
    if (!element) return
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = element
      if (!width) return
      setSize((held) =>
        Math.max(Math.abs(held.width - width), Math.abs(held.height - height)) > LEAST_CHANGE_PX
          ? { width, height }
          : held,
      )
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(element)
    return () => observer.disconnect()
  }, [element])
  return [setElement, size]
}
