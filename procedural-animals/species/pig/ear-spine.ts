import type { Side } from '../../core/rig/eye-frame.ts'
import { clamp, DEG } from '../../core/scalar.ts'
import { vAdd, vCross, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { EAR_FORMS, type EarForm } from './ear-forms.ts'
import { HEAD } from './head.ts'
import type { PigParams } from './variation.ts'

/** What shapes a pig's ears. */
export type EarParams = Pick<
  PigParams,
  'ear' | 'earForm' | 'earSize' | 'earWide' | 'earOut' | 'earFwd' | 'coatSeed' | 'tierRes'
>

/** Unit vectors toward the tip, out of the hollow and to the third side. */
export interface EarFrame {
  along: Vec3
  facing: Vec3
  across: Vec3
}

/** The middle line of an ear, from root to tip: a point and a frame for each end of its steps. */
export interface EarSpine {
  form: EarForm
  length: number
  points: Vec3[]
  frames: EarFrame[]
  tip: Vec3
}

export const EAR_STEPS = 96

export function earSpine(base: Vec3, side: Side, params: EarParams): EarSpine {
  const form = { ...EAR_FORMS[params.ear], ...params.earForm }
  const length = form.len * params.earSize
  const turns = [
    ramp(form.bend, form.s0, form.bendPow),
    ramp(side * (form.sweep ?? 0), form.sweepS0 ?? form.s0, form.sweepPow),
    ramp(side * (form.twist ?? 0), form.twistS0 ?? form.s0, form.twistPow),
  ]
  let frame = rootFrame(form, side, params)
  let point = base
  const points = [point]
  const frames = [frame]
  for (let step = 1; step <= EAR_STEPS; step++) {
    const [bend, sweep, twist] = turns.map((turn) => turn(step / EAR_STEPS) - turn((step - 1) / EAR_STEPS))
    const next = turnFrame(frame, bend, sweep, twist)
    const way = vNormalize(vAdd(frame.along, next.along))
    point = vAdd(point, vScale(way, length / EAR_STEPS))
    frame = next
    points.push(point)
    frames.push(frame)
  }
  return { form, length, points, frames, tip: point }
}

/** A turn in degrees that begins at a share of the ear: radians turned so far. */
const ramp =
  (degrees: number, start: number, power = 1) =>
  (share: number) =>
    degrees * DEG * clamp((share - start) / (1 - start), 0, 1) ** power

function rootFrame(form: EarForm, side: Side, { earOut, earFwd }: EarParams): EarFrame {
  const onBody = (own?: Vec3, onHead?: Vec3): Vec3 => (onHead ? HEAD.direction(...onHead) : own!)
  const sided = ([x, y, z]: Vec3): Vec3 => [side * x, y, z]
  const root = vNormalize(onBody(form.root, form.rootH))
  const along = sided(vNormalize(vAdd(root, [0.25 * earOut, 0, 0.35 * earFwd])))
  return squareFrame(along, sided(onBody(form.facing, form.facingH)))
}

function squareFrame(direction: Vec3, toward: Vec3): EarFrame {
  const along = vNormalize(direction)
  const facing = vNormalize(vSub(toward, vScale(along, vDot(toward, along))))
  return { along, facing, across: vCross(along, facing) }
}

function turnFrame(frame: EarFrame, bend: number, sweep: number, twist: number): EarFrame {
  let { along, facing, across } = frame
  ;[along, facing] = turn(along, facing, bend)
  ;[along, across] = turn(along, across, sweep)
  ;[facing, across] = turn(facing, across, twist)
  return squareFrame(along, facing)
}

/** Turns two vectors in their plane, the first toward the second. */
function turn(a: Vec3, b: Vec3, angle: number): [Vec3, Vec3] {
  const cos = Math.cos(angle)
  const sin = Math.sin(angle)
  return [vAdd(vScale(a, cos), vScale(b, sin)), vSub(vScale(b, cos), vScale(a, sin))]
}
