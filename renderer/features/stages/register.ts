import { onGatewayEvent } from '#core/net/events.ts'
import { registerActivity } from '#features/activities/index.ts'
import { onArt, openArt } from './art/client.ts'
import './art/phone/step.ts'
import { onCity, openCity } from './city/client.ts'
import { onKaraoke, openKaraoke } from './karaoke/client.ts'
import { onWord, openWord } from './word/client.ts'

onGatewayEvent('WORD', onWord)
registerActivity('word', {
  open: openWord,
  tile: async () => (await import('./word/word-activity.tsx')).default,
})

onGatewayEvent('KARAOKE', onKaraoke)
registerActivity('karaoke', {
  open: openKaraoke,
  tile: async () => (await import('./karaoke/karaoke-activity.tsx')).default,
})

onGatewayEvent('ART', onArt)
registerActivity('art', {
  open: openArt,
  tile: async () => (await import('./art/art-activity.tsx')).default,
})

onGatewayEvent('CITY', onCity)
registerActivity('city', {
  open: openCity,
  tile: async () => (await import('./city/city-activity.tsx')).default,
})
