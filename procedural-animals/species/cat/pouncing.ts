/*
 * Shapes the cat's pounce on top of the shared one: one function poses the wait before the leap,
 * the other the flight and landing. Both ease pose fields toward targets, with weights that rise
 * and fall over time, so that the moves overlap without jumps. The front paws are placed by a
 * common helper, which measures from the ground under them.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { GRAVITY, plateau } from '../../core/motion/easing.ts'
import type { JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { pounce, type Pounce } from '../../kit/pounce.ts'

/** Crouches, wriggles its hindquarters, leaps onto its prey and bites it. */
export const attack = pounce({
  leap: { height: 0.12, distance: 0.55, land: [0.5, 0.3] },
  // The wait before the leap lasts as long as the wriggling asked for, or 1.25 seconds.
  delay: ({ wiggle = 1.25 }) => wiggle,
  rest: 0.75,
  wait: takeAim,
  fly: pin,
})

function takeAim(
  pose: QuadPose,
  weight: number,
  { t, delay, landT, opts }: Pounce,
  { cfg }: QuadrupedEngine,
): void {
  const { unit } = cfg
  // Without a target the gaze is left as it was.
  if (opts.target) {
    pose.look = opts.target
    easeField(pose, 'lookW', 1, weight)
  }
  // With the default delay of 1.25 the crouch is full from 0.35 to 1.15 and gone by 1.4, so it is
  // still easing off as the leap begins.
  const crouched = plateau(t, 0, 0.35, delay - 0.1, delay + 0.15) * weight
  easeField(pose, 'dropF', 0.52, crouched)
  easeField(pose, 'dropH', 0.5, crouched)
  easeField(pose, 'fwd', -0.01 / unit, crouched)
  easeField(pose, 'headRaise', -0.014 / unit, crouched)
  easeField(pose, 'neckReach', 0.012 / unit, crouched)
  easeField(pose, 'headPitch', -0.1, crouched)
  // Ears stay pricked through the flight, and relax between 0.3 and 0.7 seconds after landing.
  const attentive = weight * (1 - smoothstep(0.3, 0.7, t - landT))
  easeField(pose, 'earFlat', -0.2, attentive)
  easeField(pose, 'earTwitch', 0, attentive)

  // Starts while the crouch is still deepening and ends 0.05 seconds before the leap, so the
  // hindquarters are still by take-off.
  const wriggles = plateau(t, 0.3, 0.55, delay - 0.2, delay - 0.05) * weight
  const swing = Math.sin(TAU * 3.2 * t)
  // Added rather than eased, since the swing goes to both sides of wherever the pose already is.
  pose.side += (0.006 / unit) * swing * wriggles
  pose.roll += 0.06 * swing * wriggles
  // Must follow the crouch's own `dropH`, from which it eases on. The target runs between 0.42 and
  // 0.3 and dips twice in each swing, once per side.
  easeField(pose, 'dropH', 0.42 - 0.12 * Math.abs(swing), wriggles)
}

/** Stretches its front paws out, and holds the prey down with them. */
function pin(
  pose: QuadPose,
  weight: number,
  _record: Pounce,
  { phase, t, tAir, tLand, vy }: JumpRecord,
  engine: QuadrupedEngine,
): void {
  const { unit } = engine.cfg
  if (phase === 'air') {
    // Share of the flight gone by: 2 * vy / GRAVITY is the time a throw takes to come back to its
    // starting height, so 0.5 is the top. The clamp holds it at 1 if the flight lasts longer.
    const flown = clamp(((t - tAir) * GRAVITY) / (2 * vy), 0, 1)
    easeField(pose, 'jaw', 0.35, weight * smoothstep(0.4, 0.9, flown))
    easeField(pose, 'jawOmega', 25, weight)
    // The paws reach out during the first 0.3 of the flight, and sink from 5 cm above the ground
    // to touch it at the end.
    stretchPaws(pose, engine, 0.05 * (1 - smoothstep(0, 1, flown)), weight * smoothstep(0, 0.3, flown))
  } else if (phase === 'land') {
    const landed = t - tLand
    easeField(pose, 'jaw', 0.45 * (1 - smoothstep(0.1, 0.3, landed)), weight)
    easeField(pose, 'jawOmega', 30, weight)
    // The bite is at its deepest from 0.2 to 0.4 seconds after landing, while the paws still hold
    // on.
    const bites = plateau(landed, 0.05, 0.2, 0.4, 0.7) * weight
    easeField(pose, 'headRaise', -0.02 / unit, bites)
    easeField(pose, 'headPitch', 0.35, bites)
    stretchPaws(pose, engine, 0, weight * (1 - smoothstep(0.35, 0.7, landed)))
  }
}

/** `up`: metres above the ground at size 1. */
function stretchPaws(pose: QuadPose, engine: QuadrupedEngine, up: number, weight: number): void {
  const { cfg, fr, heading } = engine
  if (weight <= 0) return
  // Legs 0 and 1 are the front ones.
  for (let leg = 0; leg < 2; leg++) {
    const { s, cx } = cfg.legs[leg]
    const place = tmpVec().copy(fr.shC)
    place.addScaledVector(engine.forward(heading, tmpVec()), 0.065 * cfg.s)
    place.addScaledVector(engine.left(heading, tmpVec()), s * cx)
    // Set last, because the ground's height has to be read where the paw ends up after both
    // shifts.
    place.y = engine.terrainH(place.x, place.z) + up * cfg.s
    reachFoot(pose.legs[leg], place, weight)
  }
}
