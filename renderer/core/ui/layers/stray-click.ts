/** The rest of a double or triple click comes sooner, and no further away. */
const HASTY_MS = 500
const HASTY_PX = 4

/** What the second press would close again, switch back or take back. `data-quick`: each of its quick presses counts. */
const SWITCHES = 'summary, label, [aria-expanded], [aria-pressed]:not([data-quick])'

let clicked: Element | null = null
let first: Pick<MouseEvent, 'timeStamp' | 'clientX' | 'clientY'> = { timeStamp: 0, clientX: 0, clientY: 0 }

/** For `mousedown`. A press that closes what it has met is followed by no click, but the other half of a double click is. */
export function beginPress(event: MouseEvent): void {
  if (event.detail > 1) {
    // What has opened with the first half keeps the keyboard.
    if (clicked && !clicked.contains(document.activeElement) && event.timeStamp - first.timeStamp < HASTY_MS)
      event.preventDefault()
    return
  }
  clicked = null
  first = event
}

/**
 * After the first click of a double click something else may lie under the pointer: what has just opened, or the next row
 * of a list that got shorter. On what switches something, the second half would undo the first. Whoever clicks on and on
 * until a button appears must not lose it.
 */
export function dropStrayClick(event: MouseEvent): void {
  const button =
    event.target instanceof Element ? event.target.closest(`button, [role=button], ${SWITCHES}`) : null
  const isStray = button !== clicked || button?.matches(SWITCHES)
  if (event.detail > 1 && isStray && event.timeStamp - first.timeStamp < HASTY_MS) {
    event.stopPropagation()
    // A form would be sent all the same.
    event.preventDefault()
    return
  }
  clicked = button
  if (event.detail < 2) first = event
}

/** For what begins with the press, not with the click: true where a double click on a button, which is gone, still goes on. */
export const isStrayPress = ({ timeStamp, clientX, clientY }: PointerEvent): boolean =>
  clicked !== null &&
  timeStamp - first.timeStamp < HASTY_MS &&
  Math.hypot(clientX - first.clientX, clientY - first.clientY) <= HASTY_PX
