import { type CSSProperties, type ReactNode, memo, useEffect, useState } from 'react'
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

interface BlockProps<T> {
  items: readonly T[]
  start: number
  children: (item: T) => ReactNode
}
/** Kept when another block joins it. */
const Block = memo(({ items, start, children }: BlockProps<any>) =>
  items.slice(start, start + BLOCK).map(children),
)

/**
 * For heavy things, such as cards with pictures in a grid, whose style lets those out of sight rest. The first block is
 * there at once, and one joins it whenever there is time: a thousand at once would stop the window for seconds.
 */
export function Growing<T>({ items, children }: Omit<BlockProps<T>, 'start'>) {
  const [blocks, setBlocks] = useState(1)
  const isWhole = blocks * BLOCK >= items.length
  useEffect(() => {
    if (isWhole) return
    const next = requestIdleCallback(() => setBlocks(blocks + 1), { timeout: 1000 })
    return () => cancelIdleCallback(next)
  }, [blocks, isWhole])
  return Array.from({ length: blocks }, (_, at) => (
    <Block key={at} start={at * BLOCK} {...{ items, children }} />
  ))
}
