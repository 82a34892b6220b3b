import type { ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isByPointer } from '#core/ui/layers/keyboard.ts'
import './section-head.css'

interface SectionHeadProps {
  title: string
  /** The lobby's name. */
  back: string
  onBack: () => void
  children?: ReactNode
}

/**
 * Over a page that a lobby's tile has opened. Whoever pressed that with the keyboard goes on here; a click has left the
 * keyboard where it was, perhaps with a world.
 */
export function SectionHead({ title, back, onBack, children }: SectionHeadProps) {
  return (
    <header className="pet-section-head">
      <button type="button" className="btn secondary sm" autoFocus={!isByPointer()} onClick={onBack}>
        <Icon name="chevronLeft" size={16} />
        {back}
      </button>
      <h3>{title}</h3>
      {children}
    </header>
  )
}
