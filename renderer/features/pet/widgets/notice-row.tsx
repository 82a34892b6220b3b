import type { ReactNode } from 'react'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { classes } from '#core/ui/play/style.ts'
import './notice-row.css'

interface NoticeRowProps {
  icon: IconName
  children: ReactNode
  /** Its buttons. */
  end?: ReactNode
  className?: string
}

/** One line in a tab: how things stand, and what can be done about it. */
export function NoticeRow({ icon, children, end, className }: NoticeRowProps) {
  return (
    <div className={classes('pet-notice-row', className)}>
      <Icon name={icon} />
      <p role={end ? undefined : 'status'}>{children}</p>
      {end}
    </div>
  )
}

export function BuildingNotice({ name }: { name: string }) {
  return (
    <NoticeRow icon="door">
      {name} está construindo o cômodo. Enquanto isso, nada de comer nem jogar!
    </NoticeRow>
  )
}
