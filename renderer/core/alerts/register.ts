import { onReady } from '../session/steps.ts'
import { watchBadge } from './badge.ts'
import { startReminders } from './reminders.ts'

let watching = false

onReady(() => {
  startReminders()
  if (watching) return
  watching = true
  watchBadge()
  talvio.onResume(startReminders)
})
