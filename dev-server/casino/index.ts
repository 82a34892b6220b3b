import { together } from '../core/app.ts'
import aviator from './aviator.ts'
import bank from './bank/index.ts'
import blackjack from './blackjack.ts'
import cashier from './cashier.ts'
import demo from './demo.ts'
import history from './history.ts'
import horses from './horses.ts'
import mines from './mines.ts'
import roulette from './roulette.ts'
import sports from './sports/index.ts'
import state from './state.ts'

/** A file per game, each with its own routes. The demo comes last: it plays them. */
export default together(
  state,
  bank,
  cashier,
  history,
  aviator,
  blackjack,
  mines,
  roulette,
  horses,
  sports,
  demo,
)
