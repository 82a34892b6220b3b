import type { GameModule } from '../../core/mode.ts'
import { CrimeHud } from './crime-hud.tsx'
import { CrimeSceneMode } from './crime-mode.ts'

export default { Mode: CrimeSceneMode, Hud: CrimeHud } satisfies GameModule
