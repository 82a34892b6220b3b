import type { CSSProperties } from 'react'
import { createPortal } from 'react-dom'
import { Icon } from '../controls/icon.tsx'
import { layerRoot } from './layer-root.ts'
import { type Toast, type ToastKind, useUi } from '../store.ts'
import { useToastRoom } from './toast-room.ts'
import './toast-stack.css'

const ICONS = { error: 'alert', success: 'check', info: 'info' } as const satisfies Record<ToastKind, string>

export function ToastStack() {
  const toasts = useUi((ui) => ui.toasts)
  const room = useToastRoom()
  return createPortal(
    <div className="toast-stack" aria-live="polite" style={{ '--room': `${room}px` } as CSSProperties}>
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
