/*
 * Joins the hot potato's mode and its HUD into one game module.
 */
import type { GameModule } from '../../core/mode.ts'
import { BatataHud } from './batata-hud.tsx'
import { HotPotatoMode } from './hot-potato-mode.ts'

export default { Mode: HotPotatoMode, Hud: BatataHud } satisfies GameModule
