import type { GameModule } from '../../core/mode.ts'
import { TimeBombMode } from './bomb-mode.ts'
import { BombaHud } from './bomba-hud.tsx'

export default { Mode: TimeBombMode, Hud: BombaHud } satisfies GameModule
