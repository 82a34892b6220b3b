import { together } from '../core/app.ts'
import cashier from './cashier.ts'
import demo from './demo.ts'
import sports from './sports.ts'
import state from './state.ts'

/** A file per game, each with its own routes. The demo comes last: it plays them. */
export default together(state, cashier, sports, demo)
