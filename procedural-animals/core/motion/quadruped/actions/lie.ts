import { clamp, smoothstep } from '../../../scalar.ts'
import { easeField, easeLegField, easeLegs } from '../../ease-pose.ts'
import type { QuadPosture, QuadPostureDefinition } from '../hooks.ts'
import { layHead } from '../pose.ts'
import type { QuadActionTunings } from '../table.ts'

/** All that the lie reads and keeps, for actions that lie down on a record of their own. */
export interface LieRecord extends Pick<
  QuadPosture,
  't' | 'side' | 'target' | 'kF' | 'kH' | 'vF' | 'vH' | 'tk'
> {
  tune: NonNullable<QuadActionTunings['sleep']>
}

export const lie: QuadPostureDefinition<LieRecord> = {
  fadeIn: 1.3,
  fadeOut: 1,
  apply(pose, weight, rec) {
    const { tune, side } = rec
    let front = smoothstep(0, 0.8, weight)
    let hind = smoothstep(0.1, 0.9, weight)
    let foldF = smoothstep(0, 0.6, weight)
    let foldH = foldF
    // Whoever fell asleep while it lay down still has to come to rest, also when sleep itself has no order.
    if (tune.down || tune.up || rec.kF !== undefined) {
      lieInOrder(rec, weight, front, hind)
      front = rec.kF!
      hind = rec.kH!
      foldF = smoothstep(0, 0.8, front)
      foldH = smoothstep(0, 0.8, hind)
    }
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'dropF', tune.dropF ?? 1, front)
    easeField(pose, 'dropH', tune.dropH ?? 1, hind)
    for (let leg = 0; leg < 4; leg++) easeLegField(pose, leg, 'fold', 1, leg < 2 ? foldF : foldH)
    easeField(pose, 'groundW', 1, weight)
    easeField(pose, 'tailGround', 1, hind)
    easeField(pose, 'tailSide', side, hind)
    easeField(pose, 'headRaise', -0.03, weight)
    easeField(pose, 'breathRate', 0.8, weight)
  },
}

/** One end of the body leads on the way down, and one on the way up. */
function lieInOrder(rec: LieRecord, weight: number, front: number, hind: number): void {
  const { t, tune, target, tk = t } = rec
  const down = target > 0
  const leading = down ? tune.down : tune.up
  const early = down ? smoothstep(0, 0.6, weight) : smoothstep(0.35, 1, weight)
  const late = down ? smoothstep(0.35, 1, weight) : smoothstep(0, 0.65, weight)
  const goalF = leading ? (leading === 'front' ? early : late) : front
  const goalH = leading ? (leading === 'hind' ? early : late) : hind
  const passed = clamp(t - tk, 0, 0.1)
  rec.tk = t
  follow(rec, 'kF', 'vF', goalF, passed)
  follow(rec, 'kH', 'vH', goalH, passed)
}

function follow(rec: LieRecord, place: 'kF' | 'kH', speed: 'vF' | 'vH', goal: number, dt: number): void {
  const { [place]: from = goal, [speed]: before = 0 } = rec
  const velocity = before + (81 * (goal - from) - 18 * before) * dt
  const reached = from + velocity * dt
  rec[place] = clamp(reached, 0, 1)
  rec[speed] = reached === rec[place] ? velocity : 0
}

/** Lies down, then curls up or lies flat on its side. */
export const sleep: QuadPostureDefinition<LieRecord> = {
  fadeIn: 1.3,
  fadeOut: 1.2,
  apply(pose, weight, rec, layer, dt) {
    lie.apply(pose, weight, rec, layer, dt)
    const { t, side, tune } = rec
    const deep = smoothstep(1, 3, t) * weight
    const flat = tune.style === 'lateral'
    if (flat) {
      easeField(pose, 'roll', 1.35 * side, deep)
      easeLegs(pose, 'side', 1, 1, deep)
      easeLegs(pose, 'spread', 0.3, 0.3, deep)
      easeLegs(pose, 'fold', 0, 0, deep)
      easeField(pose, 'bend', 0.15 * side, deep)
      // Toward the side on which it lies: toward the other, the tail would stand in the air.
      easeField(pose, 'tailSide', -0.6 * side, deep)
      layHead(pose, layer.engine, 0.75, 0.1 * side, 0.085, deep)
    } else {
      easeField(pose, 'roll', 0.35 * side, deep)
      easeField(pose, 'bend', 0.9 * side, deep)
      easeField(pose, 'tailSide', 0, deep)
      easeField(pose, 'tailCurl', 3 * side, deep)
      layHead(pose, layer.engine, 0.45, 0.9 * side, 0.12, deep)
    }
    easeField(pose, 'headYaw', (flat ? 0.1 : 1.1) * side, deep)
    easeField(pose, 'headPitch', flat ? 0.2 : 0.35, deep)
    easeField(pose, 'headRoll', (flat ? 1.2 : 0.5) * side, deep)
    easeField(pose, 'headLimp', 0.3, deep)
    easeField(pose, 'eyelid', 1, smoothstep(1.5, 3.2, t) * weight)
    easeField(pose, 'breathRate', 0.45, deep)
    easeField(pose, 'breathAmp', 1.4, deep)
    easeField(pose, 'earFlat', 0.25, deep)
    easeField(pose, 'earTwitch', 0.35, deep)
    easeField(pose, 'tailIdle', 0.1, deep)
    easeField(pose, 'lookW', 0, deep)
  },
}
