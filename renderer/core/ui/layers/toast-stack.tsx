import { type CSSProperties, useEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { Icon } from '../controls/icon.tsx'
import { layerRoot } from './layer-root.ts'
import { type Toast, type ToastKind, useUi } from '../store.ts'
import { useToastRoom } from './toast-room.ts'
import './toast-stack.css'

const ICONS = { error: 'alert', success: 'check', info: 'info' } as const satisfies Record<ToastKind, string>

/** The mouse has left what it pressed. */
const AWAY_PX = 12

/** One buys on quickly where a toast has just come over the button: until the mouse moves, toasts let its presses through. */
function useLetsThrough() {
  const stack = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const listening = new AbortController()
    const before = { capture: true, signal: listening.signal }
    let pressed: PointerEvent | null = null
    const put = (press: PointerEvent | null) => {
      pressed = press
      stack.current!.toggleAttribute('data-passes', press !== null)
    }
    const onDown = (event: PointerEvent) => {
      const isOnToast = event.target instanceof Node && stack.current!.contains(event.target)
      put(event.pointerType === 'mouse' && !isOnToast ? event : null)
    }
    const onMove = ({ clientX, clientY }: PointerEvent) => {
      if (pressed && Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) > AWAY_PX) put(null)
    }
    addEventListener('pointerdown', onDown, before)
    addEventListener('pointermove', onMove, before)
    // In a game's frame, which has the keys from now on, nobody here sees the mouse move.
    addEventListener('blur', () => put(null), { signal: listening.signal })
    return () => listening.abort()
  }, [])
  return stack
}

export function ToastStack() {
  const toasts = useUi((ui) => ui.toasts)
  const room = useToastRoom()
  const stack = useLetsThrough()
  return createPortal(
    <div
      ref={stack}
      className="toast-stack"
      aria-live="polite"
      style={{ '--room': `${room}px` } as CSSProperties}
    >
      {toasts.map((toast) => (
        <ToastRow key={toast.id} {...toast} />
      ))}
    </div>,
    layerRoot(),
  )
}

/** A click anywhere dismisses it, the one on its action, too. */
function ToastRow({ id, kind, text, ms, n, action }: Toast) {
  return (
    <div className="toast" data-kind={kind} onClick={() => useUi.getState().dismissToast(id)}>
      <Icon name={ICONS[kind]} size={18} className="toast-icon" />
      <div className="toast-body">
        <span>{text}</span>
        {action && (
          <button type="button" className="link" onClick={() => action.run()}>
            {action.label}
          </button>
        )}
      </div>
      <Icon name="x" size={14} className="toast-close" />
      <span key={n} className="toast-time" style={{ animationDuration: `${ms}ms` }} />
    </div>
  )
}
