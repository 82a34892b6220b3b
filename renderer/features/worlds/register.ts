import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { fillPlaceLazily, fillPlaceWhile } from '#core/ui/places.tsx'
import { addPetArea } from '#features/pet/index.ts'
import { onFarmVisit, useFarmVisitAsks } from './farm/visits/visit-requests.ts'
import { onFarmFirst, onFarmNote, onOwnFarm } from './farm/news.ts'
import { putFishing } from './lake/fishing/store.ts'

addPetArea('fazenda', () => import('./farm/area.ts'))
addPetArea('caverna', () => import('./cave/area.ts'))
addPetArea(
  'lago',
  () => import('./lake/area.ts'),
  async () => (await import('./lake/flat/postcard.tsx')).LakePostcard,
)
addPetArea('vila', () => import('./village/area.ts'))

onGatewayEvent('FARM_VISIT', onFarmVisit)
onGatewayEvent('FARM_FIRST', onFarmFirst)
onGatewayEvent('FARM_NOTE', onFarmNote)
onGatewayEvent('PET_FX', onOwnFarm)
onGatewayEvent('FISHING', putFishing)
onSignOut(() => useFarmVisitAsks.setState({ asks: [] }))

fillPlaceLazily('petXpBars', async () => (await import('./trade-xp-bars.tsx')).TradeXpBars)
fillPlaceWhile(
  'overlays',
  useFarmVisitAsks,
  ({ asks }) => asks.length > 0,
  async () => (await import('./farm/visits/visit-request-prompt.tsx')).VisitRequestPrompt,
)
