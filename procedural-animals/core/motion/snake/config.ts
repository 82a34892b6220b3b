/*
 * Works out the numbers one snake moves by: the table's values, overridden by the variant where it
 * has a say, with defaults for what is left out. Shares of the body become metres and speeds are
 * scaled by its pace, so the engine can use them as they are.
 */
import type { AnimalData } from '../../animal-data.ts'
import type { SnakeBody } from './measures.ts'
import type { SnakeActionTunings, SnakeGaitRow, SnakeMotion } from './table.ts'

const DEFAULTS = {
  maxSpeed: 0.8,
  accel: 0.9,
  decel: 1.6,
  turnRate: 2.2,
  minTurnRadius: 0.1,
  body: { neck: 0.12 },
  tongue: { rate: 0.6, length: 0.6, freq: 7.5, amp: 1 },
  breath: { rate: 0.28, roll: 0.03 },
}
/**
 * The gape is in degrees; the head turns it into radians to compare it with the jaw's opening.
 */
const STRIKE_DEFAULTS = { reach: 0.33, speed: 2.8, gape: 75, coilHeight: 0.07 }
const ONLY_GAIT: SnakeGaitRow = { name: 'slither', v: 0, wave: 0.42, amp: 0.07 }

/** The table for one animal, at its size and as its variant. */
export interface SnakeConfig {
  maxSpeed: number
  accel: number
  decel: number
  turnRate: number
  /** Metres. */
  minTurnRadius: number
  /**
   * The neck is a share of the total length.
   */
  body: typeof DEFAULTS.body
  tongue: typeof DEFAULTS.tongue
  breath: typeof DEFAULTS.breath
  strike: typeof STRIKE_DEFAULTS
  actions: Readonly<SnakeActionTunings>
  rattle: boolean
  /** Its fangs swing out as the jaw opens. */
  viper: boolean
  /** Metres. */
  tailCarry: number
  /**
   * Factor on the curl in which a reset lays the snake: 0 leaves it straight.
   */
  restCurl: number
  gaits: readonly Required<SnakeGaitRow>[]
  gears: Readonly<Record<string, number>>
}

export function snakeConfig(
  table: SnakeMotion,
  { params: { variant = '' } }: Pick<AnimalData, 'params'>,
  { size, pace, totalLength }: SnakeBody,
): SnakeConfig {
  const { actions = {}, variants = {} } = table
  // Object.hasOwn keeps a variant called, say, toString from picking up an inherited member. An
  // unknown variant changes nothing.
  const own = Object.hasOwn(variants, variant) ? variants[variant] : {}
  // A variant's own speeds are final; its factor is for the table's.
  const tablePace = (own.speedK ?? 1) * pace
  // The variant's own rows take the bare pace and keep their amplitude; the table's also take
  // speedK and ampK. With a pace of 2 and a speedK of 1.5, a v of 0.2 becomes 0.4 in a variant's
  // row and 0.6 in a table's.
  const [rows, rowPace, weave] = own.gaits
    ? [own.gaits, pace, 1]
    : [table.gaits?.length ? table.gaits : [ONLY_GAIT], tablePace, own.ampK ?? 1]
  const [gears, gearPace] = own.gears ? [own.gears, pace] : [table.gears ?? { slither: 0.25 }, tablePace]
  return {
    maxSpeed: own.maxSpeed ? own.maxSpeed * pace : (table.maxSpeed ?? DEFAULTS.maxSpeed) * tablePace,
    accel: (table.accel ?? DEFAULTS.accel) * pace,
    decel: (table.decel ?? DEFAULTS.decel) * pace,
    turnRate: (table.turnRate ?? DEFAULTS.turnRate) / pace,
    minTurnRadius: (table.minTurnRadius ?? DEFAULTS.minTurnRadius) * totalLength,
    body: { ...DEFAULTS.body, ...table.body },
    tongue: { ...DEFAULTS.tongue, ...table.tongue, ...own.tongue },
    breath: { ...DEFAULTS.breath, ...table.breath },
    strike: { ...STRIKE_DEFAULTS, ...actions.strike, ...own.strike },
    actions,
    rattle: own.rattle ?? false,
    viper: variant === 'rattlesnake',
    tailCarry: (own.tailCarry ?? 0) * size,
    restCurl: table.restCurl ?? 1,
    gaits: rows.map((row) => ({ stab: 0.6, ...row, v: row.v * rowPace, amp: row.amp * weave })),
    gears: Object.fromEntries(Object.entries(gears).map(([name, speed]) => [name, speed * gearPace])),
  }
}
