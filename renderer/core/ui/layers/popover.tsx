import { type ReactNode, type SyntheticEvent, useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { layerRoot } from './layer-root.ts'
import { useLayer } from './layers.ts'
import { focusFirstOf } from './keyboard.ts'
import { type Align, moveBeside, type Side } from './placement.ts'
import './popover.css'

interface PopoverProps {
  /** The element that opened it. A press on it is left to its own click. */
  anchor: Element
  onClose: () => void
  side?: Side
  align?: Align
  className?: string
  label?: string
  /** Whether the first thing inside takes the focus; without it, typing goes on where it was. */
  focus?: boolean
  children: ReactNode
}

// Events of a portal also reach the component that holds it: a click in a picker is no click on its message.
const stop = (event: SyntheticEvent) => event.stopPropagation()

/** A panel beside an element: pickers, small forms, lists. Closes on Escape and on a press outside. */
export function Popover({
  anchor,
  onClose,
  side = 'bottom',
  align = 'start',
  className = '',
  label,
  focus = true,
  children,
}: PopoverProps) {
  const panel = useRef<HTMLDivElement>(null)
  useLayer(panel, { close: onClose, closesOn: (target) => !anchor.contains(target) })

  useLayoutEffect(() => {
    const element = panel.current!
    const place = () => moveBeside(element, anchor, side, align)
    place()
    const sizes = new ResizeObserver(place)
    sizes.observe(element)
    addEventListener('resize', place)
    // Scrolling doesn't bubble; caught on its way down, the panel stays beside its element.
    addEventListener('scroll', place, true)
    return () => {
      sizes.disconnect()
      removeEventListener('resize', place)
      removeEventListener('scroll', place, true)
    }
  }, [anchor, side, align])

  useLayoutEffect(() => {
    const element = panel.current!
    if (!focus || element.contains(document.activeElement)) return
    // Of several choices, the chosen one.
    const first = ':is(input, textarea, select, button):not([tabindex="-1"])'
    focusFirstOf([...element.querySelectorAll(first), element])
  }, [focus])

  return createPortal(
    <div
      ref={panel}
      className={`popover ${className}`.trimEnd()}
      // A dialog would have the keys of the game or text beside it.
      role={focus ? 'dialog' : 'group'}
      aria-label={label}
      tabIndex={-1}
      onClick={stop}
      onContextMenu={stop}
    >
      {children}
    </div>,
    layerRoot(),
  )
}
