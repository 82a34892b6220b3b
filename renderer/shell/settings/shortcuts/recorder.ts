import type { KeyboardEvent, MouseEvent, SyntheticEvent } from 'react'
import type { SingleKey } from './keys.ts'

interface Recorder<Binding> {
  /** What a key press stands for; null goes on recording. */
  fromKey: (event: globalThis.KeyboardEvent) => Binding | null
  buttons: Record<number, SingleKey>
  onRecord: (binding: Binding | SingleKey) => void
  onStop: () => void
}

/** What it takes, the page must not act on as well: Escape would close the dialog, Ctrl+K open another. */
const take = (event: SyntheticEvent) => {
  event.preventDefault()
  event.stopPropagation()
}

/** Listeners for the element that has the focus while it records a key or a button of the mouse. */
export const recorderEvents = <Binding>({ fromKey, buttons, onRecord, onStop }: Recorder<Binding>) => ({
  onKeyDown(event: KeyboardEvent) {
    take(event)
    if (event.key === 'Escape') return onStop()
    const binding = fromKey(event.nativeEvent)
    if (binding) onRecord(binding)
  },
  onMouseDown(event: MouseEvent) {
    const button = buttons[event.button]
    if (!button) return
    take(event)
    onRecord(button)
  },
  onContextMenu: take,
})
