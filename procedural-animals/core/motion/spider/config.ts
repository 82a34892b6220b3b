import type { AnimalData } from '../../animal-data.ts'
import { DEG } from '../../scalar.ts'
import { mergeDeep } from '../variant.ts'
import type { SpiderGaitRow, SpiderMotion, SpiderTuning } from './table.ts'

const DEFAULTS: SpiderTuning = {
  maxSpeed: 0.3,
  accel: 2,
  decel: 3,
  turnRate: 4,
  latAccelMax: 0.4,
  gears: { walk: 0.05, run: 0.15 },
  stance: { reach: [0.9, 0.93, 0.93, 0.9], height: 1, width: 1 },
  feet: { heelLift: 12 },
  abdomen: { stiffness: 16, lag: 0.12, droop: 0.05 },
  breath: { rate: 0.5, amp: 0.015 },
  chelicerae: { fang: 'labidognath', fangOpen: 1.2, spread: 0.3, pitch: 0.45 },
  palps: { twitch: 1, tap: 0.5 },
  idle: { twitch: 1, raiseFront: 0.1, look: 0.3 },
  look: { yaw: 0.45, pitch: 0.3 },
  actions: {},
}

/** The table for one animal, at its size and as its variant. Gait rows alone stay those of size 1. */
export interface SpiderConfig extends Omit<SpiderTuning, 'feet'> {
  size: number
  /** Larger spiders are faster, but step more slowly: by the root of their size. */
  pace: number
  gaits: readonly Required<SpiderGaitRow>[]
  /** Radians. */
  heelLift: number
}

export function spiderConfig(
  motion: Partial<SpiderMotion>,
  { params }: Pick<AnimalData, 'params'>,
): SpiderConfig {
  const { variants = {}, ...base } = motion
  const { variant = '' } = params
  const table = mergeDeep(base, Object.hasOwn(variants, variant) ? variants[variant] : undefined)
  if (!table.gaits?.length) throw new Error('procedural-animals spider: species.motion.gaits is required')
  // Gears of other names replace the defaults'.
  const { feet, gears, ...tuning } = { ...mergeDeep(DEFAULTS, table), gears: table.gears ?? DEFAULTS.gears }
  const size = params.size || 1
  const pace = Math.sqrt(size)
  return {
    ...tuning,
    size,
    pace,
    maxSpeed: tuning.maxSpeed * pace,
    accel: tuning.accel * pace,
    decel: tuning.decel * pace,
    turnRate: tuning.turnRate / pace,
    latAccelMax: tuning.latAccelMax * pace,
    gears: Object.fromEntries(Object.entries(gears).map(([name, speed]) => [name, speed * pace])),
    gaits: table.gaits.map((row) => ({ lift: 0.003, bob: 0, sway: 0, ...row })),
    heelLift: feet.heelLift * DEG,
  }
}
