import type { GameModule } from '../../core/mode.ts'
import { EstanteHud } from './estante-hud.tsx'
import { ShelfMode } from './shelf-mode.ts'

export default { Mode: ShelfMode, Hud: EstanteHud } satisfies GameModule
