import type { GameModule } from '../../core/mode.ts'
import { TrickFloorMode } from './floor-mode.ts'
import { PisoHud } from './piso-hud.tsx'

export default { Mode: TrickFloorMode, Hud: PisoHud } satisfies GameModule
