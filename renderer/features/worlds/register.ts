import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { showToast } from '#core/ui/store.ts'
import { addPetArea } from '#features/pet/index.ts'
import { onFarmVisit, useFarmVisitAsks } from './farm/visits/visit-requests.ts'
import { onFarmFirst } from './farm/world-first.ts'

addPetArea('fazenda', () => import('./farm/area.ts'))

const NOTE_KINDS = { crow: 'error', faint: 'error', loot: 'success' } as const

onGatewayEvent('FARM_VISIT', onFarmVisit)
onGatewayEvent('FARM_FIRST', onFarmFirst)
onGatewayEvent<{ kind: string; text: string }>('FARM_NOTE', ({ kind, text }) =>
  showToast(text, NOTE_KINDS[kind as keyof typeof NOTE_KINDS]),
)
onSignOut(() => useFarmVisitAsks.setState({ asks: [] }))

fillPlaceWhile(
  'overlays',
  useFarmVisitAsks,
  ({ asks }) => asks.length > 0,
  async () => (await import('./farm/visits/visit-request-prompt.tsx')).VisitRequestPrompt,
)
