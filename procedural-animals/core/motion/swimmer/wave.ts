/*
 * Advances the body wave of a swimmer and turns it into the places of its joints. `advancePhases`
 * samples the wave for the speed in body lengths, passes it through springs and adds up the
 * phases. `shapeBody` reads those springs and the phase, lays sideways offsets along the chain,
 * turns them into angles for each bone, and has the points placed around the centre of mass. The
 * results overwrite the arrays in `engine.body`, so a caller who needs an earlier pose must copy
 * it.
 */
import { clamp, TAU } from '../../scalar.ts'
import { sampleWave } from './config.ts'
import type { SwimmerEngine } from './state.ts'

/** The wave of the moment, and how far it, the fins and the breath have come. */
export function advancePhases(engine: SwimmerEngine, dt: number): void {
  const { cfg, springs, P, wave } = engine
  const { tuning } = cfg
  sampleWave(tuning.wave, engine.speed / cfg.length, wave)
  const flops = engine.beached && P.alive > 0.5
  const freq = springs.freq.step(wave.freq * P.freqK + (flops ? 1.2 : 0), 8, dt)
  const swimming = wave.amplitude * P.ampK * (engine.air ? 0.6 : 1)
  // On land it flops at 0.45 or more: a wave of 0.1 would give 0.22 and is raised.
  springs.amplitude.step(flops ? Math.max(2.2 * wave.amplitude, 0.45) : swimming, 6, dt)
  springs.wavelength.step(wave.wavelength, 4, dt)
  const rowing = springs.rowing.step(wave.rowing, 5, dt)
  const rowFreq = springs.rowFreq.step(wave.rowFreq, 4, dt)
  springs.fold.step(clamp(wave.fold + P.fold, 0, 1), 6, dt)

  // A spring may swing below 0; the wave then stands still instead of running backward.
  engine.phase += Math.max(0, freq) * dt
  // Whole cycles can go without a jump, since the sine repeats with each 1. It keeps the number
  // small enough to stay precise.
  if (engine.phase > 10_000) engine.phase -= 10_000
  engine.rowPhase += rowFreq * (0.4 + 0.6 * rowing) * dt
  engine.breathPhase += tuning.breath.rate * P.breathRate * (1 + 0.9 * P.stress) * dt
}

/** Bends the chain around its centre of mass. Without a `dt` it is the resting body. */
export function shapeBody(engine: SwimmerEngine, dt: number): void {
  const { cfg, body, springs, P, measures } = engine
  const { mass } = measures
  const { boneLength, restYaw, restPitch, bendShare, share } = cfg
  const { yaw, pitch, offset } = body
  const bones = cfg.chain.length
  layWave(engine, dt)
  const bend = dt > 0 ? springs.bend.x : 0
  const arch = dt > 0 ? springs.arch.x : 0
  let bent = 0
  let meanYaw = 0
  for (let bone = 0; bone < bones; bone++) {
    const own = bend * bendShare[bone]
    bent += own
    // The bound keeps `asin` defined and a bone short of a right angle, about 72 degrees at most.
    const slope = clamp((offset[bone + 1] - offset[bone]) / boneLength[bone], -0.95, 0.95)
    // Half of its own share is taken back, so that a bone points as the curve does at its middle:
    // shares of 0.2 and 0.3 at a bend of 1 give 0.1 and 0.35.
    yaw[bone] = Math.asin(slope) + restYaw[bone] + bent - 0.5 * own
    // Scaled by the number of bones: an even share of 1/20 among 20 bones gives 1, so the chain's
    // fineness doesn't change the arch.
    const strength = bendShare[bone] * bones
    pitch[bone] =
      restPitch[bone] -
      arch * strength * (share[bone] - 0.45) * 1.2 +
      P.droop * strength * Math.max(0, share[bone] - 0.5)
    meanYaw += yaw[bone] * mass[bone]
  }
  // The head follows the first bone, and the whole body recoils so that its heading stays the mean.
  let headYaw = yaw[0]
  // The entry behind the bones is the head's mass. The sum serves as a mean only if all masses add
  // up to 1.
  meanYaw += headYaw * mass[bones]
  headYaw -= meanYaw
  let headPitch = cfg.headPitch + 0.15 * arch
  // Looking around is added after the mean is taken out, so that a turned head doesn't swing the
  // body.
  if (dt > 0) {
    headYaw += P.headShake - springs.lookYaw.x
    headPitch += springs.lookPitch.x + springs.headLift.x
  }
  body.headYaw = headYaw
  body.headPitch = headPitch
  for (let bone = 0; bone < bones; bone++) yaw[bone] -= meanYaw
  placePoints(engine)
}

/** A wave that runs to the tail and grows on its way. */
function layWave({ cfg, body: { offset }, springs, phase }: SwimmerEngine, dt: number): void {
  const { share, swing, fromSnout, boneLength, caudalStart, length, tuning } = cfg
  const amplitude = dt > 0 ? 0.5 * springs.amplitude.x * length : 0
  const wavelength = Math.max(0.3, springs.wavelength.x)
  for (let joint = 0; joint < offset.length; joint++) {
    // As the phase grows, a crest moves to a larger share: at wavelength 1 it is at share 0 for
    // phase 0.25 and at 0.5 for phase 0.75.
    offset[joint] = amplitude * swing[joint] * Math.sin(TAU * (phase - share[joint] / wavelength))
  }
  if (caudalStart >= cfg.chain.length) return
  // Behind the stem the tail fin is drawn toward the straight line through the last bone before
  // it. `caudalStiff` at 1 makes it a flat blade, at 0 it bends with the wave.
  const stem = offset[caudalStart]
  const slope = (stem - offset[caudalStart - 1]) / boneLength[caudalStart - 1]
  for (let joint = caudalStart + 1; joint < offset.length; joint++) {
    const inLine = stem + slope * (fromSnout[joint] - fromSnout[caudalStart])
    offset[joint] += (inLine - offset[joint]) * tuning.caudalStiff
  }
}

function placePoints({ cfg, body, measures }: SwimmerEngine): void {
  const { local, yaw, pitch, headYaw, headPitch } = body
  const { mass } = measures
  const bones = cfg.chain.length
  const snout = local[bones + 1]
  local[0].set(0, 0, 0)
  const forward = Math.cos(headPitch) * cfg.headLength
  // The head points along +z and the bones along -z, hence the opposite sign: with equal yaw, head
  // and bone form one straight line.
  snout.set(-Math.sin(headYaw) * forward, Math.sin(headPitch) * cfg.headLength, Math.cos(headYaw) * forward)
  // The head counts at its middle, halfway from the first joint at the origin to the snout. The
  // bones below count at their middles too.
  let x = (snout.x * mass[bones]) / 2
  let y = (snout.y * mass[bones]) / 2
  let z = (snout.z * mass[bones]) / 2
  for (let bone = 0; bone < bones; bone++) {
    const from = local[bone]
    const to = local[bone + 1]
    const level = Math.cos(pitch[bone]) * cfg.boneLength[bone]
    to.x = from.x + Math.sin(yaw[bone]) * level
    to.y = from.y + Math.sin(pitch[bone]) * cfg.boneLength[bone]
    to.z = from.z - Math.cos(yaw[bone]) * level
    x += ((from.x + to.x) / 2) * mass[bone]
    y += ((from.y + to.y) / 2) * mass[bone]
    z += ((from.z + to.z) / 2) * mass[bone]
  }
  // Moves the centre of mass to the origin, so that bending doesn't shift the body. This too
  // relies on masses that add up to 1.
  for (const point of local) {
    point.x -= x
    point.y -= y
    point.z -= z
  }
}
