import { AviatorCardArt } from '#features/casino/hub/art/aviator-card.tsx'
import { BlackjackCardArt, MinesCardArt, RouletteCardArt } from '#features/casino/hub/art/card-tables.tsx'
import { CashierCardArt } from '#features/casino/hub/art/cashier-card.tsx'
import { LobbyArtDefs } from '#features/casino/hub/art/defs.tsx'
import { HorsesCardArt, SportsCardArt } from '#features/casino/hub/art/sports-cards.tsx'
import type { Sheet } from '../graphics/sheet.tsx'

const pictures = {
  blackjack: <BlackjackCardArt />,
  aviator: <AviatorCardArt isStill />,
  mines: <MinesCardArt />,
  roulette: <RouletteCardArt />,
  horses: <HorsesCardArt />,
  sports: <SportsCardArt />,
  cashier: <CashierCardArt />,
}

export default {
  definitions: () => <LobbyArtDefs />,
  ...Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [name, () => picture])),
} satisfies Sheet
