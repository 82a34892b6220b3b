import { Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { rootCosine } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import { onPelvis } from './foot-place.ts'
import type { FootJoints } from './foot-roll.ts'
import type { GirdleAxes } from './leg.ts'
import type { HindLegDef } from './leg-defs.ts'
import { bendDir, boneTo, middleJoint, newTwoBones, setOverreach, softened, tipTo } from './limb.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

const thigh = newTwoBones()
const hip = new Vector3()
const metatarsus = new Vector3()

/**
 * Femur and metatarsus first move as one, as they lie at rest: that places the hock. Then femur and tibia reach it.
 */
export function solveHind(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  def: HindLegDef,
  foot: FootJoints,
  girdle: GirdleAxes,
  dt: number,
): void {
  const { cfg } = engine
  const { ft } = leg
  const { L1, L2, L3, Av, n } = def
  onPelvis(engine, def.jHip, hip)
  const outward = tmpVec().copy(girdle.side).multiplyScalar(def.s)
  const kneeHint = tmpVec()
    .copy(girdle.ahead)
    .addScaledVector(outward, 0.12 + 1.6 * cfg.stance.sprawl)

  const longest = 0.9995 * (Av + L2)
  const folded = def.foot.zfold ? 1 - ft.dirW : 1
  const shortest = Math.abs(Av - L2) * folded + 0.01 * cfg.k
  const toBall = tmpVec().subVectors(foot.ball, hip)
  const ballAway = toBall.length()
  const reach = Math.max(softened(ballAway, 0.965 * (Av + L2), longest), shortest)
  const axis = toBall.divideScalar(ballAway || 1)
  pointMetatarsus(def, axis, bendDir(engine, leg, 0, kneeHint, axis), reach)
  const ball = tmpVec().copy(hip).addScaledVector(axis, reach)
  if (ft.dirW > 0.0001) {
    metatarsus.lerp(ft.dir, ft.dirW).normalize()
    if (def.plant || def.foot.plantRest) keepHockUp(engine, def, ball)
  }
  const hock = tmpVec().copy(ball).addScaledVector(metatarsus, -L3)

  const toHock = tmpVec().subVectors(hock, hip)
  const hockAway = toHock.length()
  const straight = 0.999 * (L1 + L2)
  setOverreach(leg, Math.max(ballAway / longest, hockAway / straight), dt)
  leg.ikJ.copy(hip)
  leg.ikT1.copy(foot.ball)
  leg.ikM1 = longest
  leg.ikT2.copy(hock)
  leg.ikM2 = straight

  thigh.root = hip
  thigh.axis = toHock.divideScalar(hockAway || 1)
  thigh.bend = bendDir(engine, leg, 1, kneeHint, thigh.axis)
  thigh.distance = Math.max(softened(hockAway, 0.97 * (L1 + L2), straight), Math.abs(L1 - L2) + 0.01 * cfg.k)
  thigh.first = L1
  thigh.second = L2
  thigh.outward = outward
  const knee = middleJoint(engine, leg, thigh)
  const solvedHock = tmpVec().copy(hip).addScaledVector(thigh.axis, thigh.distance)

  // What the leg could not reach moves the whole foot.
  const missed = tmpVec().subVectors(solvedHock, hock)
  const solvedBall = tmpVec().addVectors(ball, missed)
  const footMoved = tmpVec().subVectors(solvedBall, foot.ball)
  const toe = tmpVec().addVectors(foot.toe, footMoved)
  const side = tmpVec().crossVectors(thigh.bend, thigh.axis)
  if (side.lengthSq() < 1e-10) side.copy(girdle.side)
  boneTo(engine, n.femur, hip, knee, side)
  boneTo(engine, n.tibia, knee, solvedHock, side)
  boneTo(engine, n.metatarsus, solvedHock, solvedBall, side)
  if (def.C && def.hoof) {
    const coffin = tmpVec().addVectors(foot.coffin, footMoved)
    boneTo(engine, n.hpaw, solvedBall, coffin, foot.side)
    boneTo(engine, def.hoof, coffin, toe, foot.side)
  } else boneTo(engine, n.hpaw, solvedBall, toe, foot.side)
}

/** Turns the hind leg at rest so that its ball comes to lie `reach` along the axis: where its metatarsus then points. */
function pointMetatarsus(
  { Av, L2, gamma, delta }: HindLegDef,
  axis: Vector3,
  bend: Vector3,
  reach: number,
): void {
  const cos = rootCosine(Av, L2, reach)
  const across = tmpVec().crossVectors(axis, bend).normalize()
  metatarsus
    .copy(axis)
    .multiplyScalar(cos)
    .addScaledVector(bend, Math.sqrt(1 - cos * cos))
    .applyAxisAngle(across, delta - gamma)
}

/** Tips the metatarsus where its hock would be in the ground. */
function keepHockUp(engine: QuadrupedEngine, { H, M, L3, mtTilt }: HindLegDef, ball: Vector3): void {
  const ground = engine.terrainH(ball.x - metatarsus.x * L3, ball.z - metatarsus.z * L3)
  const lowest = ground + 0.9 * Math.min(H.y, M.y + L3 * Math.sin(mtTilt))
  if (ball.y - metatarsus.y * L3 < lowest) tipTo(metatarsus, clamp((ball.y - lowest) / L3, -0.99, 0.99))
}
