import {
  type ComponentProps,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { isTyping } from '#core/ui/controls/typing.ts'
import { useUi } from '#core/ui/store.ts'
import { confirmDeleteMessage, setPinned, toggleReaction } from '../actions.ts'
import { EmojiPicker } from '#core/emoji/emoji-picker.tsx'
import { storedMessage, useMessages } from '../store.ts'
import { replyTo } from '../targets.ts'
import { edit, messageMenuItems } from './message-menu.ts'
import { useMessagePlace } from './message-place.ts'
import { messageRights } from './rights.ts'

const LONG_PRESS_MS = 480
const LONG_PRESS_DRIFT = 10

const rowAt = (target: EventTarget | null): HTMLElement | null =>
  target instanceof Element ? target.closest<HTMLElement>('.message[data-id]:not(.notice)') : null

/**
 * The actions of the row under the pointer or with the focus, its menu, and the picker for its reactions. There is one of
 * each for the whole list: thousands of hidden buttons would slow down everything else.
 */
export function RowTools({ list }: { list: RefObject<HTMLElement | null> }) {
  const { channelId, perms, me } = useMessagePlace()
  const [hovered, setHovered] = useState<HTMLElement | null>(null)
  const [focused, setFocused] = useState<HTMLElement | null>(null)
  const [reacting, setReacting] = useState<{ row: HTMLElement; anchor: Element } | null>(null)
  const row = reacting?.row ?? hovered ?? focused
  const message = useMessages((s) => s.byChannel[channelId]?.map[row?.dataset.id ?? ''])
  const isEditing = useUi((s) => s.editing?.messageId === row?.dataset.id)

  const openMenu = useEffectEvent((target: HTMLElement, x: number, y: number) => {
    const clicked = storedMessage({ channelId, id: target.dataset.id ?? '' })
    if (!clicked) return
    const react = () => setReacting({ row: target, anchor: target })
    const items = messageMenuItems(clicked, messageRights(clicked, perms, me), react)
    useUi.getState().showContextMenu(x, y, items)
  })
  useEffect(() => watchRows(list.current!, { setHovered, setFocused, openMenu }), [list])
  useLayoutEffect(() => {
    row?.setAttribute('data-active', '')
    return () => row?.removeAttribute('data-active')
  }, [row])

  if (!row?.isConnected || !message) return null
  const rights = messageRights(message, perms, me)
  return (
    <>
      {!isEditing &&
        createPortal(
          <div className="message-actions-lane">
            <div className="message-actions" role="toolbar" aria-label="Ações da mensagem">
              {rights.canReact && (
                <Action
                  icon="smile"
                  label="Adicionar reação"
                  on={reacting !== null}
                  onClick={({ currentTarget: anchor }) => setReacting(reacting ? null : { row, anchor })}
                />
              )}
              {rights.canSend && <Action icon="reply" label="Responder" onClick={() => replyTo(message)} />}
              {rights.canPin && (
                <Action
                  icon="pin"
                  label={message.pinned ? 'Desafixar' : 'Fixar no canal'}
                  on={message.pinned}
                  onClick={() => setPinned(message, !message.pinned)}
                />
              )}
              {rights.canEdit && <Action icon="edit" label="Editar" onClick={() => edit(message)} />}
              {rights.canDelete && (
                <Action
                  icon="trash"
                  label="Excluir"
                  className="danger"
                  onClick={() => confirmDeleteMessage(message)}
                />
              )}
            </div>
          </div>,
          row,
        )}
      {reacting && (
        <EmojiPicker
          anchor={reacting.anchor}
          onClose={() => setReacting(null)}
          onPick={(emoji) => {
            setReacting(null)
            void toggleReaction(message, emoji)
          }}
        />
      )}
    </>
  )
}

const Action = (props: ComponentProps<typeof IconButton>) => <IconButton size={18} {...props} />

interface RowWatcher {
  setHovered: (row: HTMLElement | null) => void
  setFocused: (row: HTMLElement | null) => void
  openMenu: (row: HTMLElement, x: number, y: number) => void
}

function watchRows(list: HTMLElement, { setHovered, setFocused, openMenu }: RowWatcher): () => void {
  const ending = new AbortController()
  const on = <K extends keyof HTMLElementEventMap>(
    name: K,
    handler: (event: HTMLElementEventMap[K]) => void,
  ) => list.addEventListener(name, handler, { signal: ending.signal, passive: name.startsWith('touch') })

  on('pointerover', ({ target, pointerType }) => {
    if (pointerType !== 'touch') setHovered(rowAt(target))
  })
  on('pointerleave', () => {
    // An open menu covers the row that it is about.
    if (!useUi.getState().contextMenu) setHovered(null)
  })
  // With the mouse a click into a text also gives its row the focus, which then means nothing.
  on('focusin', ({ target }) => {
    setFocused(target instanceof Element && target.matches(':focus-visible') ? rowAt(target) : null)
  })
  on('focusout', ({ relatedTarget }) => {
    // Pickers and menus give the focus back to the row.
    if (!rowAt(relatedTarget) && !layerRoot().contains(relatedTarget as Node | null)) setFocused(null)
  })
  on('contextmenu', (event) => {
    const row = rowAt(event.target)
    // A message being edited has the menu of texts, to paste and correct.
    if (!row || event.defaultPrevented || isTyping(event.target)) return
    event.preventDefault()
    // The browser's own long press forgives a longer drift than the one below.
    if ((event as PointerEvent).pointerType !== 'touch') openMenu(row, event.clientX, event.clientY)
  })

  let press: { x: number; y: number; timer: ReturnType<typeof setTimeout> } | null = null
  const cancel = () => {
    clearTimeout(press?.timer)
    press = null
  }
  on('touchstart', ({ touches, target }) => {
    cancel()
    const row = rowAt(target)
    const touch = touches[0]
    if (!row || !touch || touches.length > 1) return
    const { clientX: x, clientY: y } = touch
    press = { x, y, timer: setTimeout(() => openMenu(row, x, y), LONG_PRESS_MS) }
  })
  on('touchmove', ({ touches }) => {
    const touch = touches[0]
    if (press && touch && Math.hypot(touch.clientX - press.x, touch.clientY - press.y) > LONG_PRESS_DRIFT)
      cancel()
  })
  on('touchend', cancel)
  on('touchcancel', cancel)
  return () => {
    cancel()
    ending.abort()
  }
}
