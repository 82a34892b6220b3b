import { type MouseEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { StatusDot } from '../people/avatar.tsx'
import { arrowKeys, Slider } from '../controls/controls.tsx'
import { Icon } from '../controls/icon.tsx'
import { reportError } from '../loading/report-error.ts'
import { isByPointer } from './keyboard.ts'
import { layerRoot } from './layer-root.ts'
import { useLayer } from './layers.ts'
import { keepInWindow, windowBox } from './placement.ts'
import { type ContextMenuItem, type MenuCommand, type MenuSliderProps, useUi } from '../store.ts'
import './context-menu.css'

const ENTRIES = 'button:not(:disabled), input'

const hide = () => useUi.getState().hideContextMenu()

/** Draws the one menu that `showContextMenu` asks for. */
export function ContextMenu() {
  const menu = useUi((ui) => ui.contextMenu)
  // A menu that replaces another starts afresh, with its own sliders and place.
  const [shown, setShown] = useState({ menu, turn: 0 })
  if (shown.menu !== menu) setShown({ menu, turn: shown.turn + 1 })
  return menu && createPortal(<OpenMenu key={shown.turn} {...menu} />, layerRoot())
}

interface OpenMenuProps {
  x: number
  y: number
  items: ContextMenuItem[]
  above?: boolean
}

function OpenMenu({ x, y, items, above }: OpenMenuProps) {
  const list = useRef<HTMLDivElement>(null)
  // The cover takes the press outside, so that it reaches nothing below.
  useLayer(list, { close: hide, closesOn: () => false })

  useLayoutEffect(() => {
    const menu = list.current!
    const size = { width: menu.offsetWidth, height: menu.offsetHeight }
    const at = keepInWindow({ x, y: above ? y - size.height : y }, size, windowBox())
    menu.style.left = `${at.x}px`
    menu.style.top = `${at.y}px`
    // Whoever opened it with the keyboard stands on its first entry.
    const first = !isByPointer() && menu.querySelector<HTMLElement>(ENTRIES)
    ;(first || menu).focus({ preventScroll: true })
  }, [x, y, above])

  useEffect(() => {
    addEventListener('blur', hide)
    addEventListener('resize', hide)
    return () => {
      removeEventListener('blur', hide)
      removeEventListener('resize', hide)
    }
  }, [])

  const swallow = (event: MouseEvent) => {
    event.preventDefault()
    event.stopPropagation()
  }
  const dismiss = (event: MouseEvent) => {
    swallow(event)
    hide()
  }
  return (
    <>
      <div
        className="context-menu-cover"
        // The double click that opened it may end here.
        onMouseDown={(event) => (event.detail > 1 ? swallow(event) : dismiss(event))}
        // The long press that opened it ends here, with an event of its own.
        onContextMenu={(event) =>
          /touch|pen/.test((event.nativeEvent as globalThis.PointerEvent).pointerType)
            ? swallow(event)
            : dismiss(event)
        }
        onWheel={hide}
      />
      <div
        ref={list}
        className="context-menu"
        role="menu"
        tabIndex={-1}
        onContextMenu={swallow}
        onKeyDown={(event) => {
          if (event.key === 'Tab') {
            event.preventDefault()
            hide()
          } else if (!/^Arrow(Left|Right)$/.test(event.key)) {
            arrowKeys(event, ENTRIES, false)
          }
        }}
      >
        {items.map((item, at) => {
          if ('separator' in item) return <hr key={at} />
          if ('slider' in item) return <MenuSlider key={at} {...item} />
          return <MenuEntry key={at} {...item} />
        })}
      </div>
    </>
  )
}

function MenuEntry({ label, onClick, danger, icon, dot, hint, checked, disabled }: MenuCommand) {
  async function press(): Promise<void> {
    hide()
    try {
      await onClick()
    } catch (error) {
      reportError(error)
    }
  }
  return (
    <button
      type="button"
      role={checked === undefined ? 'menuitem' : 'menuitemradio'}
      className={danger ? 'danger' : undefined}
      disabled={disabled}
      aria-checked={checked}
      onClick={press}
    >
      {dot ? (
        <span className="context-menu-mark" aria-hidden="true">
          <StatusDot status={dot} />
        </span>
      ) : (
        icon && (
          <span className="context-menu-mark">
            <Icon name={icon} size={16} />
          </span>
        )
      )}
      <span className="grow">
        {label}
        {hint && <small>{hint}</small>}
      </span>
      {checked && <Icon name="check" size={15} />}
    </button>
  )
}

/** Keeps its own value: the menu's entries stay as they were when it opened. */
export function MenuSlider({ label, slider }: { label: string; slider: MenuSliderProps }) {
  const [value, setValue] = useState(slider.value)
  const change = (next: number) => {
    setValue(next)
    slider.onChange(next)
  }
  return (
    <div className="context-menu-slider">
      <span>{label}</span>
      <Slider {...slider} label={label} value={value} onChange={change} />
    </div>
  )
}
