import type { GameModule } from '../../core/mode.ts'
import { BridgeMode } from './bridge-mode.ts'
import { PonteHud } from './ponte-hud.tsx'

export default { Mode: BridgeMode, Hud: PonteHud } satisfies GameModule
