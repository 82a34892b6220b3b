import { useEntities } from '../entities/store.ts'
import { myId, useSession } from '../session/store.ts'
import { playCue } from '../sound/play-cue.ts'
import { readStored, writeStored } from '../state/stored.ts'
import { showToast } from '../ui/store.ts'
import { notify } from './notify.ts'

const KEY = 'kiv.chat.remind'
const KEPT = 50
const TEXT_MAX = 300
export const REMINDER_MAX_MS = 2_592_000_000
/** Longer timers fire at once. */
const TIMER_MAX_MS = 2 ** 31 - 1
const LATE_MS = 60_000

export interface Reminder {
  id: string
  /** When it is due, in ms. */
  at: number
  text: string
  channelId?: string
  /** Whose it is: accounts may share a computer. */
  userId?: string
}

const timers = new Map<string, ReturnType<typeof setTimeout>>()

function isReminder(value: unknown): value is Reminder {
  const { id, at, text } = (value ?? {}) as Partial<Reminder>
  return typeof id === 'string' && typeof text === 'string' && Number.isFinite(at)
}
const stored = () => (readStored(KEY, Array.isArray) ?? []).filter(isReminder)

/** False when the delay is longer than a reminder can wait. */
export function addReminder(delay: number, text: string, channelId?: string): boolean {
  if (delay > REMINDER_MAX_MS) return false
  const reminder: Reminder = {
    id: `${Date.now()}-${Math.random().toString(36).slice(2, 7)}`,
    at: Date.now() + delay,
    text: text.slice(0, TEXT_MAX),
    channelId,
    userId: myId(),
  }
  writeStored(KEY, [...stored(), reminder].slice(-KEPT))
  schedule(reminder)
  return true
}

function schedule(reminder: Reminder): void {
  clearTimeout(timers.get(reminder.id))
  const left = reminder.at - Date.now()
  const check = () => (reminder.at - Date.now() > 1_000 ? schedule(reminder) : fire(reminder))
  if (left <= 0) fire(reminder)
  else timers.set(reminder.id, setTimeout(check, Math.min(left, TIMER_MAX_MS)))
}

function fire(reminder: Reminder): void {
  timers.delete(reminder.id)
  const { id, at, text, channelId, userId } = reminder
  // It stays stored until its owner is back.
  if (useSession.getState().phase !== 'ready' || (userId && userId !== myId())) return
  writeStored(
    KEY,
    stored().filter((other) => other.id !== id),
  )
  const late = Date.now() - at > LATE_MS ? ' atrasado' : ''
  const channel = channelId ? useEntities.getState().channels[channelId]?.name : ''
  showToast(`Lembrete${late}${channel ? ` (#${channel})` : ''}: ${text}`)
  playCue('mention', 0.18, true)
  if (useSession.getState().settings.notifications.desktop)
    notify({ kind: 'Lembrete', body: text, tag: `remind:${id}` })
  talvio.flashWindow().catch(() => {})
}

/** Sets every stored reminder anew: timers stand still while the computer sleeps. */
export function startReminders(): void {
  for (const reminder of stored()) schedule(reminder)
}
