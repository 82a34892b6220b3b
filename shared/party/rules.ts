import { clamp } from '#shared/numbers.ts'

/** The party's constants and those of its smaller games. Times in milliseconds, lengths in metres. */
export const PARTY_RULES = {
  PLAYERS_MIN: 2,
  /** Players together with those who wait to join. */
  PLAYERS_MAX: 8,
  /** Numbers of games that the lobby offers at once. */
  COUNTS: [3, 5, 7],
  COUNT_MIN: 1,
  COUNT_MAX: 30,
  INTRO_MS: 14_000,
  INTRO_MIN_MS: 4_500,
  RESULT_MS: 9_000,
  RESULT_MIN_MS: 3_500,
  PAUSE_ASK_MS: 10_000,
  /** Countdown before play resumes. */
  PAUSE_GO_MS: 3_000,
  /** Party points by placing in a game. */
  POINTS: [1],
  POINTS_BIG: [2, 1],
  /** From this many players on `POINTS_BIG` holds. */
  POINTS_BIG_FROM: 4,
  FALL_BACK_MS: 2_000,
  FALL_BACK_SLACK_MS: 400,

  MIRA_AIM_MS: 10_000,
  MIRA_GRACE_MS: 700,
  MIRA_SHOT_MS: 1_300,
  /** The firing lasts this long and `MIRA_SHOT_MS` more for every shot. */
  MIRA_FIRE_PAD_MS: 3_400,
  MIRA_R0: 9,
  /** The platform's radius is multiplied by this after every shoot-out. */
  MIRA_SHRINK: 0.8,
  MIRA_RMIN: 3.2,
  MIRA_BODY: 0.48,
  MIRA_MAX_ROUNDS: 20,

  /** Niches, and objects on the shelf. */
  SHELF_SLOTS: 8,
  /** The niches, then as many places on the floor. */
  SHELF_POS: 16,
  SHELF_FLOOR: [3, 4, 4],
  SHELF_PREP_MS: 3_000,
  SHELF_SHOW_MS: 8_000,
  SHELF_MESS_MS: 2_200,
  SHELF_SORT_MS: 15_000,
  SHELF_REVEAL_MS: 10_000,
  SHELF_GRACE_MS: 800,
  SHELF_HIT_MAX: 5,
  SHELF_HIT_MIN: 1,

  POT_READY_MS: 4_000,
  POT_FUSE_MIN: 18_000,
  POT_FUSE_MAX: 25_000,
  /** The potato must be held this long before it can be thrown. */
  POT_HOLD_MS: 700,
  /** The same for throwing it straight back, with three players or more. */
  POT_BACK_MS: 2_000,
  POT_PEEK_MS: 3_000,
  POT_FLY_MIN: 380,
  POT_FLY_MAX: 1_100,
  POT_BOOM_MS: 5_000,
  POT_RANGE: 12,
  POT_RUSH_LEAD_MIN: 5_000,
  POT_RUSH_LEAD_MAX: 9_000,
  POT_RUSH_MIN: 2_000,
  POT_RUSH_MAX: 5_500,
  POT_SPAWNS: 8,

  CRIME_SLOTS: 18,
  /** Pairs that the villain swaps. */
  CRIME_SWAPS: 3,
  /** Swaps that each detective may make. */
  CRIME_MOVES: 3,
  CRIME_PREP_MS: 3_500,
  CRIME_LOOK_MS: 15_000,
  CRIME_HIDE_MS: 15_000,
  CRIME_GUESS_MS: 20_000,
  CRIME_REVEAL_MS: 9_000,
  CRIME_GRACE_MS: 600,

  /** Tiles on each side of the floor. */
  PISO_N: 6,
  PISO_TILE: 2.2,
  PISO_ROUND_MS: 60_000,
  PISO_READY_MS: 3_000,
  PISO_PREP_MS: 3_000,
  /** Time to reach the colour in the first, the second and every later round. */
  PISO_PICK_MS: [4_500, 3_700, 3_000],
  PISO_GRACE_MS: 600,
  PISO_FALL_MS: 3_200,
  PISO_SAFE: [7, 5, 4],
  PISO_INK: 7,
  PISO_HOLE_RATE: 0.3,
  PISO_HOLE_MIN_LEFT: 8,
  PISO_WIND_MIN: 2.2,
  PISO_WIND_MAX: 4.6,
  PISO_WIND_RAMP_MS: 1_500,
  PISO_SEQ_MIN: 2,
  PISO_SEQ_MAX: 4,
  /** More time for a sequence of two, three and four colours. */
  PISO_SEQ_EXTRA_MS: [2_500, 4_000, 5_500],
  PISO_SEQ_TILES: [3, 3, 2],
  PISO_SEQ_DECOYS: 16,
  PISO_MARK_MS: 10_000,
  PISO_CUT_MS: 700,
  PISO_BRAWL_MS: 5_000,
  PISO_PUNCH_RANGE: 1.7,
  PISO_PUNCH_COOLDOWN_MS: 550,
  PISO_PUNCH_PUSH: 10,

  BOMB_MIN_MS: 5_000,
  BOMB_MAX_MS: 15_000,
  /** The clock shows for this long after a bomb has started. */
  BOMB_SHOW_MS: 1_500,
  BOMB_PREP_MS: 6_000,
  BOMB_NEXT_MS: 4_500,
  BOMB_WAIT_MS: 7_000,
  BOMB_PASS_MS: 2_300,
  BOMB_BOOM_MS: 5_000,
  BOMB_CAP_MS: 300_000,
} as const

/** Points of an object that stands in its right place after this much sorting; not rounded. */
export function shelfHitPoints(ms: number): number {
  const { SHELF_SORT_MS, SHELF_HIT_MIN, SHELF_HIT_MAX } = PARTY_RULES
  return SHELF_HIT_MIN + (SHELF_HIT_MAX - SHELF_HIT_MIN) * clamp(1 - ms / SHELF_SORT_MS, 0, 1)
}

/** Seconds and hundredths, as "08.25". */
export function formatBombClock(ms: number): string {
  const hundredths = Math.max(0, Math.floor(ms / 10))
  const seconds = Math.min(99, Math.floor(hundredths / 100))
  return [seconds, hundredths % 100].map((part) => String(part).padStart(2, '0')).join('.')
}

/** The direction in which someone with this yaw looks. */
export function yawVector(yaw: number): { x: number; z: number } {
  return { x: Math.sin(yaw), z: Math.cos(yaw) }
}
