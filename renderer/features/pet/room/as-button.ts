import type { KeyboardEvent } from 'react'

/** Makes a whole scene a button. It can't be a real one: there are buttons in it. */
export const asButton = (onClick: (() => void) | undefined) =>
  onClick && {
    role: 'button',
    tabIndex: 0,
    onClick,
    onKeyDown(event: KeyboardEvent): void {
      if (event.target !== event.currentTarget || !['Enter', ' '].includes(event.key)) return
      event.preventDefault()
      onClick()
    },
  }
