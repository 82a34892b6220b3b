/*
 * Draws one slot of the fishing HUD and, where there is something to change to, a button and a
 * popover with the choices. Whether the menu is open is the parent's to keep: the slot asks for a
 * change through `onToggle` and shows what `isOpen` then says. A pick closes the menu first and
 * then runs the choice's own `choose`.
 */
import { type ReactNode, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { ItemSlot } from '#core/ui/play/items.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { MeterBar } from './meter-bar.tsx'

export interface Choice {
  id: string
  icon: ReactNode
  name: string
  /** How much is left of it. */
  left: string
  /** From 0 to 1. */
  meter: number
  /**
   * One unchosen entry is enough to make the slot changeable, even if that entry is disabled.
   */
  isChosen: boolean
  disabled?: boolean
  choose: () => void
}

interface HudSlotProps {
  title: string
  icon: ReactNode
  count?: string
  meter?: ReactNode
  /**
   * Left out or empty, the slot is a plain display without a button.
   */
  choices?: Choice[]
  isOpen?: boolean
  /** None while nothing may be changed. */
  onToggle?: (open: boolean) => void
}

/** Something that the user fishes with; a menu beside it offers the others. */
export function HudSlot({ title, icon, count, meter, choices = [], isOpen = false, onToggle }: HudSlotProps) {
  // Kept in state and not in a ref, because the popover needs the element as its anchor: setting
  // it renders again, so a menu that is open from the start appears too.
  const [slot, setSlot] = useState<HTMLDivElement | null>(null)
  // After one rod broke, the only one left may not be in hand.
  const isChangeable = choices.some(({ isChosen }) => !isChosen)
  // Does nothing without `onToggle`; the small button is disabled then, and the menu stays away
  // even if `isOpen` is true.
  const toggle = () => onToggle?.(!isOpen)
  return (
    <div ref={setSlot} className="fishing-slot">
      <ItemSlot
        title={title}
        aria-label={title}
        aria-expanded={isChangeable ? isOpen : undefined}
        count={count}
        onClick={isChangeable ? toggle : undefined}
      >
        {icon}
        {meter}
      </ItemSlot>
      {isChangeable && (
        <button
          type="button"
          className="fishing-change"
          title="Trocar"
          aria-label="Trocar"
          aria-expanded={isOpen}
          disabled={!onToggle}
          onClick={toggle}
        >
          <Icon name="chevronDown" size={14} />
        </button>
      )}
      {isOpen && onToggle && slot && (
        <Popover anchor={slot} label={title} className="fishing-menu" onClose={() => onToggle(false)}>
          <ul data-play="lake">
            {choices.map(({ id, icon, name, left, meter, isChosen, disabled, choose }) => (
              <li key={id}>
                <Piece
                  aria-pressed={isChosen}
                  disabled={disabled}
                  onClick={() => {
                    onToggle(false)
                    choose()
                  }}
                >
                  {icon}
                  <b>{name}</b>
                  <small>{left}</small>
                  <MeterBar label={`${name}: ${left}`} value={meter} />
                </Piece>
              </li>
            ))}
          </ul>
        </Popover>
      )}
    </div>
  )
}
