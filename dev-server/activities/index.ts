import { together } from '../core/app.ts'
import { board } from './board.ts'
import { gamesSite } from './games-site.ts'
import { music } from './music/index.ts'
import { registry } from './registry.ts'

export default together(registry, board, gamesSite, music)
