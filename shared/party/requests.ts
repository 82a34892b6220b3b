/*
 * Describes the bodies that players may send to a party: its configuration, the answers to a pause
 * and the moves of the games. The moves sit in one table keyed by path, and the types are inferred
 * from the schemas, so a change to a schema reaches both. Each body is judged alone, by shape and
 * range; whether a move fits the state of the game has to be settled elsewhere. Unknown keys are
 * dropped, not refused.
 */
import * as z from 'zod'
import { idSchema, integer } from '#shared/protocol/fields.ts'
import { PARTY_GAMES } from './games.ts'
import { PARTY_RULES } from './rules.ts'
import { TOWER_ITEM_IDS } from './tower-rules.ts'

const { COUNT_MIN, COUNT_MAX, SHELF_POS, SHELF_SLOTS, CRIME_SLOTS, PISO_N } = PARTY_RULES

/**
 * Both ends are included and fractions pass. NaN is refused, so it cannot slip past later
 * comparisons.
 */
const between = (min: number, max: number) => z.number().min(min).max(max)
const flag = z.boolean().optional()

/**
 * `count` is not tied to the length of `games`: five games out of a list of one is valid. `rounds`
 * may also name a game that is not in the list.
 */
export const partyConfigSchema = z.object({
  count: integer(COUNT_MIN, COUNT_MAX),
  games: z
    .array(z.enum(PARTY_GAMES))
    .min(1, 'Escolha pelo menos um jogo')
    .max(PARTY_GAMES.length)
    .refine((games) => new Set(games).size === games.length, 'Cada jogo só pode aparecer uma vez'),
  /** Rounds by game; `gameRounds` says how many are played. */
  rounds: z.partialRecord(z.enum(PARTY_GAMES), integer(1, 8)).optional(),
})
export type PartyConfig = z.infer<typeof partyConfigSchema>

/**
 * `PartyPause.picks` holds just "go" and "redo", so a choice must be narrowed before it is stored
 * there.
 */
export const partyPauseSchema = z.object({ k: z.enum(['pause', 'go', 'redo', 'yes', 'no']) })
export type PauseChoice = z.infer<typeof partyPauseSchema>['k']

/**
 * With 18 slots the places run from 0 to 17. `a` and `b` may be equal.
 */
const swap = z.object({ a: integer(0, CRIME_SLOTS - 1), b: integer(0, CRIME_SLOTS - 1) })
const tile = integer(0, PISO_N * PISO_N - 1)

const island = between(-80, 80)
/**
 * The slack admits rounded parts of a unit vector. The length is not checked: 1 and 1 pass
 * together, about 1.41 long.
 */
const push = between(-1.01, 1.01)
const towerMark = z.object({ id: z.string().min(1).max(40) })
const towerItem = z.enum(TOWER_ITEM_IDS)

/**
 * Positions may lie between cells and one step outside; `cell` takes whole numbers. Neither knows
 * the real board, whose `w` and `h` may be smaller.
 */
const board = between(-1, 41)
const cell = integer(0, 40)
/**
 * Diagonals and 0, 0 pass as well.
 */
const side = integer(-1, 1)

const runner = { x: between(-20, 100_000), y: between(-60, 60) }

/** What the games send, by its path below the call's party. */
export const partyMoveSchemas = {
  mira: z.object({ x: between(-60, 60), z: between(-60, 60), yaw: between(-1000, 1000), fell: flag }),
  /** The object in each place, -1 for none. `done`: the player pressed ready. */
  shelf: z.object({ a: z.array(integer(-1, SHELF_SLOTS - 1)).length(SHELF_POS), done: flag }),
  /** `d` is the distance. */
  pot: z.object({ to: idSchema, d: between(0, 200) }),
  'crime/swap': swap,
  'crime/move': swap,
  piso: z.object({
    x: between(-60, 60),
    z: between(-60, 60),
    fell: flag,
    /** Tiles stepped on during a sequence, and the last ones of them. */
    n: integer(1, 1_000_000).optional(),
    t: z.array(tile).min(1).max(12).optional(),
  }),
  'piso/mark': z.object({ i: tile }),
  'piso/punch': z.object({ to: idSchema.optional(), dx: between(-1, 1), dz: between(-1, 1) }),
  /** Only in development: the event of the next round. */
  'dev/piso': z.object({ ev: z.string().max(20) }),
  bomba: z.object({ k: z.enum(['go', 'stop']) }),
  ponte: z.object({ x: between(-40, 40), z: between(-40, 80), fell: flag }),
  'bomber/me': z.object({ x: board, y: board }),
  'bomber/bomb': z.object({ x: cell, y: cell }),
  'bomber/kick': z.object({ id: z.string().max(24), dx: side, dy: side }),
  'bomber/act': z.object({ dx: side, dy: side }),
  corre: z.object({ ...runner, dead: flag }),
  'corre/pick': z.object({ i: integer(0, 1_000_000), ...runner }),
  'corre/use': z.object({}),
  'tower/me': z.object({ x: island, y: island, z: island, top: z.boolean() }),
  'tower/pick': towerMark.extend({ x: island.optional(), y: island.optional(), z: island.optional() }),
  'tower/drop': z.object({}),
  'tower/step': towerMark,
  'tower/bounce': towerMark,
  /** Only in development. */
  'tower/give': z.object({ k: towerItem }),
  'tower/punch': z.object({ to: idSchema.optional(), dx: push, dz: push }),
  'tower/use': z.object({
    k: towerItem,
    to: idSchema.optional(),
    x: island.optional(),
    y: island.optional(),
    z: island.optional(),
    dx: push.optional(),
    dz: push.optional(),
  }),
} as const

export type PartyMove = keyof typeof partyMoveSchemas
export type PartyMoveBody<Move extends PartyMove> = z.infer<(typeof partyMoveSchemas)[Move]>
