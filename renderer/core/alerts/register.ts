import { onReady } from '../session/steps.ts'
import { watchBadge } from './badge.ts'
import { forgetNotices, loadNotices } from './notices.ts'
import { startReminders } from './reminders.ts'

onReady(({ unreadNotifications }) => {
  forgetNotices()
  if (unreadNotifications > 0) loadNotices().catch(() => {})
})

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
