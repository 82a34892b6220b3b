import { together } from '../core/app.ts'
import { board } from './board.ts'
import { music } from './music.ts'
import { registry } from './registry.ts'

export default together(registry, board, music)
