import type { ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import './section-head.css'

interface SectionHeadProps {
  title: string
  /** The lobby's name. */
  back: string
  onBack: () => void
  children?: ReactNode
}

/** Over a page that a lobby's tile has opened. It takes the focus, which went with the tile. */
export function SectionHead({ title, back, onBack, children }: SectionHeadProps) {
  return (
    <header className="pet-section-head">
      <button type="button" className="btn secondary sm" autoFocus onClick={onBack}>
        <Icon name="chevronLeft" size={16} />
        {back}
      </button>
      <h3>{title}</h3>
      {children}
    </header>
  )
}
