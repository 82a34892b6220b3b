/*
 * Poses a bird's wings once per call. It advances the beat, settles how far the wings should be
 * open, then builds target joint angles for one side at a time, lets that side's springs follow
 * them and hands the result to the bones. Target angles start as a blend of folded and gliding
 * wings, onto which beat, pose, banking and take-off are added. Both sides share one record of
 * targets, so a side must be finished before the next begins.
 */
import { clamp, DEG, lerp, smoothstep } from '../../scalar.ts'
import { approach } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import { isFlying } from './body.ts'
import type { BirdEngine, BirdWingState, Takeoff } from './state.ts'
import { beatWings, stroke } from './wing-beat.ts'
import { placeWing } from './wing-bones.ts'

type SprungAngle = keyof BirdWingState['springs']
const WING_ANGLES: readonly SprungAngle[] = ['elev', 'pitch', 'alpha', 'elbow', 'wrist', 'bend', 'twist']

const wanted: Record<SprungAngle, number> = {
  elev: 0,
  pitch: 0,
  alpha: 0,
  elbow: 0,
  wrist: 0,
  bend: 0,
  twist: 0,
}

/** Folds, spreads and beats both wings. */
export function poseWings(engine: BirdEngine, dt: number): void {
  const { cfg, P, fl, mode, wings, gait } = engine
  const flying = isFlying(engine)
  beatWings(engine, dt)
  const running = gait.wings * P.gaitW * smoothstep(0.3, 1.5, engine.speed / cfg.sq)
  const leaving = engine.to && !engine.to.hopOnly ? takeoffOpening(engine.to, cfg.takeoff.open ?? 0) : 0
  // The widest demand wins, so a running or posed bird cannot close wings that flight or a
  // take-off holds open.
  const open = Math.max(flying ? 1 : clamp(running, 0, 1), P.wingOpen, leaving)
  fl.open.step(open, flying ? 9 : leaving > 0 ? 10 : 7, dt)
  const inAir = mode === 'ground' || mode === 'perch' ? 0 : 1
  engine.featherAir = approach(engine.featherAir, inAir, dt, 0.08)

  // The springs stiffen with the beat, from 18 × `wingOmega` at rest to 60 at an amplitude of 0.4,
  // or they would lag behind a fast stroke. With `wingOmega` 1 and an amplitude of 0.2 the pace is
  // 39.
  const pace = lerp(18 * P.wingOmega, 60, smoothstep(0, 0.4, fl.amp))
  for (let side = 0; side < 2; side++) {
    const { angles, springs } = wings[side]
    wantAngles(engine, side, flying, leaving)
    for (const key of WING_ANGLES) {
      // On the first call the springs start at their targets instead of swinging there. The flag
      // is set only after the loop, so that both sides get this.
      if (!engine.wingInit) springs[key].reset(wanted[key])
      angles[key] = springs[key].step(wanted[key], pace, dt)
    }
    angles.uTwist = 0.3 * angles.twist
    angles.tilt = cfg.wing.tilt
    placeWing(engine, side, stroke, dt)
  }
  engine.wingInit = true
}

/** Some birds open their wings before they leave the ground. */
function takeoffOpening({ air, t, tAir, crouch, push }: Takeoff, open: number): number {
  // Once airborne the extra opening fades within 0.25 s. Before that it is complete after 60% of
  // crouch and push: 0.2 s and 0.1 s give 0.18 s. The 0.001 keeps the two edges apart when both
  // are zero.
  if (air) return open * (1 - smoothstep(0, 0.25, tAir))
  return open * smoothstep(0, Math.max(0.001, 0.6 * (crouch + push)), t)
}

function wantAngles(engine: BirdEngine, side: number, flying: boolean, leaving: number): void {
  const { cfg, P, fl } = engine
  const { fold, glide, groundLift } = cfg.wing
  const sign = side ? -1 : 1
  const open = fl.open.x
  const flare = clamp(engine.flare.x, 0, 1)
  // Overwrites every key, which clears what the other side left; all later steps add to this.
  for (const key of WING_ANGLES) wanted[key] = lerp(fold[key], glide[key], open)
  if (fl.amp > 0.001) addStroke(engine, open, flare)
  else if (flying) {
    const { time } = engine
    wanted.elev += (1.5 * Math.sin(1.7 * time + side) + 0.6 * Math.sin(4.1 * time)) * DEG
  }
  wanted.alpha += P.wingAlpha - 18 * DEG * flare
  wanted.pitch += P.wingPitch + 25 * DEG * flare
  wanted.elev += P.wingElev + P.wingElevS[side] + 8 * DEG * flare + 40 * DEG * leaving
  if (flying) wanted.elev += sign * engine.bankS.x * 0.1
  else if (groundLift) {
    const upright = smoothstep(0.5, 0.85, tmpVec(0, 1, 0).applyQuaternion(engine.qChest).y)
    // 4 × open × (1 − open) is 0 for a folded or spread wing and 1 halfway, so the lift acts only
    // while the wing passes between the two. It vanishes as the chest tips over.
    wanted.elev += groundLift * 4 * open * (1 - open) * (1 - flare) * upright
  }
  const extend = 60 * DEG * P.wingExtend
  wanted.elbow = clamp(wanted.elbow - extend, 5 * DEG, 178 * DEG)
  wanted.wrist = clamp(wanted.wrist - extend + P.wingFoldExtra, 3 * DEG, 178 * DEG)
  wanted.elev -= P.wingDroop * 20 * DEG * (1 - 0.5 * open)
  const highest = 42 * DEG
  // Bends elevation off above 42° so that it never exceeds 60°: a wanted 60° becomes about 55.7°.
  const above = (wanted.elev - highest) / (18 * DEG)
  if (above > 0) wanted.elev = highest + 18 * DEG * Math.tanh(above)
}

/** The wing sweeps and twists through the beat, and folds on its way up. */
function addStroke({ cfg, fl }: BirdEngine, open: number, flare: number): void {
  const { flap, power } = cfg.wing
  const { height, down, up, share, hard } = stroke
  const sweep = lerp(flap.sweep, power.sweep, hard) * share
  const twist = lerp(flap.twist, power.twist, hard) * share
  const middle = lerp(flap.mid, power.mid, hard) + flare * 15 * DEG
  wanted.elev += (middle + height * fl.amp * 0.5) * open
  wanted.elbow += lerp(flap.upFlex, power.upFlex, hard) * share * up
  wanted.wrist += lerp(flap.upWrist, power.upWrist, hard) * share * up
  wanted.alpha += sweep * (0.7 * up - down) * open
  wanted.pitch += twist * (0.5 * up - 0.35 * down)
  wanted.twist += twist * (down - 0.7 * up)
  wanted.bend += (10 * up - 8 * down) * DEG * share
}
