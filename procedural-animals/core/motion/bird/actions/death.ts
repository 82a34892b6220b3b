/*
 * Poses a dying bird, frame by frame, as a blend of two courses: buckling and toppling on the
 * ground, and tumbling through the air. The record carries what must last between frames: when it
 * landed, its pace at death and how far the head has sunk. The fall itself is run by the engine,
 * after the layer's rules have marked the record as `fell`; `apply` watches it and starts the
 * collapse at touchdown.
 */
import { DEG, lerp, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { tmpVec } from '../../scratch.ts'
import type { BirdPostureDefinition } from '../action-plan.ts'
import { reachHead } from '../bill.ts'
import { fromBody } from '../body-frame.ts'
import type { BirdPose } from '../pose.ts'
import type { BirdEngine } from '../state.ts'

/** Its knees give way and it topples to one side; from the air it falls first. */
export const death: BirdPostureDefinition = {
  fadeIn: 0.2,
  fadeOut: 1.4,
  apply(pose, w, record, { engine }, dt) {
    const { cfg, mode, speed } = engine
    const { t, side, fell = false } = record
    const falling = engine.to?.dead === true
    // Cleared while falling and stamped in the first frame after it, so `since` counts from the
    // final touchdown.
    if (falling) record.landedAt = undefined
    else if (fell) record.landedAt ??= t
    const since = t - (record.landedAt ?? t)
    /** How much it is still a body in the air. */
    const air = !fell ? 0 : falling ? 1 : 1 - smoothstep(0, 0.35, since)
    // Clock of the collapse. It stands at 0 in the air and resumes at 0.22, where the knees have
    // already given way by about 0.88 and toppling has barely begun.
    const time = !fell ? t : falling ? 0 : 0.22 + since
    const pace = mode === 'ground' && !fell ? speed / cfg.sq : 0
    // Caught in the first frame only, as the pace drops later. A bird at full run topples 0.2 s
    // later than one that stood.
    record.paceAtDeath ??= smoothstep(0.1, 0.5, pace)

    const delay = 0.2 * record.paceAtDeath
    const buckled = smoothstep(0, 0.28, time)
    const toppled = smoothstep(0.1 + delay, 0.7 + delay, time)
    const down = time - 0.7 - delay
    // A damped rebound once it lies. It starts from 0, so the roll doesn't jump, and peaks near
    // 0.03 after less than 0.1 s.
    const bounce = down > 0 ? 0.05 * Math.exp(-6 * down) * Math.sin(16 * down) : 0
    const runsOn = smoothstep(0.1, 0.5, pace) * (1 - smoothstep(0.25, 0.6, time))
    // The bank and pitch of the fall are added only after touchdown, and vanish with `air` within
    // 0.35 s.
    const rollInAir = 0.5 * side * smoothstep(0, 1.2, t) + (falling ? 0 : engine.fallBank)
    const pitchInAir = -0.55 * smoothstep(0, 1, t) + (falling ? 0 : engine.fallPitch)
    // At least 0.3 down: a tilt of 0.5 gives −0.38, one of 0.2 gives −0.3.
    const lyingPitch = -Math.max(0.3, cfg.tilt - 0.12)

    easeField(pose, 'gaitW', 0, w * (1 - runsOn))
    easeField(pose, 'legGait', 0, w * (1 - runsOn))
    easeField(pose, 'restep', 0, w)
    easeField(pose, 'bodyOmega', 1.4, w)
    easeField(pose, 'drop', lerp(lerp(0.6 * buckled * (1 - runsOn), 1.25, toppled), 0.6, air), w)
    easeField(pose, 'sit', buckled * (1 - toppled) * (1 - runsOn) * (1 - air), w)
    easeField(pose, 'roll', lerp(side * (1.42 * toppled - bounce), rollInAir, air), w)
    easeField(pose, 'pitch', lerp(lyingPitch * toppled, pitchInAir, air), w)
    easeField(pose, 'rollAxisK', !fell ? 0 : falling ? 1 : 1 - smoothstep(0, 1.2, since), w)
    easeField(pose, 'groundW', 1, w)

    easeField(pose, 'legFree', lerp(smoothstep(0.2, 0.85, time), smoothstep(0, 0.25, t), air), w)
    easeField(pose, 'legReach', 0.15 * (1 - air), w)
    const clenched = lerp(85 * smoothstep(0.3, 1, time), 40 * smoothstep(0.2, 0.8, t), air)
    easeField(pose, 'toeCurl', clenched * DEG, w)
    spreadWings(pose, w, air, smoothstep(0.1, 0.7, time) * (cfg.actions.death?.wings ?? 1), record)

    // A bird that dies on the ground starts at 1, so its head follows the collapse alone; one that
    // starts in the air begins at 0 and keeps its head off the ground until it is down.
    const onGround = falling || (record.headDown === undefined && engine.airborne) ? 0 : 1
    record.headDown ??= onGround
    // The exponential makes the pace independent of the frame rate; after 0.15 s about 63% of the
    // way is done.
    record.headDown += (onGround - record.headDown) * (1 - Math.exp(-dt / 0.15))
    const limp = smoothstep(0.3, 0.85, time) * record.headDown
    layHead(pose, limp, engine)
    easeField(pose, 'headW', 1, limp * w)
    easeField(pose, 'headLimp', lerp(0.85 * limp, 0.9 * smoothstep(0, 0.3, t), air), w)
    easeField(pose, 'headUp', -0.02 * air, w)
    easeField(pose, 'eyelid', 0.6, w * lerp(smoothstep(0.2, 1.2, time), smoothstep(0.05, 0.5, t), air))
    easeField(pose, 'breathAmp', 0, w)
    easeField(pose, 'breathRate', 0, w)
    easeField(pose, 'lookW', 0, w)
    easeField(pose, 'headOmega', 1.6, w)
  },
}

function spreadWings(
  pose: BirdPose,
  w: number,
  air: number,
  spread: number,
  { t, side, fell }: { t: number; side: number; fell?: boolean },
): void {
  // Up to 5 degrees, added to one wing and taken from the other, so in the air they waver between
  // 17 and 27 degrees. The two unrelated frequencies keep it from looking regular.
  const flutter = 5 * (0.5 * Math.sin(11 * t + side) + 0.5 * Math.sin(17.3 * t))
  const lower = lerp(-35 * spread, 22 + flutter, air) * DEG
  const upper = lerp((fell ? -28 : -70) * spread, 22 - flutter, air) * DEG
  const under = side === 1 ? 1 : 0
  pose.wingElevS[under] += (lower - pose.wingElevS[under]) * w
  pose.wingElevS[1 - under] += (upper - pose.wingElevS[1 - under]) * w
  easeField(pose, 'wingOpen', lerp(0.5 * spread, 0.62, air), w)
  easeField(pose, 'wingAlpha', lerp(35 * spread, 24, air) * DEG, w)
  easeField(pose, 'fanExtra', 0.12 * air, w)
  easeField(pose, 'tailFan', lerp(0.35 * spread, 0.45, air), w)
  easeField(pose, 'tailPitch', 0.15 * air, w)
}

/** On the ground in front of the breast. */
function layHead(pose: BirdPose, w: number, engine: BirdEngine): void {
  const { cfg, F, terrainH } = engine
  const place = fromBody(engine, cfg.occLocal, tmpVec()).addScaledVector(F, 0.42 * cfg.neckLen)
  const lowest = terrainH(place.x, place.z) + Math.max(0.02 * cfg.s, 1.3 * cfg.headR)
  // Three quarters of the way down, but never below the clearance: with `lowest` at 0.1, a height
  // of 0.5 becomes 0.2, and one of 0.06 becomes 0.1.
  place.y = Math.max(lowest, lerp(place.y, lowest, 0.75))
  reachHead(pose, place, w)
}
