import {
  createContext,
  type FormEvent,
  type ReactNode,
  use,
  useCallback,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { layerRoot } from '../layers/layer-root.ts'
import { useLayer } from '../layers/layers.ts'
import { focusFirstOf, isByPointer, isWriting } from '../layers/keyboard.ts'
import { useUi } from '../store.ts'
import { IconButton } from '../controls/icon-button.tsx'
import { hasUnsavedForm, useLeaveForm } from '../controls/use-draft.ts'
import { isTyping } from '../controls/typing.ts'
import type { Mood } from '../play/mood.ts'
import { DialogEntry } from './dialog-entry.ts'
import './modal.css'

/** Closes the dialog it is called in, and no other; false when it is closed already. */
export function useCloseDialog(): () => boolean {
  const entry = use(DialogEntry)
  return useCallback(() => useUi.getState().closeModal(entry), [entry])
}

type ModalSize = 'sm' | 'md' | 'lg' | 'full'

interface ModalProps {
  /** Without one there is no header; an empty text counts. */
  title?: ReactNode
  children?: ReactNode
  footer?: ReactNode
  /** An empty function makes the dialog one that can't be dismissed. */
  onClose?: () => void
  /** false: not by a press beside it. */
  closesOutside?: boolean
  /** Makes body and footer a form, which Enter and a `submit` button send. */
  onSubmit?: () => void
  size?: ModalSize
  className?: string
  /** Names a dialog without a title. */
  label?: string
  /** The id of a text that is read out with the title. */
  describedBy?: string
  /** The colours of a game: see `GameDialog`. */
  mood?: Mood
  /** Stops the animations of a dialog with a mood. */
  calm?: boolean
  /** In the header, before the closing button. */
  headEnd?: ReactNode
  closeLabel?: string
  /** For a decision that everything waits for. */
  role?: 'alertdialog'
}

/** Whether the dialog around is open yet. */
const AroundIsOpen = createContext(true)

/**
 * The frame of every dialog. React puts in place first what lies inside: opened in one step with the dialog around it,
 * it would lie under that.
 */
export const Modal = (props: ModalProps) => use(AroundIsOpen) && <Dialog {...props} />

function Dialog({
  title,
  children,
  footer,
  onClose,
  closesOutside = true,
  onSubmit,
  size = 'md',
  className = '',
  label,
  describedBy,
  mood,
  calm,
  headEnd,
  closeLabel = 'Fechar',
  role,
}: ModalProps) {
  const closeOwn = useCloseDialog()
  const entry = use(DialogEntry)
  const leaveForm = useLeaveForm()
  const close = () => {
    if (onClose) onClose()
    else leaveForm(closeOwn)
  }
  const [backdrop, setBackdrop] = useState<Element | null>(null)
  const box = useRef<HTMLDivElement>(null)
  const heading = useId()
  const hasTitle = title !== undefined
  useLayer(box, {
    close,
    closesOn: (target) =>
      closesOutside && target === backdrop && (Boolean(onClose) || !hasUnsavedForm(entry)),
  })
  useLayoutEffect(() => focusFirst(box.current!), [])

  const content = (
    <AroundIsOpen value={backdrop !== null}>
      <div className="modal-body">{children}</div>
      {footer && <footer className="modal-foot">{footer}</footer>}
    </AroundIsOpen>
  )
  const send = (event: FormEvent) => {
    event.preventDefault()
    onSubmit?.()
  }
  return createPortal(
    <div className="backdrop" ref={setBackdrop}>
      <div
        ref={box}
        className={`modal ${size} ${className}`.trimEnd()}
        role={role ?? 'dialog'}
        aria-modal="true"
        aria-label={label}
        aria-labelledby={hasTitle && !label ? heading : undefined}
        aria-describedby={describedBy}
        data-play={mood}
        data-calm={calm || undefined}
        tabIndex={-1}
      >
        {hasTitle && (
          <header className="modal-head">
            <h2 id={heading}>{title}</h2>
            {headEnd}
            <IconButton icon="x" className="modal-close" label={closeLabel} onClick={close} />
          </header>
        )}
        {onSubmit ? (
          <form className="modal-form" noValidate onSubmit={send}>
            {content}
          </form>
        ) : (
          content
        )}
      </div>
    </div>,
    layerRoot(),
  )
}

/** The first field or button that Tab reaches, but the closing one; a field with `autoFocus` has it already. */
function focusFirst(box: HTMLElement): void {
  const before = document.activeElement
  if (box !== before && box.contains(before)) {
    // After a text field, the browser marks also a button as if the keyboard had led there.
    if (isByPointer() && before instanceof HTMLElement && !isTyping(before)) {
      before.blur()
      focusFirstOf([before])
    }
    return
  }
  // What the pet tells comes by itself, and may still be loading. Whoever is writing ends the sentence first; else a space of
  // it, or of the game before, would press the first button.
  const isGame = box.matches('[data-play]')
  const isNews = box.matches('[role=alertdialog], .modal-loading') || (isGame && isTyping(before))
  if (isNews && isWriting()) return
  // Space, with which one works in a world, would buy the first thing of a shop there.
  const buttons = isGame && isByPointer() ? '' : ', button:not(.modal-close)'
  const controls = `:is(input, textarea, select${buttons}):not([tabindex="-1"])`
  if (!isNews && focusFirstOf(box.querySelectorAll(controls))) return
  // Of these only a long text takes it, which the arrow keys then scroll.
  focusFirstOf([...box.querySelectorAll('.modal-body, [role=tabpanel]'), box])
}
