import type { GameModule } from '../../core/mode.ts'
import { BlindAimMode } from './blind-aim-mode.ts'
import { MiraHud } from './mira-hud.tsx'

export default { Mode: BlindAimMode, Hud: MiraHud } satisfies GameModule
