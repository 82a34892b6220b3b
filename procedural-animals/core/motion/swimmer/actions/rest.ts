/*
 * Poses a fish that stays put, either hovering in open water or settling onto the bottom. Sleep
 * chooses one of the two by its style and then lays slower breathing and slacker fins over it. The
 * poses are worked out anew in each frame from the engine's place and the record's time. Fish with
 * a minimum speed cannot be stopped, so for them both base poses leave speed and height alone and
 * just slow the breath.
 */
import { clamp, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import type { SwimmerPosture, SwimmerPostureDefinition } from '../action-plan.ts'
import type { SwimmerPose } from '../pose.ts'
import type { SwimmerEngine } from '../state.ts'
import type { SwimmerActionTunings } from '../table.ts'

/** How high the fish is above lying on the bottom. */
export const aboveBed = ({ pos, ground, below }: SwimmerEngine): number =>
  pos.y - ground(pos.x, pos.z) - below

/** Holds its place in the water. */
export const sit: SwimmerPostureDefinition = {
  fadeIn: 0.9,
  fadeOut: 0.7,
  apply: (pose, w, record, { engine }) => hover(pose, w, record, engine),
}

function hover(pose: SwimmerPose, w: number, { t }: SwimmerPosture, { cfg }: SwimmerEngine): void {
  if (cfg.minSpeed > 0) {
    easeField(pose, 'breathRate', 0.8, w)
    return
  }
  pose.speed = 0
  easeField(pose, 'speedW', 1, w)
  // The brake is needed just to shed speed, so it is released between 0.4 and 1 s.
  easeField(pose, 'brake', 0.6, w * (1 - smoothstep(0.4, 1, t)))
  pose.vy = 0
  easeField(pose, 'vyW', 1, w)
  easeField(pose, 'ampK', 0.45, w)
  easeField(pose, 'pectAmp', 0.55, w)
  easeField(pose, 'breathRate', 0.9, w)
}

/** Sinks to the bottom and rests there. */
export const lie: SwimmerPostureDefinition = {
  fadeIn: 1.6,
  fadeOut: 1.2,
  apply: (pose, w, record, { engine }) => settle(pose, w, record, engine),
}

function settle(pose: SwimmerPose, w: number, record: SwimmerPosture, engine: SwimmerEngine): void {
  const { cfg } = engine
  const { length } = cfg
  const { style } = record.tune as NonNullable<SwimmerActionTunings['lie']>
  if (cfg.minSpeed > 0) {
    // There is no descent to wait for, so it counts as arrived at once.
    record.near = 1
    easeField(pose, 'breathRate', 0.7, w)
    return
  }
  const height = aboveBed(engine)
  // 0 from a quarter of a length upward and 1 at 0.02 lengths. A fish of 0.4 m starts to tilt to
  // the ground 0.1 m above it and fits it fully at 0.008 m.
  const near = 1 - smoothstep(0.02 * length, 0.25 * length, height)
  record.near = near
  pose.speed = 0
  easeField(pose, 'speedW', 1, w)
  easeField(pose, 'brake', 0.4, w)
  // Sinking slows with the height left: at 0.4 m long and 0.05 m up it is 0.125 m/s. The lower
  // limit still lets it arrive, where a purely proportional speed would only creep closer.
  pose.vy = -clamp(2.5 * height, 0.06 * length, 0.5 * length)
  easeField(pose, 'vyW', 1, w)
  easeField(pose, 'groundW', 1, w)
  pose.pitch = bedSlope(engine, engine.heading, 0.4 * length)
  easeField(pose, 'pitchW', near, w)
  const aside = style === 'side' ? 0.42 * record.side : 0
  // A quarter turn added to the heading points to the fish's left, and a positive roll raises that
  // side, so the belly follows the slope across the body.
  pose.roll = bedSlope(engine, engine.heading + Math.PI / 2, 0.2 * length) + aside
  easeField(pose, 'rollW', near, w)
  easeField(pose, 'conform', 0, w)
  easeField(pose, 'ampK', 0.3, w)
  easeField(pose, 'freqK', 0.6, w)
  easeField(pose, 'pectAmp', 0.35, w)
  easeField(pose, 'breathRate', 0.85, w)
  easeField(pose, 'pelvicAb', 12, w * near)
}

/** How steeply the bottom rises toward a bearing: an angle, measured over twice `reach`. */
function bedSlope({ pos, ground }: SwimmerEngine, bearing: number, reach: number): number {
  const x = Math.sin(bearing) * reach
  const z = Math.cos(bearing) * reach
  // With a reach of 0.1 m and ground 0.1 m higher ahead than behind, this is atan2(0.1, 0.2),
  // about 0.46 radians.
  return Math.atan2(ground(pos.x + x, pos.z + z) - ground(pos.x - x, pos.z - z), 2 * reach)
}

export const sleep: SwimmerPostureDefinition = {
  fadeIn: 1.8,
  fadeOut: 1.3,
  apply(pose, w, record, { engine }) {
    const { style } = record.tune as NonNullable<SwimmerActionTunings['sleep']>
    const hovers = style === 'hover'
    if (hovers) hover(pose, w, record, engine)
    else settle(pose, w, record, engine)
    // Sleep deepens between 0.8 and 3 s. It eases fields that the base pose has just written, so
    // it has to come after it.
    const asleep = smoothstep(0.8, 3, record.t) * w
    easeField(pose, 'breathRate', 0.55, asleep)
    easeField(pose, 'breathAmp', 0.7, asleep)
    easeField(pose, 'pectAmp', 0.08, asleep)
    easeField(pose, 'ampK', 0.12, asleep)
    easeField(pose, 'lookW', 0, asleep)
    if (!hovers) pose.pitch -= 0.06 * asleep
  },
}
