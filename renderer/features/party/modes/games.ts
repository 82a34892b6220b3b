import type { PartyGame } from '#shared/party/games.ts'
import type { GameModule } from '../core/mode.ts'

/** Each game's code comes while its rules are on screen. */
export const GAME_MODULES: Record<PartyGame, () => Promise<{ default: GameModule }>> = {
  batata: () => import('./batata/index.ts'),
  mira: () => import('./mira/index.ts'),
  estante: () => import('./estante/index.ts'),
  crime: () => import('./crime/index.ts'),
  piso: () => import('./piso/index.ts'),
  bomba: () => import('./bomba/index.ts'),
  ponte: () => import('./ponte/index.ts'),
  torre: () => import('./torre/index.ts'),
  bomber: () => import('./bomber/index.ts'),
  corre: () => import('./corre/index.ts'),
}
