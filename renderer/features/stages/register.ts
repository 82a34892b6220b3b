import { onGatewayEvent } from '#core/net/events.ts'
import { registerActivity } from '#features/activities/index.ts'
import { onWord, openWord } from './word/client.ts'

onGatewayEvent('WORD', onWord)
registerActivity('word', {
  open: openWord,
  tile: async () => (await import('./word/word-activity.tsx')).default,
})
