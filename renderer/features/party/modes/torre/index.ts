/*
 * Pairs the tower mode with its HUD as one game module.
 */
import type { GameModule } from '../../core/mode.ts'
import { TorreHud } from './torre-hud.tsx'
import { TowerMode } from './tower-mode.ts'

export default { Mode: TowerMode, Hud: TorreHud } satisfies GameModule
