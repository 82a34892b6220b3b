/*
 * Poses a front leg from both ends until they meet at the wrist. The foot and the metacarpus set
 * where the wrist should be, a hoofed leg under load may straighten that, the shoulder blade turns
 * to bring it within reach, and a two-bone solution places the elbow. The stages pass their
 * results through the vectors and the rotation kept at module level, so they must run in the order
 * `solveFront` has them, one leg at a time.
 */
import { Quaternion, Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { approach, rootCosine } from '../easing.ts'
import { AXIS_X, tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { onChest } from './foot-place.ts'
import type { FootJoints } from './foot-roll.ts'
import type { GirdleAxes } from './leg.ts'
import type { FrontLegDef } from './leg-defs.ts'
import { posedSum } from './leg-postures.ts'
import { bendDir, boneTo, flatten, middleJoint, newTwoBones, setOverreach, softened, tipTo } from './limb.ts'
import { scapulaSearch, type ScapulaProblem } from './scapula.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

const arm = newTwoBones()
const pivot = new Vector3()
const wrist = new Vector3()
/** From the ball up to the wrist. */
const metacarpus = new Vector3()
/**
 * Written twice for a locking leg: `lockCarpus` sets a provisional rotation from the gait, and
 * `swingBlade` replaces it with the final one.
 */
const blade = new Quaternion()

/** The foot sets the metacarpus; the shoulder blade swings to bring the wrist into reach; the arm joins them. */
export function solveFront(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  def: FrontLegDef,
  foot: FootJoints,
  girdle: GirdleAxes,
  dt: number,
): void {
  const { cfg } = engine
  const { Lh, Lr, Lmc, n } = def
  const wanted = wantedProtraction(engine, leg)
  onChest(engine, def.pivot, pivot)
  holdMetacarpus(engine, leg, def, foot, dt)
  wrist.copy(foot.ball).addScaledVector(metacarpus, Lmc)
  // Comes before `swingBlade`, which searches for a swing that reaches the wrist as it is left
  // here.
  if (def.foot.type === 'unguligrade' && cfg.carpusLock > 0) {
    lockCarpus(engine, leg, def, foot, girdle, wanted, dt)
  }

  swingBlade(engine, leg, def, wanted, dt)
  const shoulder = carriedByBlade(def, def.jShoulder)
  const toWrist = tmpVec().subVectors(wrist, shoulder)
  const nearest = Math.abs(Lh - Lr) + 0.02 * cfg.k
  const missing = nearest * nearest - toWrist.lengthSq()
  if (missing > 0) {
    // Ahead: away from the shoulder, a folded foot would go into the ground.
    const ahead = toWrist.dot(girdle.ahead)
    // Solves |toWrist + s · ahead| = nearest for s. With nearest 0.3 and a wrist 0.1 straight
    // below the shoulder, `missing` is 0.08 and s is 0.283, which makes the distance 0.3 again.
    toWrist.addScaledVector(girdle.ahead, Math.sqrt(ahead * ahead + missing) - ahead)
  }
  const away = toWrist.length()
  const straight = 0.998 * (Lh + Lr)
  setOverreach(leg, away / straight, dt)
  leg.ikJ.copy(shoulder)
  leg.ikT1.copy(wrist)
  leg.ikM1 = straight
  leg.ikM2 = 0

  const outward = tmpVec().copy(girdle.side).multiplyScalar(def.s)
  const elbowHint = tmpVec()
    .copy(outward)
    .multiplyScalar(0.08 + 1.6 * cfg.stance.sprawl)
    .sub(girdle.ahead)
  if (def.foot.elbowDown) {
    elbowHint.addScaledVector(tmpVec(0, 1, 0).applyQuaternion(engine.fr.qB), -def.foot.elbowDown)
  }
  arm.root = shoulder
  arm.axis = toWrist.divideScalar(away || 1)
  arm.bend = bendDir(engine, leg, 0, elbowHint, arm.axis)
  // The floor keeps the triangle of the two bones from closing when the wrist is very near; the
  // softening acts near full stretch, between 0.955 and 0.998 of the arm's length.
  arm.distance = Math.max(softened(away, 0.955 * (Lh + Lr), straight), nearest)
  arm.first = Lh
  arm.second = Lr
  arm.outward = outward
  const elbow = middleJoint(engine, leg, arm)
  const side = tmpVec().crossVectors(arm.axis, arm.bend).normalize()

  // What the arm could not reach moves the whole foot.
  const solvedWrist = tmpVec().copy(shoulder).addScaledVector(arm.axis, arm.distance)
  const missed = tmpVec().subVectors(solvedWrist, wrist)
  const ball = tmpVec().addVectors(foot.ball, missed)
  const toe = tmpVec().addVectors(foot.toe, missed)
  const bladeSide = tmpVec(1, 0, 0).applyQuaternion(blade)
  boneTo(engine, n.scapula, carriedByBlade(def, def.jScapTop), shoulder, bladeSide)
  boneTo(engine, n.humerus, shoulder, elbow, side)
  boneTo(engine, n.radius, elbow, solvedWrist, side)
  // When the arm's side axis runs almost along the metacarpus it can no longer tell how the bone
  // is turned about its length. The foot's own side is blended in from 0.8 on, so the paw does not
  // flip.
  const sideways = Math.abs(side.dot(tmpVec().subVectors(ball, solvedWrist).normalize()))
  const paw =
    sideways > 0.8
      ? tmpVec()
          .copy(side)
          .addScaledVector(foot.side, smoothstep(0.8, 0.97, sideways))
      : side
  boneTo(engine, n.metacarpus, solvedWrist, ball, paw)
  if (def.C && def.hoof) {
    const coffin = tmpVec().addVectors(foot.coffin, missed)
    boneTo(engine, n.fpaw, ball, coffin, foot.side)
    boneTo(engine, def.hoof, coffin, toe, foot.side)
  } else boneTo(engine, n.fpaw, ball, toe, foot.side)
}

/** How far ahead the gait swings the shoulder: most at touch-down, back at lift-off. */
function wantedProtraction({ speed, cfg, gait, P }: QuadrupedEngine, leg: QuadLeg): number {
  // Angles in radians, positive ahead. Stance runs from 0.18 to -0.25, so halfway through it is
  // -0.035; the swing leads from the angle held at lift-off back to 0.18.
  const swing =
    leg.state === 'stance' ? lerp(0.18, -0.25, leg.u) : lerp(leg.protStart, 0.18, smoothstep(0.1, 0.9, leg.w))
  return swing * smoothstep(0.05, 1, speed / cfg.sq) * lerp(0.75, 1, gait.gallop) * P.legGait
}

/**
 * A smooth max(0, z): near 0 for very negative z, 0.69 at 0, close to z above. Past 20 it returns
 * z itself, which also keeps the exponential from overflowing.
 */
const logistic = (z: number) => (z > 20 ? z : Math.log(1 + Math.exp(z)))

function holdMetacarpus(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  def: FrontLegDef,
  foot: FootJoints,
  dt: number,
): void {
  const { fr, P } = engine
  const { ft, w } = leg
  const { Lh, Lr, Lmc } = def
  metacarpus
    .copy(ft.n)
    .multiplyScalar(Math.cos(ft.k))
    .addScaledVector(ft.fwd, Math.sin(ft.k))
    .applyAxisAngle(foot.side, ft.beta * def.foot.couple)

  // It tilts toward the shoulder where the arm would otherwise not reach the wrist.
  const shoulder = tmpVec().subVectors(def.jShoulder, def.pivot).applyQuaternion(fr.qCh).add(pivot)
  const toShoulder = tmpVec().subVectors(shoulder, foot.ball)
  const away = toShoulder.length()
  if (away > 1e-6) {
    toShoulder.divideScalar(away)
    const reach = 0.95 * (Lh + Lr)
    const angle = Math.acos(clamp(metacarpus.dot(toShoulder), -1, 1))
    // By the law of cosines, the angle at the ball at which the wrist is just `reach` from the
    // shoulder. With away 1, Lmc 0.3 and reach 0.8 the cosine is 0.75, about 41 degrees. For a
    // shoulder too far off the clamp gives 0, and the metacarpus aims straight at it.
    const widest = Math.acos(clamp((away * away + Lmc * Lmc - reach * reach) / (2 * away * Lmc), -1, 1))
    // Full in stance, gone after the first quarter of the swing and back from 0.7 on, so the
    // folding paw is left alone in between.
    const weight = leg.state === 'stance' ? 1 : 1 - smoothstep(0, 0.25, w) + smoothstep(0.7, 1, w)
    const wanted = Math.min(angle, 0.2 * logistic((angle - widest) / 0.2)) * P.legGait * weight
    // The spring may still hold a tilt from an earlier frame, so its output is limited again:
    // turning by more than `angle` would pass the shoulder.
    const tilt = Math.min(angle, Math.max(0, leg.strS.step(wanted, 35, dt)))
    if (tilt > 1e-5) {
      const about = tmpVec().crossVectors(metacarpus, toShoulder)
      if (about.lengthSq() > 1e-12) metacarpus.applyAxisAngle(about.normalize(), tilt)
    }
  }

  // In postures the wrist keeps above the ground and below the shoulder.
  const { fold, sit, side } = P.legs[def.idx]
  const posed = Math.min(1, 4 * (fold + sit + side))
  if (posed <= 0.001) return
  const { ball } = foot
  const ground = engine.terrainH(ball.x + metacarpus.x * Lmc, ball.z + metacarpus.z * Lmc)
  // `metacarpus` has length 1, so its y is the wrist's height above the ball divided by `Lmc`.
  // Both limits are in that measure, and `highest` stays at least 0.1 above `lowest`.
  const lowest = (ground + def.rW - ball.y) / Lmc
  const highest = Math.max(lowest + 0.1, (shoulder.y - 0.1 * (Lh + Lr) - ball.y) / Lmc)
  let height = metacarpus.y
  // A height 0.3 under the limit gives 0.05 · logistic(6), about 0.3, which lifts it right up to
  // the limit in a full posture.
  height += posed * 0.05 * logistic((lowest - height) / 0.05)
  height -= Math.min(1, 4 * fold) * 0.15 * logistic((height - highest) / 0.15)
  tipTo(metacarpus, clamp(height, -1, 1))
}

/** A hoofed leg under load is straight from elbow to fetlock. */
function lockCarpus(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  def: FrontLegDef,
  foot: FootJoints,
  girdle: GirdleAxes,
  protraction: number,
  dt: number,
): void {
  const { cfg, fr, P } = engine
  const { Lh, Lr, Lmc } = def
  const stepping = leg.mode === 'gait' && !engine.air.active
  // The lock lets go over the last quarter of the stance, so the carpus can fold, and returns late
  // in the swing, before the hoof lands.
  const inStep = leg.state === 'stance' ? 1 - smoothstep(0.75, 1, leg.u) : smoothstep(0.45, 0.97, leg.w)
  const free = smoothstep(0.5, 1, P.legGait) * (1 - Math.min(1, posedSum(P.legs[def.idx])))
  const wanted = stepping ? inStep * free * cfg.carpusLock : 0
  leg.lockW = approach(leg.lockW, wanted, dt, wanted > leg.lockW ? 0.02 : 0.06)
  if (leg.lockW <= 0.001) return

  blade.copy(fr.qCh).multiply(tmpQuatAxisAngle(AXIS_X, -protraction))
  const shoulder = carriedByBlade(def, def.jShoulder)
  const axis = tmpVec().subVectors(foot.ball, shoulder)
  const lower = Lr + Lmc
  // Keeps the distance within what the upper arm and the straight lower leg can span, so the
  // triangle for the elbow exists.
  const away = clamp(axis.length(), Math.abs(Lh - lower) + 0.01 * cfg.k, 0.995 * (Lh + lower))
  axis.normalize()
  const back = flatten(tmpVec().copy(girdle.ahead).negate(), axis)
  // A leg stretched out along the ahead direction leaves no way to tell where the elbow bends, so
  // the wrist stays as it was.
  if (back.lengthSq() < 1e-10) return
  const cos = rootCosine(Lh, lower, away)
  const elbow = shoulder
    .addScaledVector(axis, Lh * cos)
    .addScaledVector(back.normalize(), Lh * Math.sqrt(1 - cos * cos))
  // The wrist belongs on the line from elbow to ball, `Lr` below the elbow; `lockW` says how much
  // of the way there it goes.
  const straight = tmpVec().subVectors(foot.ball, elbow).normalize().multiplyScalar(Lr).add(elbow)
  wrist.lerp(straight, leg.lockW)
}

const problem: ScapulaProblem = {
  hanging: new Vector3(),
  turned: new Vector3(),
  wrist: new Vector3(),
  reach: 0,
  wanted: 0,
  weight: 0,
}

/** Swings the shoulder blade about its pivot: as the gait has it, or so far that the arm reaches the wrist. */
function swingBlade(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  def: FrontLegDef,
  wanted: number,
  dt: number,
): void {
  const { fr, cfg } = engine
  const axis = tmpVec(1, 0, 0).applyQuaternion(fr.qCh)
  const toShoulder = tmpVec().subVectors(def.jShoulder, def.pivot).applyQuaternion(fr.qCh)
  // Turning about `axis` leaves this sideways part unchanged. Taking it from both shoulder and
  // wrist keeps their distance and leaves the search a circle: hanging · cos + turned · sin.
  const aside = toShoulder.dot(axis)
  problem.hanging.copy(toShoulder).addScaledVector(axis, -aside)
  problem.turned.crossVectors(problem.hanging, axis)
  problem.wrist.subVectors(wrist, pivot).addScaledVector(axis, -aside)
  problem.reach = 0.955 * (def.Lh + def.Lr)
  problem.wanted = wanted
  problem.weight = 4e-4 * cfg.k * cfg.k
  const swing = scapulaSearch(problem, engine.lod === 0 ? 26 : 16)
  if (!leg.protInit) leg.protS.reset(swing)
  leg.protInit = true
  // The minus sign makes a positive swing carry a hanging shoulder ahead, as `turned` does in the
  // search.
  blade.copy(fr.qCh).multiply(tmpQuatAxisAngle(AXIS_X, -leg.protS.step(swing, 24, dt)))
}

/**
 * Uses `blade` and `pivot` as they stand at the call, so a joint taken before `swingBlade` does
 * not fit one taken after it.
 */
const carriedByBlade = (def: FrontLegDef, joint: Vector3): Vector3 =>
  tmpVec().subVectors(joint, def.pivot).applyQuaternion(blade).add(pivot)
