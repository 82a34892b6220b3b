import type { FocusEvent, KeyboardEvent } from 'react'

const FOCUSABLE = 'a[href], button:not(:disabled), textarea, input, [tabindex="0"]'

/**
 * A list of messages is one stop of the Tab key. Inside, the arrows go from message to message and Tab through what a
 * message holds; after its last button Tab leaves the list.
 */
export function listKeys(event: KeyboardEvent<HTMLElement>): void {
  const list = event.currentTarget
  const at = event.target as HTMLElement
  if (
    event.defaultPrevented ||
    // A picker opened from a message isn't inside, though its keys come by here.
    !at.closest('.message-list') ||
    at.matches('textarea, input') ||
    event.altKey ||
    event.ctrlKey ||
    event.metaKey
  )
    return
  const rows = list.getElementsByClassName('message') as HTMLCollectionOf<HTMLElement>
  const row = at.closest<HTMLElement>('.message')

  if (event.key === 'Tab') {
    const inside = row ? [...row.querySelectorAll<HTMLElement>(FOCUSABLE)] : []
    const next =
      inside[at === row ? (event.shiftKey ? -1 : 0) : inside.indexOf(at) + (event.shiftKey ? -1 : 1)]
    if (next) {
      event.preventDefault()
      next.focus()
    } else if (row && event.shiftKey && at !== row) {
      event.preventDefault()
      focusRow(row)
    } else {
      // From the list's edge the browser itself goes on to what stands before or after it.
      list
        .querySelector<HTMLElement>(event.shiftKey ? '.list-start' : '.list-end')
        ?.focus({ preventScroll: true })
    }
    return
  }

  const move: Record<string, () => Element | undefined> = {
    ArrowUp: () => (row ? rows[indexOf(rows, row) - 1] : lastInSight(list)),
    ArrowDown: () => (row ? rows[indexOf(rows, row) + 1] : lastInSight(list)),
    Home: () => rows[0],
    End: () => rows[rows.length - 1],
  }
  const target = move[event.key]?.()
  if (!(target instanceof HTMLElement)) return
  event.preventDefault()
  focusRow(target)
  const show = () => target.scrollIntoView({ block: 'nearest' })
  show()
  // Rows that come into sight for the first time take their true height then.
  requestAnimationFrame(() => requestAnimationFrame(show))
}

/** Whoever comes back from below the list arrives at its newest message in sight. */
export function enterFromBelow({ currentTarget, relatedTarget }: FocusEvent<HTMLElement>): void {
  const list = currentTarget.parentElement!
  const row = list.contains(relatedTarget) ? undefined : lastInSight(list)
  if (row instanceof HTMLElement) focusRow(row)
}

/** Where a click took the focus away with what was clicked, or led here from the lists beside, the writing goes on. */
export function goOnWriting(): void {
  const { activeElement: active, body } = document
  if (active === body || active?.closest('.server-rail, .sidebar'))
    document.querySelector<HTMLElement>('.composer textarea')?.focus()
}

const focusRow = (row: HTMLElement) => row.focus({ preventScroll: true })

/** A screen reader reads no more of a focused row than its name, which says also what only pictures and the row above show. */
export function nameRow({ target }: FocusEvent<HTMLElement>): void {
  if (!target.matches('.message')) return
  const { author = '', contents = '' } = target.dataset
  target.ariaLabel = `${author} ${target.innerText} ${contents}`.replace(/\s+/g, ' ').trim()
}

const indexOf = (rows: HTMLCollectionOf<HTMLElement>, row: Element) => Array.prototype.indexOf.call(rows, row)

function lastInSight(list: HTMLElement): Element | undefined {
  const { left, right, bottom } = list.getBoundingClientRect()
  for (let y = bottom - 4; y > 0; y -= 20) {
    const row = document.elementFromPoint((left + right) / 2, y)?.closest('.message')
    if (row) return row
  }
  return undefined
}
