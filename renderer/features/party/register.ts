import { onGatewayEvent } from '#core/net/events.ts'
import { registerActivity } from '#features/activities/index.ts'
import { onParty, openParty } from './client.ts'

onGatewayEvent('PARTY', onParty)
registerActivity('party', {
  open: openParty,
  tile: async () => (await import('./stage/party-activity.tsx')).default,
})
