import type { GameModule } from '../../core/mode.ts'
import { CorreHud } from './corre-hud.tsx'
import { RunnerMode } from './runner-mode.ts'

export default { Mode: RunnerMode, Hud: CorreHud } satisfies GameModule
