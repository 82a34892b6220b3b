import { onGatewayEvent } from '#core/net/events.ts'
import { onReady } from '#core/session/steps.ts'
import { fillPlaceLazily, fillPlaceWhile } from '#core/ui/places.tsx'
import { usePet } from '#features/pet/index.ts'
import { watchSales } from './bank/auction/watch-sales.ts'
import { loadUnseenSportsResults, onBetSportResult } from './sports/results.ts'
import { useSportsBets } from './sports/store.ts'

/** They come with the first of these events. */
const HANDLERS = {
  BET_CASHIER: 'onBetCashier',
  BET_FEED: 'onBetFeed',
  BET_AVIATOR: 'onBetAviator',
  BET_TABLE: 'onBetTable',
  BET_REACTION: 'onBetReaction',
  BET_KICKED: 'onBetKicked',
  BET_ROULETTE: 'onBetRound',
  BET_HORSES: 'onBetRound',
  BET_SPORT: 'onBetSport',
} as const
let events: typeof import('./events.ts') | undefined
for (const name of Object.keys(HANDLERS) as (keyof typeof HANDLERS)[])
  // Without a wait once they are here: an older balance would be handled after a newer one of the same burst.
  onGatewayEvent(name, async (payload) =>
    (events ??= await import('./events.ts'))[HANDLERS[name]](payload as never),
  )
onGatewayEvent('BANK_ROOM', async (room) => (await import('./bank/actions.ts')).onBankRoom(room))
onGatewayEvent('BANK_AUCTION', async () => (await import('./bank/actions.ts')).onBankAuction())
onGatewayEvent('BET_SPORT_RESULT', onBetSportResult)

// Only who has a pet has chips to bet.
usePet.subscribe(({ pet }, before) => {
  if (pet && !before.pet) void loadUnseenSportsResults()
})
// What was decided while the connection was down has sent no event.
onReady(() => usePet.getState().pet && loadUnseenSportsResults())
onReady(watchSales)

fillPlaceLazily('petBets', async () => (await import('./hub/bets-game-view.tsx')).BetsGameView)
fillPlaceLazily('petBankSquare', async () => (await import('./bank/square/bank-square.tsx')).BankSquare)
fillPlaceLazily('petBetsHead', async () => (await import('./hub/history-button.tsx')).HistoryButton)
fillPlaceWhile(
  'overlays',
  useSportsBets,
  ({ r }) => r.length > 0,
  async () => (await import('./sports/results-popup.tsx')).SportsResultPopup,
)
