/** The rest of a double or triple click comes sooner, and no further away. */
const HASTY_MS = 500
const HASTY_PX = 4

/** Who presses on for longer where the same words stand means it: they buy more, or go on down a list. */
const ONWARD_MS = 350

/** Nobody has read so soon what a button or dialog asks that has come under a hand which presses on. */
const UNREAD_MS = 1500

/** What the second press would close again, switch back or take back. `data-quick`: each of its quick presses counts. */
const SWITCHES = 'summary, label, [aria-expanded], [aria-pressed]:not([data-quick])'

const nameOf = (button: Element) => button.ariaLabel ?? button.textContent

const buttonAt = (target: EventTarget | null): Element | null =>
  target instanceof Element ? target.closest(`button, [role=button], ${SWITCHES}`) : null

/** What a finger went down on: a button, or the very element. */
let touched: Element | null = null

/** For `pointerdown`. */
export function beginTouch(event: PointerEvent): void {
  const { target, pointerType } = event
  touched = pointerType === 'touch' && target instanceof Element ? (buttonAt(target) ?? target) : null
}

let clicked: Element | null = null
let clickedAt = 0
/** What stands on it, in which dialog, and from when on another press is meant for it. */
let words = { text: '' as string | null, dialog: null as Element | null, countFrom: 0 }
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
  words.countFrom = Infinity
  first = event
}

/**
 * After the first click of a double click something else may lie under the pointer: what has just opened, or the next row
 * of a list that got shorter. On what switches something, the second half would undo the first. Whoever clicks on and on
 * until a button appears must not lose it.
 */
export function dropStrayClick(event: PointerEvent): void {
  const button = buttonAt(event.target)
  const pressed = event.pointerType === 'touch' ? touched : null
  touched = null
  // A touch counts as pointing: buttons that show only then come up under the finger, and would get its click. So would
  // what lay below something that the touch has closed. A menu that a long press has opened takes the click itself.
  if (pressed && pressed !== button && (button || !pressed.isConnected)) {
    event.stopPropagation()
    event.preventDefault()
    pressed.dispatchEvent(new PointerEvent('click', event))
    return
  }
  const text = button && nameOf(button)
  const dialog = (event.target as Element).closest('[role$=dialog]')
  const isSwitch = button?.matches(SWITCHES)
  const isSame = text === words.text && dialog === words.dialog
  const isOnward = event.detail > 1 && button && !isSwitch && isSame && event.timeStamp > words.countFrom
  const isStray = !isOnward && (isSwitch || button !== clicked)
  const isUnread = dialog !== words.dialog && event.timeStamp - clickedAt < UNREAD_MS
  const isHasty = event.detail > 1 && (isUnread || (isStray && event.timeStamp - first.timeStamp < HASTY_MS))
  if (isHasty) {
    event.stopPropagation()
    // A form would be sent all the same.
    event.preventDefault()
    return
  }
  clicked = button
  clickedAt = event.timeStamp
  if (event.detail < 2) first = event
  if (event.detail < 2 || !isSame)
    words = { text, dialog, countFrom: event.timeStamp + (event.detail < 2 ? ONWARD_MS : UNREAD_MS) }
  // The browser counts on through unhurried clicks, too: of five purchases only the first would be made.
  if (isOnward) Object.defineProperty(event, 'detail', { value: 1 })
}

/** For what begins with the press, not with the click: true where a double click on a button, which is gone, still goes on. */
export const isStrayPress = ({ timeStamp, clientX, clientY }: PointerEvent): boolean =>
  clicked !== null &&
  timeStamp - first.timeStamp < HASTY_MS &&
  Math.hypot(clientX - first.clientX, clientY - first.clientY) <= HASTY_PX
