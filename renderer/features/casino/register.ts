import { onGatewayEvent } from '#core/net/events.ts'
import { onSignOut } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { usePet } from '#features/pet/index.ts'
import { loadUnseenSportsResults, onBetSportResult, useSportsBets } from './sports/results.ts'

onGatewayEvent('BET_SPORT_RESULT', onBetSportResult)
// Only who has a pet has chips to bet.
usePet.subscribe(({ pet }, before) => {
  if (pet && !before.pet) void loadUnseenSportsResults()
})
onSignOut(() => useSportsBets.setState({ r: [] }))

fillPlaceWhile(
  'overlays',
  useSportsBets,
  ({ r }) => r.length > 0,
  async () => (await import('./sports/results-popup.tsx')).SportsResultPopup,
)
