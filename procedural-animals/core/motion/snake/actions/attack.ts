/*
 * Two one-shots that draw the forebody back and shoot it at a point. `start` fixes target, reach
 * and beats; `apply` derives from them how far the body is drawn and extended, passes that to
 * `lunge` and quiets the other motions; `update` tells when the time is up. Only the strike emits
 * a hit.
 */
import { Matrix4, Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep } from '../../../scalar.ts'
import type { SnakeOneShot, SnakeOneShotDefinition } from '../action-plan.ts'
import { drawn, extended, pointAhead, lunge, reachFor } from '../lunge.ts'
import type { SnakeEngine } from '../state.ts'

/** Draws its forebody up into an S, shoots it at the target and bites. */
export const strike: SnakeOneShotDefinition = {
  fade: 0.2,
  start(record, { engine }) {
    const { totalLength, pace } = engine.body
    const { reach, speed } = engine.cfg.strike
    // The clone keeps later changes to the caller's vector from moving the target in mid-strike.
    const target = record.opts.target?.clone() ?? pointAhead(engine, 0.3 * totalLength, 0.02 * totalLength)
    record.target = target
    record.reach = reachFor(engine, target, reach * totalLength)
    // The flight takes 0.14 to 0.22 s, by distance and speed, after the hold ends at 0.62 s. The
    // hit thus falls between 0.76 and 0.84 s, and the whole strike lasts 1.82 to 1.9 s.
    const hit = 0.62 + clamp(record.reach.length / (0.9 * speed * pace), 0.14, 0.22)
    record.beats = { cock: 0.5, hold: 0.62, hit, stay: hit + 0.14, back: hit + 0.46, end: hit + 1.06 }
    record.dur = record.beats.end
  },
  update(record, _dt, { engine }) {
    // Tested before the end, so that a long frame that passes both beats still bites; `bitten`
    // keeps it to one bite.
    if (!record.bitten && record.t >= record.beats!.hit) bite(engine, record)
    return record.t >= record.dur
  },
  apply(P, weight, record, { engine }) {
    const { gape, coilHeight } = engine.cfg.strike
    const cocked = drawn(record)
    const out = extended(record)
    lunge(engine, record, weight * cocked, out, 1.25, coilHeight * engine.body.totalLength)
    // The jaws stay shut until the head is 45% out and are fully open at 85%.
    const open = smoothstep(0.45, 0.85, out)
    P.speedScale *= 1 - weight
    P.gape += weight * open * gape * DEG
    P.gapeOmega = Math.max(P.gapeOmega, 40)
    P.headPitch += weight * (0.12 * cocked * (1 - out) + 0.25 * open)
    P.headOmega = Math.max(P.headOmega, lerp(9, 40, weight * out))
    P.stabW *= 1 - weight
    P.tongue *= 1 - weight * cocked
    P.lookW *= 1 - weight
    P.stackW *= 1 - weight
  },
}

function bite({ attachmentPoints, sk, joints, skull, emit }: SnakeEngine, record: SnakeOneShot): void {
  record.bitten = true
  // Without a mouth attachment the first joint stands in for it.
  const position = joints[0].centre.clone()
  const { mouth } = attachmentPoints
  if (mouth) {
    const placed = new Matrix4().multiplyMatrices(sk.byName[mouth.bone].matrixWorld, mouth.local)
    position.setFromMatrixPosition(placed)
  }
  const direction = new Vector3(0, 0, 1).applyQuaternion(skull.rotation)
  emit('attackHit', { position, direction, style: 'strike', target: record.target!.clone() })
}

/** Lunges a little way up and ahead: no more than that leaves the ground. */
export const jump: SnakeOneShotDefinition = {
  fade: 0.2,
  start(record, { engine }) {
    const { totalLength } = engine.body
    // Unlike the strike, it ignores a target in the options.
    record.target = pointAhead(engine, 0.22 * totalLength, 0.03 * totalLength)
    record.reach = reachFor(engine, record.target, 0.26 * totalLength)
    record.beats = { cock: 0.4, hold: 0.45, hit: 0.7, stay: 0.8, back: 1.15, end: 1.6 }
    record.dur = record.beats.end
  },
  update: ({ t, dur }) => t >= dur,
  apply(P, weight, record, { engine }) {
    const cocked = drawn(record)
    const out = extended(record)
    lunge(engine, record, weight * cocked, out, 0.5, 0.03 * engine.body.totalLength)
    P.speedScale *= 1 - weight
    P.headPitch += weight * 0.05 * cocked
    P.headOmega = Math.max(P.headOmega, lerp(9, 30, weight * out))
    P.stabW *= 1 - weight
    P.lookW *= 1 - weight
    P.tongue *= 1 - weight * cocked
    P.stackW *= 1 - weight
  },
}
