import type { PartyGame } from '#shared/party/games.ts'
import type { GameRules } from './rules.ts'
import { bomber } from './bomber/index.ts'
import { corre } from './corre/index.ts'
import { bomba } from './bomba.ts'
import { crime } from './crime.ts'
import { estante } from './estante.ts'
import { piso } from './piso/index.ts'
import { ponte } from './ponte.ts'
import { torre } from './torre/index.ts'
import { mira } from './mira.ts'
import { batata } from './batata.ts'

// Each game alone knows its state.
export type AnyGameRules = GameRules<any>

export const GAME_RULES: Record<PartyGame, AnyGameRules> = {
  batata,
  mira,
  estante,
  crime,
  piso,
  bomba,
  ponte,
  torre,
  bomber,
  corre,
}
