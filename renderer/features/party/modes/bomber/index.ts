/*
 * Joins the mode and its HUD into one module, checked against `GameModule`.
 */
import type { GameModule } from '../../core/mode.ts'
import { BomberHud } from './bomber-hud.tsx'
import { BomberMode } from './bomber-mode.ts'

export default { Mode: BomberMode, Hud: BomberHud } satisfies GameModule
