/** This near to the end counts as being there. */
const END_NEAR = 40
/** Rows in sight that are remembered: the first may be deleted. */
const HELD = 4

interface HeldRow {
  row: Element
  /** From the beginning of the content. */
  offset: number
}

export interface ScrollPlace {
  /** The reader is at the end and sees each new message. */
  atEnd: () => boolean
  /** The first row in sight of a reader who isn't at the end. */
  topRow: () => Element | undefined
  /** Whether the list reaches the present: only then its end is followed. */
  follow: (live: boolean) => void
  /** After a change of the rows, before they are painted. */
  restore: () => void
  toEnd: () => void
  /** Until the reader moves, or it is given up with null. */
  keepInMiddle: (row: Element | null) => void
  close: () => void
}

/** Below the header, which a row loses when an older page brings the one that it goes on with. */
function textTop(row: Element): number {
  const head = row.querySelector('.message-head')
  if (head) return head.getBoundingClientRect().bottom
  return (row.querySelector('.message-main') ?? row).getBoundingClientRect().top
}

/** The place of the first element that isn't wholly above an edge. */
function firstBelow(elements: ArrayLike<Element>, edge: number): number {
  let [from, to] = [0, elements.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (elements[middle]!.getBoundingClientRect().bottom > edge) to = middle
    else from = middle + 1
  }
  return from
}

/**
 * Keeps the reader's place in a scroller: whatever grows, shrinks, comes or goes, the rows in sight stay where they are,
 * or the end stays in sight. The browser's own anchoring must be off.
 */
export function keepScrollPlace(
  scroller: HTMLElement,
  content: HTMLElement,
  onMove: () => void,
): ScrollPlace {
  let atEnd = true
  let isLive = true
  let held: HeldRow[] = []
  let middle: Element | null = null
  let known = { top: 0, height: 0 }
  const blocks = content.getElementsByClassName('message-block')

  const offsetOf = (row: Element) => textTop(row) - scroller.getBoundingClientRect().top + scroller.scrollTop

  const isAtEnd = (height = scroller.scrollHeight) =>
    isLive && height - scroller.scrollTop - scroller.clientHeight < END_NEAR

  function note(): void {
    known = { top: scroller.scrollTop, height: scroller.scrollHeight }
    held = []
    if (atEnd) return
    const { top } = scroller.getBoundingClientRect()
    // Block by block: the rows of one that was never in sight may reach over its guessed height.
    const at = firstBelow(blocks, top)
    const rows = [blocks[at], blocks[at + 1]].flatMap((block) => [
      ...(block?.getElementsByClassName('message') ?? []),
    ])
    const from = firstBelow(rows, top)
    held = rows.slice(from, from + HELD).map((row) => ({ row, offset: offsetOf(row) }))
  }

  /** Rows above may have grown since the last look. */
  function putBack(): void {
    const kept = held.find(({ row }) => row.isConnected)
    const moved = kept ? offsetOf(kept.row) - kept.offset : 0
    if (Math.abs(moved) <= 0.5) return
    // Where the content has shrunk below the place, the browser has cut that short: no move of the reader's.
    const { scrollTop, scrollHeight, clientHeight } = scroller
    const wasCut = scrollTop < known.top && scrollHeight - clientHeight - scrollTop < 1
    scroller.scrollTop = (wasCut ? known.top : scrollTop) + moved
  }

  /** Again and again while what surrounds it gets its true height. */
  function putInMiddle(row: Element): void {
    const { top, height } = row.getBoundingClientRect()
    const space = Math.max(0, scroller.clientHeight - height)
    scroller.scrollTop += top - scroller.getBoundingClientRect().top - space / 2
    atEnd = isAtEnd()
  }

  function restore(): void {
    if (middle?.isConnected) putInMiddle(middle)
    else if (atEnd) scroller.scrollTop = scroller.scrollHeight
    else putBack()
    note()
  }

  function onScroll(): void {
    if (Math.abs(scroller.scrollTop - known.top) > 1) middle = null
    if (!atEnd) putBack()
    // What grew below in the meantime doesn't take the reader from the end; only scrolling up does.
    if (!atEnd || scroller.scrollTop < known.top - 1)
      atEnd = isAtEnd(Math.min(known.height, scroller.scrollHeight))
    note()
    onMove()
  }

  const sizes = new ResizeObserver(() => {
    restore()
    onMove()
  })
  sizes.observe(scroller)
  sizes.observe(content)
  scroller.addEventListener('scroll', onScroll, { passive: true })
  restore()

  return {
    atEnd: () => atEnd,
    topRow: () => held.find(({ row }) => row.isConnected)?.row,
    follow(live) {
      if (live === isLive) return
      isLive = live
      atEnd = isAtEnd()
      note()
    },
    restore() {
      restore()
      if (!atEnd) return
      // New blocks get their true height only when they are shown: one as high as what it replaces changes no size.
      sizes.unobserve(content)
      sizes.observe(content)
    },
    toEnd() {
      middle = null
      atEnd = isLive
      scroller.scrollTop = scroller.scrollHeight
      note()
    },
    keepInMiddle(row) {
      middle = row
      if (row) restore()
    },
    close() {
      sizes.disconnect()
      scroller.removeEventListener('scroll', onScroll)
    },
  }
}
