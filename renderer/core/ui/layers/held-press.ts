import type { KeyboardEvent } from 'react'

/** A key that is held down would go on pressing: the same button again and again, and whatever takes its place. */
export function dropHeldPress(event: KeyboardEvent): void {
  if (event.repeat && (event.key === 'Enter' || event.key === ' ')) event.preventDefault()
}
