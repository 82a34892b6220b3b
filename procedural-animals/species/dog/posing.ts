/*
 * Lays a dog's own movement over the quadruped's pose by changing bone matrices in place. poseDog
 * advances the wag, turns the tail, and then goes on to jaw, tongue and ears unless the level of
 * detail is 2 or more. The wag state advances at every level, so a tail that was too far off to be
 * drawn wagging resumes in step.
 */
import { Quaternion, Vector3 } from 'three'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { AXIS_X, ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, lerp, TAU } from '../../core/scalar.ts'
import { bonePose } from '../../kit/behaviour.ts'
import { swingEars } from './hanging-ears.ts'
import { clearJaw, poseTongue } from './mouth.ts'
import { dogOf, type DogState } from './state.ts'

export function poseDog(engine: QuadrupedEngine, dt: number): void {
  const dog = dogOf(engine)
  const { wag } = dog
  const amplitude = wag.amplitude.step(wag.wanted, 7, dt)
  wag.rate = approach(wag.rate, wag.wantedRate, dt, 1 / 3)
  // Wrapped at a whole number of turns, so the sine has no jump while the phase stays small enough
  // to be precise.
  wag.phase = (wag.phase + TAU * wag.rate * dt) % (1000 * TAU)
  // Happy dogs wag more to one side.
  const bias = wag.bias.step(-0.18 * dog.happy * Math.max(0, amplitude), 7, dt)
  if (Math.max(Math.abs(amplitude), Math.abs(bias)) > (engine.lod >= 2 ? 0.12 : 0.0001)) {
    wagTail(engine, dog)
  }
  if (engine.lod >= 2) return
  // The jaw goes first: it may rewrite the tongue's matrix from its own, which would undo a tongue
  // already posed.
  clearJaw(engine, dog, dt)
  poseTongue(engine, dog, dt)
  if (dog.ears.swing > 0) swingEars(engine, dog, dt)
}

/** How far each bone of the tail turns, from its root. */
const WAG_SHARES = [0.5, 0.45, 0.4, 0.36, 0.32, 0.29, 0.27, 0.25]
/** Radians by which each bone is behind the one before. */
const WAG_DELAY = 0.38

/**
 * Scratch kept between calls; wagTail sets both afresh before using them.
 */
const root = new Vector3()
const turned = new Quaternion()

/**
 * Walks from root to tip, gathering in turned all that earlier bones have done and setting each
 * bone at the end of the one before, so the chain stays joined.
 */
function wagTail({ bone, tailNames, tail, cfg, fr, terrainH }: QuadrupedEngine, { wag }: DogState): void {
  const [thick, thin] = cfg.tail.radius
  const left = tmpVec().copy(AXIS_X).applyQuaternion(fr.qPel)
  const up = tmpVec().copy(UP).applyQuaternion(fr.qPel)
  const count = cfg.tailN
  turned.identity()
  for (let i = 0; i < count; i++) {
    const { matrixWorld } = bone[tailNames[i]]
    const { position, rotation } = bonePose(bone[tailNames[i]])
    if (i === 0) root.copy(position)
    const along = tmpVec().copy(UP).applyQuaternion(rotation)
    // Up, made square to the bone. It vanishes when the tail stands straight up, and the cross
    // product added next then supplies the axis.
    const axis = tmpVec().copy(up).addScaledVector(along, -up.dot(along))
    axis.add(tmpVec().crossVectors(left, along)).normalize()
    const swing = wag.amplitude.x * Math.sin(wag.phase - WAG_DELAY * i) + wag.bias.x
    turned.multiply(tmpQuatAxisAngle(axis, swing * WAG_SHARES[Math.min(i, WAG_SHARES.length - 1)]))
    rotation.premultiply(turned)

    const length = tail.len[i]
    along.copy(UP).applyQuaternion(rotation)
    const floor =
      terrainH(root.x + along.x * length, root.z + along.z * length) +
      lerp(thick, thin, (i + 1) / count) * cfg.s
    if (root.y + along.y * length < floor) {
      // The height the tip must gain as a share of the bone: 0.02 over 0.05 gives 0.4, leaving
      // 0.917 for the level part so that the direction keeps its length.
      const rise = clamp((floor - root.y) / length, -1, 1)
      const level = Math.hypot(along.x, along.z) || 1
      const flat = Math.sqrt(1 - rise * rise) / level
      const raised = tmpVec(along.x * flat, rise, along.z * flat)
      const lift = tmpQuat().setFromUnitVectors(along, raised)
      rotation.premultiply(lift)
      // Later bones inherit the lift, or the tail would bend straight back into the ground.
      turned.premultiply(lift)
      along.copy(raised)
    }
    matrixWorld.compose(root, rotation, ONE3)
    root.addScaledVector(along, length)
  }
}
