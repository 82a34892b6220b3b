import type { ReactNode } from 'react'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import './note.css'

interface NoteProps {
  icon?: IconName
  /** Instead of an icon. */
  art?: ReactNode
  /** A button. */
  end?: ReactNode
  children: ReactNode
}

/** Something worth knowing, between the rows of a panel. */
export const Note = ({ icon, art, end, children }: NoteProps) => (
  <p className="world-note">
    {icon ? <Icon name={icon} size={18} /> : art}
    <span>{children}</span>
    {end}
  </p>
)

/** What stands in a book: a name, and what is written beside it. */
export const Facts = ({ rows }: { rows: readonly (readonly [name: string, value: ReactNode])[] }) => (
  <dl className="world-facts">
    {rows.map(([name, value]) => (
      <div key={name}>
        <dt>{name}</dt>
        <dd>{value}</dd>
      </div>
    ))}
  </dl>
)
