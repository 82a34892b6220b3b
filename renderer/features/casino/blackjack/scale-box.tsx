import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { clamp } from '#shared/numbers.ts'

interface ScaleBoxProps {
  /** The width for which the content is drawn. */
  designWidth: number
  maxScale?: number
  /** Left free under it. */
  bottom?: number
  children: ReactNode
}

const LEAST_SCALE = 0.5
const LEAST_HEIGHT = 200

function findScrollParent(element: HTMLElement): HTMLElement | null {
  for (let parent = element.parentElement; parent; parent = parent.parentElement)
    if (/auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent
  return null
}

/** How far down a box may reach. */
function lowerEdge(scroller: HTMLElement | null): number {
  if (!scroller) return window.innerHeight
  const padding = Number.parseFloat(getComputedStyle(scroller).paddingBottom) || 0
  return scroller.getBoundingClientRect().top + scroller.clientHeight - padding
}

/** Draws a stage of fixed width as large as the room around it allows. */
export function ScaleBox({ designWidth, maxScale = 1.9, bottom = 12, children }: ScaleBoxProps) {
  const outer = useRef<HTMLDivElement>(null)
  const inner = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const [box, content] = [outer.current!, inner.current!]
    const scroller = findScrollParent(box)
    const shown = { scale: 0, height: 0 }
    const fit = () => {
      const height = Math.max(1, content.offsetHeight)
      const room = lowerEdge(scroller) - box.getBoundingClientRect().top - bottom
      const fitting = Math.min(box.clientWidth / designWidth, Math.max(LEAST_HEIGHT, room) / height)
      const scale = clamp(fitting, LEAST_SCALE, maxScale)
      // Smaller changes could swing with a scroll bar.
      if (Math.abs(scale - shown.scale) < 0.01 && Math.abs(height - shown.height) < 1) return
      Object.assign(shown, { scale, height })
      content.style.scale = `${scale}`
      box.style.height = `${height * scale}px`
    }
    fit()
    const observer = new ResizeObserver(fit)
    for (const element of [box, content, scroller]) if (element) observer.observe(element)
    window.addEventListener('resize', fit)
    return () => {
      observer.disconnect()
      window.removeEventListener('resize', fit)
    }
  }, [designWidth, maxScale, bottom])
  return (
    <div ref={outer} className="scale-box">
      <div ref={inner} style={{ width: designWidth, marginLeft: -designWidth / 2 }}>
        {children}
      </div>
    </div>
  )
}
