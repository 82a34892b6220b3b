import { Quaternion, Vector3 } from 'three'
import { DEG } from '../../scalar.ts'
import { tmpQuat } from '../scratch.ts'
import { girdleFrame } from './foot-place.ts'
import { flatFoot, footPoint, posedFootJoints, rollFoot, rollToReach } from './foot-roll.ts'
import { footSide, footTarget } from './foot-target.ts'
import { solveFront } from './front-leg.ts'
import { solveHind } from './hind-leg.ts'
import type { LegDef } from './leg-defs.ts'
import { posedSum } from './leg-postures.ts'
import type { QuadFootTarget, QuadLeg, QuadrupedEngine } from './state.ts'

/** The girdle's directions ahead and to the left. */
export interface GirdleAxes {
  ahead: Vector3
  side: Vector3
}
const girdle: GirdleAxes = { ahead: new Vector3(), side: new Vector3() }

/** Places the foot, then the leg above it, and writes their bones. */
export function solveLeg(engine: QuadrupedEngine, leg: QuadLeg, dt: number): void {
  const { def } = leg
  const foot = posedFootJoints
  const ft = footTarget(engine, leg)
  leg.betaMixed = ft.beta
  footSide(ft, foot.side)
  footPoint(ft, def.M, flatFoot.ball)
  footPoint(ft, def.T, foot.toe)
  if (def.C) footPoint(ft, def.C, flatFoot.coffin)

  if (ft.beta >= 0 || def.C) {
    rollFoot(def, ft.beta)
    rollToReach(engine, leg)
    let more = Math.max(0, leg.toeS.step(leg.betaAdd, 30, dt))
    if (def.C) more += Math.max(0, leg.sinkS.step(leg.sinkLift, 140, dt))
    if (more > 1e-5) {
      ft.beta += more
      rollFoot(def, ft.beta)
      if (!def.front && def.plant && ft.dirW > 0) ft.dir.applyAxisAngle(foot.side, more)
    }
  } else liftToes(def, ft)
  leg.betaLast = ft.beta
  leg.betaGaitLast = leg.betaGait + (ft.beta - leg.betaMixed)
  if (def.C) flexHoof(engine, leg)

  const frame = girdleFrame(engine, def, tmpQuat())
  girdle.ahead.set(0, 0, 1).applyQuaternion(frame)
  girdle.side.set(1, 0, 0).applyQuaternion(frame)
  if (def.front) solveFront(engine, leg, def, foot, girdle, dt)
  else solveHind(engine, leg, def, foot, girdle, dt)
}

const turn = new Quaternion()

/** A negative roll without a hoof: the toes leave the ground, or the whole foot stands on its heel. */
function liftToes(def: LegDef, ft: QuadFootTarget): void {
  const { ball, toe, side } = posedFootJoints
  turn.setFromAxisAngle(side, ft.beta)
  ball.copy(flatFoot.ball)
  if (!def.front && def.plant) {
    const heel = footPoint(ft, def.H, flatFoot.coffin)
    turnAbout(heel, toe)
    turnAbout(heel, ball)
  } else if (def.foot.type === 'unguligrade') turnAbout(toe, ball)
  else turnAbout(ball, toe)
}

const turnAbout = (pivot: Vector3, point: Vector3) => point.sub(pivot).applyQuaternion(turn).add(pivot)

/** Some hooves bend back in the swing. */
function flexHoof({ P }: QuadrupedEngine, leg: QuadLeg): void {
  const { def, w } = leg
  if (leg.state !== 'swing' || !def.foot.hoofFlex) return
  const free = 1 - Math.min(1, posedSum(P.legs[def.idx]))
  const flex = def.foot.hoofFlex * DEG * Math.sin(Math.PI * w) * (leg.mode === 'gait' ? 1 : 0.4) * free
  if (flex <= 1e-5) return
  turn.setFromAxisAngle(posedFootJoints.side, flex)
  turnAbout(posedFootJoints.coffin, posedFootJoints.toe)
}
