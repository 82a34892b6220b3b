import { type CSSProperties, type ReactNode, useEffect, useState } from 'react'
import './long-list.css'

const BLOCK = 40

interface LongListProps<T> {
  items: readonly T[]
  /** What a row is usually high, in pixels. */
  rowHeight: number
  children: (item: T) => ReactNode
}

/**
 * A list that may have a thousand rows: those that fill the window are there at once, the others as soon as there is
 * time, and blocks out of sight are neither laid out nor painted.
 */
export function LongList<T>({ items, rowHeight, children }: LongListProps<T>) {
  const [isWhole, setWhole] = useState(false)
  useEffect(() => void requestIdleCallback(() => setWhole(true), { timeout: 1000 }), [])
  const shown = isWhole ? items : items.slice(0, Math.ceil(innerHeight / rowHeight))
  const starts = Array.from({ length: Math.ceil(shown.length / BLOCK) }, (_, at) => at * BLOCK)
  return starts.map((start) => {
    const rows = shown.slice(start, start + BLOCK)
    const style = { '--height': `${rows.length * rowHeight}px` } as CSSProperties
    return (
      <div key={start} className="long-list-block" style={style}>
        {rows.map(children)}
      </div>
    )
  })
}
