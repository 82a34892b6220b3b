import { useEffect } from 'react'
import { byPosition } from '#core/entities/channel-order.ts'
import { visibleChannels } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { isTyping } from '#core/ui/controls/typing.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { type ModalRequest, openModal, useUi } from '#core/ui/store.ts'
import { viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'
import { callEngine, openClipModal } from '#features/call/index.ts'
import type { Channel } from '#shared/protocol/records.ts'

// The overlay's door brings all its views, which would be paid for at every start.
const toggleOverlayEditing = async () => (await import('#features/overlay/index.ts')).toggleOverlayEditing()

/**
 * A key may reach the page and, as a shortcut of the whole system, the host as well: that is one press. While the page is
 * busy the second one waits.
 */
const SAME_PRESS_MS = 1000

interface Press {
  action: 'toggleMute' | 'toggleDeafen'
  from: 'page' | 'host'
  at: number
}
/** Those that only one of the two has told of. */
let unpaired: Press[] = []

function press(action: Press['action'], from: Press['from']): void {
  const at = performance.now()
  unpaired = unpaired.filter((earlier) => at - earlier.at < SAME_PRESS_MS)
  const twin = unpaired.find((earlier) => earlier.action === action && earlier.from !== from)
  if (twin) {
    unpaired.splice(unpaired.indexOf(twin), 1)
    return
  }
  unpaired.push({ action, from, at })
  void callEngine[action]()
}

/** By category, then by position: voice channels don't come last here. */
export function stepChannel(delta: 1 | -1): void {
  const { view, navigate } = useUi.getState()
  if (view.kind !== 'server' || !view.channelId) return
  // Behind a dialog it would change unseen. An edited message or the pause of a game keeps nobody there.
  if (document.querySelector('[aria-modal="true"]')) return
  // A game that has the mouse is steered by the arrows, and Alt may be the key to talk.
  if (document.pointerLockElement) return
  const { channels } = useEntities.getState()
  const group = ({ parentId }: Channel) => (parentId ? (channels[parentId]?.position ?? 0) + 1 : 0)
  const list = visibleChannels(view.serverId)
    .filter(({ type }) => type !== 'category')
    .sort((a, b) => group(a) - group(b) || byPosition(a, b))
  const next = list[list.findIndex(({ id }) => id === view.channelId) + delta]
  if (next) navigate({ ...view, channelId: next.id })
}

/** Pressed again, it would put an empty one over what is being done. */
function openOnce(request: ModalRequest): void {
  if (useUi.getState().modals.at(-1)?.kind !== request.kind) openModal(request)
}

function search(): void {
  const { view } = useUi.getState()
  openOnce({
    kind: 'search',
    serverId: view.kind === 'server' ? view.serverId : null,
    channelId: viewedChannelId(),
  })
}

/** Not while a game has the focus. */
const isTypingHere = () => document.hasFocus() && isTyping(document.activeElement)

const openSettings = () => openOnce({ kind: 'settings' })

/** What a key does, or undefined when it is none of the frame's. */
function actionOf(event: KeyboardEvent, openSwitcher: () => void): (() => void) | undefined {
  const { altKey, shiftKey } = event
  const ctrl = event.ctrlKey || event.metaKey
  const key = event.key.toLowerCase()
  if (altKey && !ctrl && key === 'arrowup') return () => stepChannel(-1)
  if (altKey && !ctrl && key === 'arrowdown') return () => stepChannel(1)
  // AltGr arrives as Ctrl and Alt together, and writes letters.
  if (!ctrl || altKey) return undefined
  if (shiftKey) {
    if (key === 'm') return () => press('toggleMute', 'page')
    if (key === 'd') return () => press('toggleDeafen', 'page')
    return undefined
  }
  if (key === 'k') return openSwitcher
  if (key === ',') return openSettings
  if (key === 'f') return search
  return undefined
}

/** The frame's keys, and the shortcuts that the host catches while another program has the focus. */
export function useHotkeys(openSwitcher: () => void): void {
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.defaultPrevented) return
      const { editing, setEditing } = useUi.getState()
      // An edit in another channel waits there, out of sight.
      if (event.key === 'Escape' && editing?.channelId === viewedChannelId()) return setEditing(null)
      const action = actionOf(event, openSwitcher)
      if (!action) return
      event.preventDefault()
      // A held key would toggle for ever, and stack up dialogs.
      if (!event.repeat) action()
    }
    addEventListener('keydown', onKeyDown)
    const stop = talvio.onShortcut((action) => {
      if (action === 'toggleMute' || action === 'toggleDeafen') press(action, 'host')
      // Its key may mean something else to the program that has the focus.
      else if (action === 'toggleOverlay' && document.hasFocus()) openSwitcher()
      else if (action === 'clip') openClipModal()
      else if (action === 'overlayEdit' && !isTypingHere()) toggleOverlayEditing().catch(reportError)
    })
    return () => {
      removeEventListener('keydown', onKeyDown)
      stop()
    }
  }, [openSwitcher])
}
