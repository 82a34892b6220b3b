import type { ReactNode } from 'react'
import './sheet-title.css'

interface SheetTitleProps {
  /** Whose counter it is, or what was opened. */
  art: ReactNode
  /** Small, under the title. */
  sub?: ReactNode
  children: ReactNode
}

/** A sheet's title with a picture. The sheet then needs a `label`. */
export const SheetTitle = ({ art, sub, children }: SheetTitleProps) => (
  <span className="sheet-title">
    {art}
    <span>
      {children}
      {sub && <small>{sub}</small>}
    </span>
  </span>
)
