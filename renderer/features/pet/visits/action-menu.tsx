import { useEffect, useRef } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { useLayer } from '#core/ui/layers/layers.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'

/** Across and down in rem, as its buttons grow with the letters. */
const RING = { across: 4.875, down: 4.125, staggerMs: 30 }
/** Further from the middle, in percent, a narrow room pushes the ring inwards and maybe around a neighbour. */
const NAMED_BEYOND = 20

export interface SocialAction {
  id: string
  icon: IconName
  label: string
  note?: string
  look?: 'danger' | 'love'
  disabled?: boolean
  run: () => unknown
}

interface SocialActionMenuProps {
  /** Of the pet that it stands around. */
  name: string
  /** In percent of the room's width, and as a CSS length above its lower edge. */
  x: number
  bottom: string
  items: SocialAction[]
  onClose: () => void
}

export function SocialActionMenu({ name, x, bottom, items, onClose }: SocialActionMenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  // A press on its own pet would close it, and the click that follows open it again.
  useLayer(menu, {
    close: onClose,
    closesOn: (target) => !target.closest('.pet-actor > [aria-expanded=true]'),
  })
  useEffect(() => menu.current?.querySelector<HTMLElement>(':enabled')?.focus({ preventScroll: true }), [])
  return (
    <div
      ref={menu}
      className="social-menu"
      role="menu"
      aria-label={`Interagir com ${name}`}
      style={{ bottom, ...cssVars({ x: `${x}%` }) }}
      onKeyDown={(event) => arrowKeys(event, ':enabled', false)}
    >
      {Math.abs(x - 50) > NAMED_BEYOND && <Chip aria-hidden>{name}</Chip>}
      {items.map(({ id, icon, label, note, look, disabled, run }, at) => {
        const angle = 2 * Math.PI * (at / items.length - 0.25)
        return (
          <Piece
            key={id}
            role="menuitem"
            title={note}
            data-look={look}
            disabled={disabled}
            style={{
              left: `${RING.across * Math.cos(angle)}rem`,
              top: `${RING.down * Math.sin(angle)}rem`,
              animationDelay: `${at * RING.staggerMs}ms`,
            }}
            onClick={() => {
              onClose()
              run()
            }}
          >
            <Icon name={icon} size={18} />
            <b>{label}</b>
            {note && <small>{note}</small>}
          </Piece>
        )
      })}
    </div>
  )
}
