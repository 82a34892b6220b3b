/*
 * Ends time in the air and hands the body back to standing on the ground or a perch. A landing
 * brings its target in `engine.ld`; without one, after a hop or a fall, the feet go down below
 * where they are. The feet are settled before `ld` is cleared, because their places depend on it.
 * What is left of the speed is split between walking on and an offset that carries the body a
 * little further.
 */
import type { Vector3 } from 'three'
import { tmpVec } from '../scratch.ts'
import { bodyToWorld, left } from '../surroundings.ts'
import type { BirdEngine, BirdLeg, Landing } from './state.ts'
import { plantUnder } from './stepping.ts'

/** Where a foot comes down at the end of a landing: on a perch, one on each side along the branch. */
export function landPlant(
  engine: BirdEngine,
  { target, perch }: Landing,
  leg: BirdLeg,
  out: Vector3,
): Vector3 {
  const { side, cx, cz } = leg.def
  if (perch) {
    // The branch axis may point either way, so its sign is matched to the bird's left. Otherwise
    // the feet would land crossed.
    const toLeft = perch.axis.dot(left(engine.heading, tmpVec())) >= 0 ? 1 : -1
    return out.copy(target).addScaledVector(perch.axis, side * cx * toLeft)
  }
  bodyToWorld(cx * side, 0, cz, engine.heading, target, out)
  out.y = engine.terrainH(out.x, out.z)
  return out
}

/** Ends a hop, a fall or a landing: the feet stand, and what is left of the speed carries the body on. */
export function touchDown(engine: BirdEngine): void {
  const { cfg, ld, pos, body, velocity, input, emit } = engine
  const { sq } = cfg
  const perch = ld?.perch ?? null
  const dead = engine.actionsLayer.dead()
  engine.mode = perch ? 'perch' : 'ground'
  engine.perch = perch
  if (ld) pos.copy(ld.target)
  pos.y = perch ? perch.point.y : engine.terrainH(pos.x, pos.z)
  for (const leg of engine.legs) settleFoot(engine, leg)
  if (!dead) engine.airLeg.reset(0)
  // The standing height starts from the body's present height and sinking speed, so the legs take
  // up the fall without a jump.
  engine.hY.x = body.y
  engine.hY.v = engine.vy

  const speed = Math.hypot(velocity.x, velocity.z)
  // Caps the carried speed at 1.2·sq: arriving at 3 with `sq` 1 gives a share of 0.4.
  const share = Math.min(1, (1.2 * sq) / Math.max(0.001, speed))
  const { landOff } = engine
  landOff.x = landOff.z = 0
  landOff.vx = velocity.x * share
  landOff.vz = velocity.z * share
  engine.touchFrame = engine.frame
  engine.touchTime = engine.time
  engine.phase = engine.gait.off[0]

  // A speed wish too high for the ground is dropped, not cut down, so the bird stops instead of
  // running off at its top pace.
  if (input.speed > cfg.ground.maxSpeed) input.speed = 0
  const walksOn = !ld && input.speed > 0.05
  engine.speed = dead ? 0.4 * speed : walksOn ? Math.min(speed, input.speed) : 0
  engine.yawRate = engine.vy = 0
  velocity.set(Math.sin(engine.heading), 0, Math.cos(engine.heading)).multiplyScalar(engine.speed)
  // The part that lives on as walking speed is taken out again, or the body would be carried by it
  // twice.
  landOff.vx -= velocity.x * share
  landOff.vz -= velocity.z * share
  input.heading = engine.heading
  engine.state.grounded = true
  engine.ld = null
  emit('land', { position: pos.clone(), speed: 0 })
  emit('actionEnd', { name: perch ? 'perch' : 'land' })
  engine.onLand(perch)
}

function settleFoot(engine: BirdEngine, leg: BirdLeg): void {
  const { ld } = engine
  if (ld) landPlant(engine, ld, leg, leg.plant)
  else plantUnder(engine, leg, leg.mtpReal)
  if (ld?.perch) leg.plantN.set(0, 1, 0)
  else engine.terrainN(leg.plant.x, leg.plant.z, leg.plantN)
  leg.state = 'stance'
  leg.stanceTime = leg.u = leg.prevPhase = 0
  leg.windowUsed = leg.frozenOn = false
  leg.yaw = engine.heading
  // Listeners get a copy, as the plant itself is rewritten by later steps. The speed sent is still
  // that of arrival, since `touchDown` sets the new one afterwards.
  const position = leg.plant.clone()
  engine.emit('footstep', { foot: leg.def.S, position, speed: engine.speed, strength: 0.8 })
}
