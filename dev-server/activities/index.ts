import { together } from '../core/app.ts'
import { music } from './music.ts'
import { registry } from './registry.ts'

export default together(registry, music)
