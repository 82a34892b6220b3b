import { accounts } from './accounts.ts'
import type { Area } from './app.ts'
import { messages } from './messages.ts'

export const areas: Area[] = [accounts, messages]
