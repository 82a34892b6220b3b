import type { ReactNode } from 'react'
import { Mascot, type MascotMood } from '../look/mascot.tsx'

interface EmptyStateProps {
  /** An emoji or a small drawing; the mascot goes first. */
  art?: ReactNode
  mascot?: MascotMood
  title: ReactNode
  children?: ReactNode
}

export function EmptyState({ art, mascot, title, children }: EmptyStateProps) {
  return (
    <div className="empty">
      {mascot ? <Mascot mood={mascot} size={150} /> : art && <div className="empty-art">{art}</div>}
      <h3>{title}</h3>
      {children && <div>{children}</div>}
    </div>
  )
}
