import { type ReactNode, useEffect, useRef } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import type { IconName } from '#core/ui/controls/icon.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import type { ContextMenuItem } from '#core/ui/store.ts'
import './sidebar-row.css'

interface SidebarRowProps {
  active: boolean
  unread?: boolean
  muted?: boolean
  /** The user is in this call. */
  connected?: boolean
  /** For people, whose picture needs more room. */
  tall?: boolean
  onOpen: () => void
  menu?: () => ContextMenuItem[]
  /** A second button, seen while the row is pointed at; `about` tells a screen reader which row's it is. */
  action?: { icon: IconName; title: string; about?: string; onClick: () => void } | false
  children: ReactNode
}

/** A place to go to. The second button stands beside the first, not in it: Enter on it must not open the row, too. */
export function SidebarRow({
  active,
  unread,
  muted,
  connected,
  tall,
  onOpen,
  menu,
  action,
  children,
}: SidebarRowProps) {
  const row = useRef<HTMLDivElement>(null)
  // Whatever led here, the place in the list is seen.
  useEffect(() => {
    if (active) row.current?.scrollIntoView({ block: 'nearest' })
  }, [active])
  return (
    <div
      ref={row}
      className="sidebar-row"
      data-active={active || undefined}
      data-unread={unread || undefined}
      data-muted={muted || undefined}
      data-connected={connected || undefined}
      data-tall={tall || undefined}
      onContextMenu={menu && ((event) => menuAt(event, menu()))}
    >
      <button
        type="button"
        className="sidebar-row-main"
        aria-current={active ? 'page' : undefined}
        aria-description={unread ? 'Mensagens não lidas' : undefined}
        onClick={onOpen}
      >
        {children}
      </button>
      {action && (
        <IconButton
          icon={action.icon}
          size={16}
          label={action.title}
          aria-description={action.about}
          onClick={action.onClick}
        />
      )}
    </div>
  )
}
