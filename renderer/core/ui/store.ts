import type { PresenceStatus } from '#shared/protocol/records.ts'
import { afterSeenFor } from '../graphics/frames.ts'
import { createStore } from '../state/store.ts'
import type { ModalRequest } from './dialogs/dialog-props.ts'
import type { IconName } from './controls/icon-paths.ts'
import { isMobileLayout } from './navigation/layout.ts'

export type { ModalRequest } from './dialogs/dialog-props.ts'

export type AppView =
  | { kind: 'home'; tab: string }
  | { kind: 'server'; serverId: string; channelId: string | null }
  | { kind: 'dm'; channelId: string }

/** A request on the stack; its number is the identity by which a dialog closes itself. */
export type ModalEntry = ModalRequest & { entry: number }

export type ToastKind = 'info' | 'success' | 'error'
interface ToastAction {
  label: string
  run: () => void
}
export interface Toast {
  id: number
  kind: ToastKind
  text: string
  /** How long it stays. */
  ms: number
  /** How often the same text was shown while the toast was up. */
  n: number
  action?: ToastAction
}

export interface MenuSliderProps {
  value: number
  min: number
  max: number
  step?: number
  format?: (value: number) => string
  onChange: (value: number) => void
}
export interface MenuCommand {
  label: string
  /** What it throws is told to the user. */
  onClick: () => unknown
  danger?: boolean
  icon?: IconName
  /** A status dot instead of an icon. */
  dot?: PresenceStatus
  /** A smaller second line. */
  hint?: string
  /** Marks the current choice. */
  checked?: boolean
  disabled?: boolean
}
export type ContextMenuItem = MenuCommand | { separator: true } | { label: string; slider: MenuSliderProps }

interface EditTarget {
  channelId: string
  messageId: string
}

interface UiState {
  view: AppView
  lastChannelByServer: Record<string, string>
  /** The top one last. */
  modals: ModalEntry[]
  /** At most three, oldest first. */
  toasts: Toast[]
  memberListOpen: boolean
  /** Narrow layout: the lists or the content. */
  mobilePane: 'nav' | 'main'
  mobileMembers: boolean
  contextMenu: { x: number; y: number; items: ContextMenuItem[]; above?: boolean } | null
  /** Channel id to the id of the message that its composer answers. */
  replyTo: Record<string, string | null>
  editing: EditTarget | null
  notificationsOpen: boolean
  /** Message to scroll to and highlight once. */
  focusMessageId: string | null

  navigate: (view: AppView) => void
  openModal: (request: ModalRequest) => number
  /** Without a number the top one; true when something was closed. */
  closeModal: (entry?: number) => boolean
  closeAllModals: () => void
  toast: (text: string, kind?: ToastKind, action?: ToastAction) => void
  dismissToast: (id: number) => void
  toggleMemberList: () => void
  setMobilePane: (pane: 'nav' | 'main') => void
  showContextMenu: (x: number, y: number, items: ContextMenuItem[], above?: boolean) => void
  hideContextMenu: () => void
  setReply: (channelId: string, messageId: string | null) => void
  setEditing: (target: EditTarget | null) => void
  setNotificationsOpen: (open: boolean) => void
}

let lastEntry = 0
let lastToast = 0
/** Counts what the user has opened: views and dialogs. */
let opened = 0
/** What stops the time of each. */
const toastTimers = new Map<number, () => void>()

export const useUi = createStore<UiState>((set, get) => ({
  view: { kind: 'home', tab: 'online' },
  lastChannelByServer: {},
  modals: [],
  toasts: [],
  memberListOpen: true,
  mobilePane: 'nav',
  mobileMembers: false,
  contextMenu: null,
  replyTo: {},
  editing: null,
  notificationsOpen: false,
  focusMessageId: null,

  navigate(view) {
    opened++
    set(({ lastChannelByServer: last }) => ({
      view,
      contextMenu: null,
      mobilePane: 'main',
      mobileMembers: false,
      lastChannelByServer:
        view.kind === 'server' && view.channelId ? { ...last, [view.serverId]: view.channelId } : last,
    }))
  },

  openModal(request) {
    opened++
    const entry = ++lastEntry
    set(({ modals }) => ({ modals: [...modals, { ...request, entry }], contextMenu: null }))
    return entry
  },
  closeModal(entry = get().modals.at(-1)?.entry) {
    const { modals } = get()
    const left = modals.filter((modal) => modal.entry !== entry)
    if (left.length === modals.length) return false
    set({ modals: left })
    return true
  },
  closeAllModals: () => set({ modals: [] }),

  toast(text, kind = 'info', action) {
    const ms = kind === 'error' ? 9000 : action ? 10_000 : 6000
    const { toasts } = get()
    const shown = toasts.find((toast) => toast.text === text)
    const toast: Toast = { id: shown?.id ?? ++lastToast, kind, text, ms, n: (shown?.n ?? 0) + 1, action }
    set({
      toasts: shown ? toasts.map((other) => (other === shown ? toast : other)) : [...toasts.slice(-2), toast],
    })
    toastTimers.get(toast.id)?.()
    toastTimers.set(
      toast.id,
      afterSeenFor(ms, () => get().dismissToast(toast.id)),
    )
  },
  dismissToast(id) {
    toastTimers.get(id)?.()
    toastTimers.delete(id)
    set(({ toasts }) => ({ toasts: toasts.filter((toast) => toast.id !== id) }))
  },

  toggleMemberList() {
    if (isMobileLayout()) set(({ mobileMembers }) => ({ mobileMembers: !mobileMembers }))
    else set(({ memberListOpen }) => ({ memberListOpen: !memberListOpen }))
  },
  setMobilePane: (mobilePane) => set({ mobilePane, mobileMembers: false, contextMenu: null }),

  showContextMenu: (x, y, items, above) => set({ contextMenu: { x, y, items, above } }),
  hideContextMenu: () => set({ contextMenu: null }),

  setReply: (channelId, messageId) =>
    set(({ replyTo }) => ({ replyTo: { ...replyTo, [channelId]: messageId } })),
  setEditing: (editing) => set({ editing }),
  setNotificationsOpen: (notificationsOpen) => set({ notificationsOpen }),
}))

/** Reports a result or a failure to the user. */
export function showToast(text: string, kind?: ToastKind, action?: ToastAction): void {
  useUi.getState().toast(text, kind, action)
}

export function openModal(request: ModalRequest): number {
  return useUi.getState().openModal(request)
}

/**
 * For requests whose answer changes the view or closes dialogs: the result tells whether the user is still where
 * they asked, that is, has opened no view and no dialog since.
 */
export function stillHere(): () => boolean {
  const then = opened
  return () => opened === then
}
