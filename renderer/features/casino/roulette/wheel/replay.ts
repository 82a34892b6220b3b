// What the wheel shows at a moment. The draw is the server's: the ball runs as its seed says, and the wheel's numbers
// are turned until the drawn one lies under it.
import type { RouletteRound } from '#shared/casino/records.ts'
import { simulateRouletteSpin, type RouletteSpin } from '#shared/casino/roulette-spin.ts'
import { POCKET_ANGLE, POCKET_R, pocketOffset, WHEEL_ORDER } from '#shared/casino/roulette-wheel.ts'
import { lerp } from '#shared/numbers.ts'

/** Radians a second, between the spins. */
const IDLE_SPIN = 0.32
const FRAMES_PER_S = 60
/** The ball rests for so long before the result. */
const REST_S = 1.5

export interface SpinReplay {
  seed: number
  rec: RouletteSpin
  /** By how many pockets the numbers are turned. */
  offset: number
  /** Faster than in life where the ball would take too long. */
  rate: number
  /** On the server's clock. */
  startedAt: number
}

export function spinReplay({ result, runStartedAt, runMs }: RouletteRound): SpinReplay | null {
  if (!result || !runStartedAt) return null
  const rec = simulateRouletteSpin(result.seed)
  const room = Math.max(1, (runMs ?? 0) / 1000 - REST_S)
  return {
    seed: result.seed,
    rec,
    offset: pocketOffset(rec.pocket, result.number),
    rate: Math.max(1, rec.settleFrame / FRAMES_PER_S / room),
    startedAt: runStartedAt,
  }
}

/** The last spin stays in use until the next one begins. */
export function createReplayer(): (table: RouletteRound) => SpinReplay | null {
  let held: SpinReplay | null = null
  return (table) => {
    if (table.result && table.result.seed !== held?.seed) held = spinReplay(table) ?? held
    return held
  }
}

export interface WheelState {
  /** The wheel's angle, and the pockets by which its numbers are turned. */
  thw: number
  labels: number
  /** Angle, radius and height above the surface. */
  ball: { th: number; r: number; h: number } | null
  /** Where the ball rests, counted from the wheel's own mark. */
  restPocket: number | null
  moving: boolean
}

/** `last`: the last number, for a wheel that hasn't been seen spinning; `seconds`: since it appeared. */
export function wheelStateAt(
  record: SpinReplay | null,
  serverNow: number,
  last: number | null,
  seconds: number,
): WheelState {
  if (!record) {
    const thw = IDLE_SPIN * seconds
    const pocket = last === null ? null : WHEEL_ORDER.indexOf(last)
    const ball = pocket === null ? null : { th: thw + pocket * POCKET_ANGLE, r: POCKET_R, h: 0 }
    return { thw, labels: 0, ball, restPocket: pocket, moving: false }
  }
  const { rec, offset: labels, rate, startedAt } = record
  const at = (frame: number, value: number) => rec.frames[4 * frame + value]
  const f = Math.max(0, ((serverNow - startedAt) / 1000) * FRAMES_PER_S * rate)
  const end = rec.count - 1
  if (f < end) {
    const i = Math.floor(f)
    const [th, r, h, thw] = [0, 1, 2, 3].map((value) => lerp(at(i, value), at(i + 1, value), f - i))
    const moving = i < rec.settleFrame
    return { thw, labels, ball: { th, r, h }, restPocket: moving ? null : rec.pocket, moving }
  }
  const turned = (IDLE_SPIN * (f - end)) / FRAMES_PER_S / rate
  const ball = { th: at(end, 0) + turned, r: POCKET_R, h: 0 }
  return { thw: at(end, 3) + turned, labels, ball, restPocket: rec.pocket, moving: false }
}

/** The pocket is lit once the ball lies still, but not during the next bets. */
export const isWinShown = ({ restPocket, moving }: WheelState, phase: RouletteRound['phase']): boolean =>
  restPocket !== null && (phase === 'result' || (phase === 'running' && !moving))
