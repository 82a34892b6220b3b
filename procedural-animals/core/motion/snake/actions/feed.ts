/*
 * Two one-shots for feeding. `eat` runs on one clock: a lunge to the ground, then swallowing, then
 * a yawn, each blended in and out by its own window. `drink` needs no lunge and works with head,
 * jaws and tongue while the snake is slowed to a stop.
 */
import { smoothstep, TAU } from '../../../scalar.ts'
import { plateau } from '../../easing.ts'
import type { SnakeOneShotDefinition } from '../action-plan.ts'
import { extended, pointAhead, lunge, reachFor } from '../lunge.ts'
import type { SnakePose } from '../pose.ts'
import type { SnakeEngine } from '../state.ts'

/** Seconds from the start to the first gulp, and of the yawn after the last. */
const CATCH = 1.3
const YAWN = 0.7

/** Takes its prey, works it down and stretches its jaws. */
export const eat: SnakeOneShotDefinition = {
  fade: 0.25,
  start(record, { engine }) {
    const { totalLength, size } = engine.body
    const target = record.opts.target?.clone() ?? pointAhead(engine, 0.12 * totalLength, 0)
    // The target is put on the ground whatever height the caller gave, and the reach's lift is
    // dropped to match.
    target.y = engine.terrainH(target.x, target.z) + 0.005 * size
    record.target = target
    record.reach = { ...reachFor(engine, target, 0.22 * totalLength), lift: 0 }
    record.beats = { cock: 0.35, hold: 0.4, hit: 0.62, stay: 0.9, back: CATCH, end: CATCH }
    // With the default swallowing time this is 1.3 + 3.2 + 0.7 + 0.3 = 5.5 s.
    record.dur = CATCH + swallowTime(engine) + YAWN + 0.3
  },
  update: ({ t, dur }) => t >= dur,
  apply(P, weight, record, { engine }) {
    const { t, beats } = record
    const { cock, stay, back } = beats!
    const out = extended(record)
    const height = 0.025 * engine.body.totalLength
    lunge(engine, record, weight * plateau(t, 0, cock, stay, back), out, 0.3, height)
    P.gape += weight * 0.7 * smoothstep(0.3, 0.8, out)
    P.gapeOmega = Math.max(P.gapeOmega, 25)

    const swallowed = CATCH + swallowTime(engine)
    const swallowing = plateau(t, CATCH - 0.2, CATCH + 0.3, swallowed - 0.3, swallowed)
    // Swallowing blends in 0.2 s before the catch ends, so the time passed on can be slightly
    // negative.
    if (swallowing > 0) swallow(engine, P, weight * swallowing, t - CATCH)
    const yawned = swallowed + YAWN
    const yawn = weight * plateau(t, swallowed, swallowed + 0.3, yawned - 0.3, yawned)
    P.gape += 1.1 * yawn
    P.headPitch += 0.25 * yawn
    P.speedScale *= 1 - weight
    P.stabW *= 1 - weight
    P.lookW *= 1 - weight
    P.tongue *= 1 - weight
  },
}

const swallowTime = ({ cfg }: SnakeEngine) => cfg.actions.eat?.swallow ?? 3.2

/** The jaws walk over the prey, which runs down the neck as a bulge. */
function swallow({ joints, body }: SnakeEngine, P: SnakePose, weight: number, t: number): void {
  const { totalLength, size } = body
  const phase = TAU * 0.7 * t
  P.headYaw += weight * 0.14 * Math.sin(phase)
  P.headRoll += weight * 0.1 * Math.sin(phase)
  // At twice the phase, the jaws open once for each swing of the head to either side.
  P.gape += weight * (0.25 + 0.15 * Math.sin(2 * phase))
  P.headPitch += weight * 0.06 * Math.sin(phase + 1)
  // The bulge runs 0.12 body lengths a second and starts again at 0.2, so a new one sets out about
  // every 1.67 s. For a negative time the remainder is negative too, which puts it just ahead of
  // the head.
  const bulge = (0.12 * totalLength * t) % (0.2 * totalLength)
  for (let at = 0; at < joints.length && joints[at].along < 0.25 * totalLength; at++) {
    const off = (joints[at].along - bulge) / (0.03 * totalLength)
    P.lift[at] += weight * 0.004 * size * Math.exp(-off * off)
  }
}

/** Lays its mouth on the water and pumps. */
export const drink: SnakeOneShotDefinition = {
  fade: 0.4,
  start(record, { engine }) {
    // Each pump takes 0.8 s, the period of the 1.25 Hz sine below; four pumps make 4.2 s.
    record.dur = 1 + 0.8 * (engine.cfg.actions.drink?.pumps ?? 4)
  },
  update: ({ t, dur }) => t >= dur,
  apply(P, weight, { t }) {
    const down = weight * smoothstep(0, 0.6, t)
    // Cutting off the negative half of the sine leaves a pause between pumps.
    const pump = Math.max(0, Math.sin(TAU * 1.25 * (t - 0.6))) * smoothstep(0.6, 0.9, t)
    P.headPitch -= 0.35 * down
    P.gape += down * (0.03 + 0.06 * pump)
    P.gapeOmega = Math.max(P.gapeOmega, 20)
    P.tongue *= 1 - down
    P.speedScale *= 1 - weight
    P.lookW *= 1 - weight
    P.stabW *= 1 - weight
  },
}
