/*
 * Joins the activities of a call into one default export, with the registry at the front.
 */
import { together } from '../core/app.ts'
import { bets } from './bets.ts'
import { board } from './board.ts'
import { gamesSite } from './games-site.ts'
import { music } from './music/index.ts'
import { registry } from './registry.ts'
import { sounds } from './sounds.ts'

export default together(registry, board, gamesSite, music, sounds, bets)
