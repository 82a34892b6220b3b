import { onReady } from '../session/steps.ts'
import { useSession } from '../session/store.ts'
import { useAbsence } from '../ui/navigation/viewed-channel.ts'
import { watchBadge } from './badge.ts'
import { forgetNotices, loadNotices } from './notices.ts'
import { startReminders } from './reminders.ts'

function countNotices(): void {
  if (useSession.getState().unreadNotifications > 0) loadNotices().catch(() => {})
}

onReady(() => {
  forgetNotices()
  countNotices()
})
// No event tells of those that were read on another computer.
addEventListener('focus', countNotices)
useAbsence.subscribe(countNotices)

let watching = false

onReady(async () => {
  startReminders()
  if (watching) return
  watching = true
  talvio.onResume(startReminders)
  // The badge counts over every channel; the frame is to be drawn first.
  await new Promise((next) => setTimeout(next))
  watchBadge()
})
