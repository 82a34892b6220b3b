/*
 * Poses a resting bird: sitting, lying, asleep or settled on a perch. The weight w blends each
 * posture in, and in lie and sleep further ramps over t delay the slower changes, so that the body
 * settles before the head sinks and the eyes close. Both can build on sitDown and then ease some
 * of the same fields again, so their own values have to come after it.
 */
import { DEG, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { tmpVec } from '../../scratch.ts'
import type { BirdPosture, BirdPostureDefinition } from '../action-plan.ts'
import { reachHead } from '../bill.ts'
import { fromBody } from '../body-frame.ts'
import type { BirdPose } from '../pose.ts'
import type { BirdEngine } from '../state.ts'

/** The bird folds its legs and settles on the ground. */
function sitDown(pose: BirdPose, w: number): void {
  easeField(pose, 'gaitW', 0, w)
  // With legGait under 0.3, stepHeight in body.ts also stops capping the body's height by the
  // reach of the standing legs.
  easeField(pose, 'legGait', 0, w)
  easeField(pose, 'restep', 0, w)
  easeField(pose, 'drop', 1, w)
  // Begins only once w passes 0.1 and has its full weight at 0.8.
  easeField(pose, 'sit', 1, smoothstep(0.1, 0.8, w))
  easeField(pose, 'groundW', 1, w)
  easeField(pose, 'pitch', -0.08, w)
  easeField(pose, 'fluff', 0.4, w)
  easeField(pose, 'neckReach', -0.004, w)
  easeField(pose, 'headUp', 0.004, w)
  easeField(pose, 'tailPitch', 0.12, w)
  easeField(pose, 'breathRate', 0.8, w)
}

export const sit: BirdPostureDefinition = { fadeIn: 0.8, fadeOut: 0.6, apply: sitDown }

/** It leans to one side, and its wings and head sink. */
export const lie: BirdPostureDefinition = {
  fadeIn: 1.1,
  fadeOut: 0.9,
  apply(pose, w, { t, side }, { engine }) {
    const { s, tilt, neckLen, actions } = engine.cfg
    sitDown(pose, w)
    easeField(pose, 'drop', 1.12, w)
    // An upright bird tips further: a tilt of 0.6 gives -0.45, while a tilt of up to 0.45 gives
    // -0.3.
    easeField(pose, 'pitch', -Math.max(0.3, tilt - 0.15), w)
    const slow = smoothstep(0.25, 1.5, t) * w
    easeField(pose, 'roll', 0.2 * side, slow)
    easeField(pose, 'fluff', 0.75, slow)
    const wings = slow * (actions.lie?.wings ?? 1)
    easeField(pose, 'wingOpen', 0.35, wings)
    easeField(pose, 'wingElev', -20 * DEG, wings)
    easeField(pose, 'wingAlpha', 10 * DEG, wings)
    easeField(pose, 'tailFan', 0.55, slow)
    easeField(pose, 'tailPitch', -0.05, slow)
    easeField(pose, 'headUp', (-0.14 * neckLen) / s, slow)
    easeField(pose, 'neckReach', (0.1 * neckLen) / s, slow)
    easeField(pose, 'headPitch', 0.15, slow)
    easeField(pose, 'headRoll', 0.35 * side, slow)
    easeField(pose, 'eyelid', 0.45, slow)
    easeField(pose, 'breathRate', 0.7, slow)
  },
}

/** Sitting, crouched on its perch, or on one leg, as an upright bird does. */
export const sleep: BirdPostureDefinition = {
  fadeIn: 1.2,
  fadeOut: 1,
  apply(pose, w, record, { engine }) {
    const { cfg, mode } = engine
    const { stance, fluff = 1 } = cfg.actions.sleep ?? {}
    // Without a stance in the settings, a tilt of 40 degrees or more means one leg. On a perch
    // this choice is not used.
    const onOneLeg = stance ? stance === 'oneLeg' : cfg.tilt >= 40 * DEG
    if (mode === 'perch') {
      easeField(pose, 'drop', 0.45, w)
      easeField(pose, 'fluff', 0.6, w)
      easeField(pose, 'gaitW', 0, w)
      easeField(pose, 'restep', 0, w)
    } else if (onOneLeg) standOnOneLeg(pose, w, record, engine)
    else sitDown(pose, w)

    const { t } = record
    const slow = smoothstep(0.6, 2.2, t) * w
    easeField(pose, 'fluff', fluff, slow)
    restHead(pose, slow, record, engine)
    easeField(pose, 'lookW', 0, slow)
    // The eyes close last, from 1.2 s to 2.6 s, when the head is already on its way.
    easeField(pose, 'eyelid', 1, smoothstep(1.2, 2.6, t) * w)
    easeField(pose, 'breathRate', 0.5, slow)
    easeField(pose, 'breathAmp', 1.6, slow)
    easeField(pose, 'headOmega', 0.5, slow)
  },
}

function standOnOneLeg(pose: BirdPose, w: number, { t, side }: BirdPosture, { cfg }: BirdEngine): void {
  easeField(pose, 'gaitW', 0, w)
  easeField(pose, 'legGait', 0, w)
  easeField(pose, 'restep', 0, w)
  easeField(pose, 'drop', 0.16, w)
  const raised = smoothstep(0.4, 1.6, t) * w
  const leg = side === 1 ? 0 : 1
  // The leg stays down until the sideways shift has half its weight; with raised at 0.75 it is
  // half way up.
  pose.legUp[leg] += (1 - pose.legUp[leg]) * smoothstep(0.5, 1, raised)
  // Divided by s because swayBody multiplies side by s again. The minus moves the body away from
  // the raised leg.
  easeField(pose, 'side', (-side * 0.8 * cfg.legs[0].cx) / cfg.s, raised)
}

/** Tucked under a wing, or sunk between the shoulders. */
function restHead(pose: BirdPose, w: number, { side }: BirdPosture, engine: BirdEngine): void {
  const { s, neckLen, headH, pivotY, actions } = engine.cfg
  if ((actions.sleep?.style ?? 'tuck') === 'tuck') {
    const onBack = tmpVec(side * 0.012 * s, headH - pivotY - 0.035 * s, -0.01 * s)
    // Has to run before headW is eased, because reachHead shares by the headW already claimed.
    // With headW at 0 the head goes all the way; with headW and w both at 1 it goes half way.
    reachHead(pose, fromBody(engine, onBack, onBack), w)
    easeField(pose, 'headW', 1, w)
    easeField(pose, 'headYaw', 2.3 * side, w)
    easeField(pose, 'headPitch', 0.35, w)
    easeField(pose, 'headRoll', 0.3 * side, w)
    return
  }
  easeField(pose, 'headUp', (-0.3 * neckLen) / s, w)
  easeField(pose, 'neckReach', (-0.2 * neckLen) / s, w)
  easeField(pose, 'headPitch', 0.6, w)
  easeField(pose, 'headYaw', 0.2 * side, w)
}

export const perch: BirdPostureDefinition = {
  fadeIn: 0.5,
  fadeOut: 0.4,
  apply(pose, w, { phase }, { engine }) {
    // In the 'fly' phase this posture adds nothing to the pose.
    if (phase === 'fly') return
    const perched = engine.mode === 'perch'
    easeField(pose, 'drop', perched ? 0.18 : 0.09, w)
    easeField(pose, 'restep', 0, w)
    easeField(pose, 'gaitW', 0.5, w)
    easeField(pose, 'toeCurl', perched ? 0 : 12 * DEG, w)
    easeField(pose, 'pitch', 0.06, w)
  },
}
