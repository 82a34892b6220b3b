/*
 * Builds the fins and claspers, and later bites nicks out of fin edges. Outlines from the shark's
 * kind are shares of its length; each builder turns them into metres, picks an origin and two
 * axes, and hands them to `addLayeredFin`, which stacks the shell and its cores. Unpaired fins
 * stand in the middle plane with axes backward and up, while paired ones get their plane from
 * `finFrame`. `sculptFins` runs while flesh is being added; `cutNicks` is separate because it
 * carves the finished fins.
 */
import type { Side } from '../../core/rig/eye-frame.ts'
import type { FinPoint } from '../../core/rig/ray-fin.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { lerp } from '../../core/scalar.ts'
import { vAdd, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { finestCell, type SharkFrame } from './frame.ts'
import { addLayeredFin, finFrame } from './layered-fin.ts'
import { boneAt, pectoralDirection } from './skeleton.ts'
import type { Nick, SharkParams } from './variation.ts'

const BACKWARD: Vec3 = [0, 0, -1]
const UP: Vec3 = [0, 1, 0]

/** The bone of the first dorsal fin begins behind its front. */
const dorsalBone = (frame: SharkFrame) => boneAt(frame, frame.kind.fins.dorsal1.u + 0.04)

/** However thin a fin is, its edge spans a few cells. */
const edgeOf = (frame: SharkFrame, thickness: number, share: number) =>
  Math.max(2.1 * finestCell(frame), share * thickness)

export function sculptFins(model: SdfModel, rig: RigRecord, frame: SharkFrame, params: SharkParams): void {
  for (const name of ['dorsal1', 'dorsal2', 'anal'] as const) medianFin(model, frame, name)
  caudalFin(model, frame)
  for (const side of [1, -1] as const) {
    pectoralFin(model, rig, frame, side)
    pelvicFin(model, rig, frame, side)
    // A juvenile male's claspers have 0.35 of the adult length.
    if (params.sex === 'male') clasper(model, rig, frame, side, params.age === 'juvenile' ? 0.35 : 1)
  }
}

function medianFin(model: SdfModel, frame: SharkFrame, name: 'dorsal1' | 'dorsal2' | 'anal'): void {
  const { kind, TL, z, dorsalK } = frame
  const { u, thickness: share, outline: shape } = kind.fins[name]
  const foot = name === 'anal' ? bellyLine(frame) : backLine(frame)
  const tall = name === 'dorsal1' ? dorsalK : 1
  const thickness = share * TL
  // The difference between the two `foot` values bends the outline along the back or belly, so a
  // point with `out` 0 stays on the body line at its own `u`. `dorsalK` stretches the height of
  // the first dorsal fin but not its length.
  const outline = shape.map(([back, out]): FinPoint => [
    back * TL,
    out * TL * tall + foot(u + back) - foot(u),
  ])
  // Relies on the order of the outline: the second point is the foot of the front edge, the last
  // but one that of the rear edge. The cores shrink toward a point a quarter of the way between
  // them, for the white shark's first dorsal fin 0.25 * 0.108 = 0.027 of its length behind the
  // front.
  const [front, low] = outline[1]
  addLayeredFin(model, {
    name,
    origin: [0, foot(u), z(u)],
    u: BACKWARD,
    v: UP,
    outline,
    root: [lerp(front, outline.at(-2)![0], 0.25), low],
    thickness,
    edge: edgeOf(frame, thickness, 0.28),
    blend: 0.9 * thickness,
    bone: name === 'dorsal1' ? dorsalBone(frame) : boneAt(frame, u),
  })
}

/** Where fins are rooted: a little inside the body. */
const backLine =
  ({ kind, top, TL }: SharkFrame) =>
  (u: number) =>
    top(Math.min(u, kind.tailBase)) - 0.004 * TL
const bellyLine =
  ({ kind, bottom, TL }: SharkFrame) =>
  (u: number) =>
    bottom(Math.min(u, kind.tailBase)) + 0.004 * TL

/**
 * `rootAlong` points up the upper lobe, so the cores stay long in that direction: the innermost
 * keeps 0.28 + 0.55 * 0.72 = 0.676 of its extent along the lobe, but 0.28 across it.
 */
function caudalFin(model: SdfModel, frame: SharkFrame): void {
  const { kind, TL, caudal } = frame
  const thickness = kind.fins.caudal.thickness * TL
  addLayeredFin(model, {
    name: 'caudal',
    origin: caudal.root,
    u: BACKWARD,
    v: UP,
    outline: caudalOutline(frame).map(([back, up]): FinPoint => [back * TL, up * TL]),
    root: [0.01 * TL, 0.02 * TL],
    rootAlong: [Math.cos(caudal.upAngle), Math.sin(caudal.upAngle)],
    thickness,
    edge: edgeOf(frame, thickness, 0.3),
    blend: thickness,
    bone: 'caudal0',
  })
}

/** From the tail's root along the upper lobe, over its tip and the fork to the lower tip, and back. */
function caudalOutline({ kind, TL, halfDepth, tailK, caudal }: SharkFrame): FinPoint[] {
  // Everything here is in shares of the length, with the first coordinate backward from the root.
  // The outline starts and ends 0.035 ahead of the root, so that the fin overlaps the trunk.
  const { up, low, upAngle, lowAngle } = caudal
  const { fork, notch } = kind.fins.caudal
  const stem = halfDepth(kind.tailBase) / TL
  const outline: FinPoint[] = [[-0.035, 0.6 * stem]]
  // The bow is at right angles to the lobe and vanishes at `t` = 1, so the last point is the upper
  // tip itself. A lobe 0.245 long at 40 degrees ends 0.188 behind the root and 0.157 above it.
  for (let i = 0; i < 8; i++) {
    const t = i / 7
    const bow = 0.012 * Math.sin(Math.PI * t) * (1 - 0.3 * t)
    outline.push([
      Math.cos(upAngle) * up * t - Math.sin(upAngle) * bow,
      0.85 * stem * (1 - t) + Math.sin(upAngle) * up * t + Math.cos(upAngle) * bow,
    ])
  }
  const upperTip: FinPoint = [Math.cos(upAngle) * up, Math.sin(upAngle) * up]
  const lowerTip: FinPoint = [Math.cos(lowAngle) * low, Math.sin(lowAngle) * low]
  const between: FinPoint = [fork * tailK + 0.02, -0.004]
  // This loop and the next two start at 1 because the point for 0 is already in the outline.
  // Subtracting `hollow` pulls the rear edge forward. The notch is a narrow bell around `t` =
  // 0.14, near the upper tip; with nine steps it shows mainly at `t` = 1/9, with about 0.79 of its
  // depth, and at 2/9 with 0.15.
  for (let i = 1; i <= 9; i++) {
    const t = i / 9
    const notched = notch * Math.exp(-(((t - 0.14) / 0.06) ** 2))
    const hollow = 0.028 * tailK * Math.sin(Math.PI * t) + notched
    outline.push([lerp(upperTip[0], between[0], t) - hollow, lerp(upperTip[1], between[1], t)])
  }
  for (let i = 1; i <= 6; i++) {
    const t = i / 6
    const hollow = 0.018 * tailK * Math.sin(Math.PI * t)
    outline.push([lerp(between[0], lowerTip[0], t) - hollow, lerp(between[1], lowerTip[1], t)])
  }
  // `t` runs back from 0.8 to 0, and the bow pushes the front edge of the lower lobe downward.
  for (let i = 1; i <= 5; i++) {
    const t = 1 - i / 5
    const bow = 0.01 * Math.sin(Math.PI * t)
    outline.push([
      Math.cos(lowAngle) * low * t,
      -0.85 * stem * (1 - t) + Math.sin(lowAngle) * low * t - Math.cos(lowAngle) * bow,
    ])
  }
  return [...outline, [-0.035, -0.6 * stem]]
}

function pectoralFin(model: SdfModel, { J }: RigRecord, frame: SharkFrame, side: Side): void {
  const { kind, TL, finK, pecK } = frame
  const { length: share, thickness: thick, outline } = kind.fins.pectoral
  const name = side > 0 ? 'pectoralL' : 'pectoralR'
  const base = J[side > 0 ? 'pecBaseL' : 'pecBaseR']
  // The direction is that of the left fin; flipping `x` mirrors it, and `finFrame` derives the
  // other axes from the result.
  const [x, y, z] = pectoralDirection(frame)
  const { span, chord, normal } = finFrame([side * x, y, z])
  const length = share * finK * pecK * TL
  const thickness = thick * TL
  // `pecK` is part of `length` alone, so it makes the fin longer without making it broader, while
  // `finK` scales both.
  addLayeredFin(model, {
    name,
    origin: base,
    u: span,
    v: chord,
    outline: outline.map(([out, across]): FinPoint => [out * length, across * TL * finK]),
    root: [0.02 * length, 0.03 * TL],
    rootAlong: [1, 0.12],
    thickness,
    edge: edgeOf(frame, thickness, 0.2),
    blend: 0.8 * thickness,
    bone: name,
    group: name,
  })
  // A flat pad that thickens the joint between fin and body. `normal` points to opposite faces on
  // the two sides, which makes no difference to a symmetric ellipsoid.
  model.ell({
    tag: 'pecBase',
    bone: name,
    group: name,
    c: vAdd(base, vScale(span, 0.02 * TL)),
    axis: chord,
    up: normal,
    r: [0.035 * TL, 0.0085 * TL, 0.045 * TL],
    k: 0.01 * TL,
  })
}

/**
 * The rig has joints for each side, so nothing is mirrored here. `finK` changes the length but not
 * the width, unlike in the pectoral fin.
 */
function pelvicFin(model: SdfModel, { J }: RigRecord, frame: SharkFrame, side: Side): void {
  const { kind, TL, finK } = frame
  const { length: share, thickness: thick, outline } = kind.fins.pelvic
  const S = side > 0 ? 'L' : 'R'
  const { span, chord } = finFrame(vNormalize(vSub(J[`pelTip${S}`], J[`pelBase${S}`])))
  const length = share * finK * TL
  const thickness = thick * TL
  addLayeredFin(model, {
    name: `pelvic${S}`,
    origin: J[`pelBase${S}`],
    u: span,
    v: chord,
    outline: outline.map(([out, across]): FinPoint => [out * length, across * TL]),
    root: [0.05 * length, 0.01 * TL],
    thickness,
    edge: edgeOf(frame, thickness, 0.3),
    blend: 0.8 * thickness,
    bone: `pelvic${S}`,
    group: `pelvic${S}`,
  })
}

/**
 * Position and bone are those of the left side for both claspers; the sculptor made for `side`
 * takes care of the other. `grown` scales the length and leaves the radii alone.
 */
function clasper(model: SdfModel, { J }: RigRecord, { kind, TL }: SharkFrame, side: Side, grown: number) {
  const [x, y, z] = J.pelBaseL
  const from: Vec3 = [x - 0.01 * TL, y - 0.004 * TL, z - 0.012 * TL]
  const way = vScale(vNormalize([0.05, -0.18, -1]), kind.fins.clasper * grown * TL)
  const { cone } = sculptor(model, side, { group: 'pelvicL' })
  cone('clasper', 'pelvicL', {
    from,
    to: vAdd(from, way),
    radii: [0.0065 * TL, 0.0035 * TL],
    blend: 0.004 * TL,
  })
}

/** Bites out of the edges of worn fins. */
export function cutNicks(model: SdfModel, frame: SharkFrame, nicks: readonly Nick[]): void {
  const { kind, TL } = frame
  for (const nick of nicks) {
    const dorsal = nick.fin === 'dorsal1'
    model.sphere({
      tag: 'nick',
      bone: dorsal ? dorsalBone(frame) : `caudal${kind.caudalSegs - 1}`,
      c: dorsal ? onDorsalEdge(frame, nick) : onUpperLobe(frame, nick),
      rad: nick.r * TL,
      k: 0.0015 * TL,
      carve: true,
    })
  }
}

/** Between the tip and the rear end. */
function onDorsalEdge(frame: SharkFrame, { t, r }: Nick): Vec3 {
  const { kind, TL, z, dorsalK } = frame
  const { u, outline } = kind.fins.dorsal1
  // Indices into the dorsal outline: 5 is its highest point and 10 the foot of its rear edge in
  // both kinds, so points can't be added or reordered without changing these. With `t` = 0.5,
  // `run` is 2.5 and the nick lies halfway between points 7 and 8, for the white shark at 0.068
  // back and 0.056 up.
  const [tip, end] = [5, 10]
  const run = (end - tip) * t
  const at = Math.min(end - 1, tip + Math.floor(run))
  const share = run - Math.floor(run)
  const back = lerp(outline[at][0], outline[at + 1][0], share)
  const up = lerp(outline[at][1], outline[at + 1][1], share) * dorsalK
  // The centre sits a little behind the edge, so less than half of the sphere bites into the fin.
  return [0, backLine(frame)(u + back) + up * TL, z(u + back) - 0.35 * r * TL]
}

/**
 * Nicks lie between 55% and 90% of the way to the upper tip, moved backward from the lobe's axis
 * toward its rear edge.
 */
function onUpperLobe({ TL, caudal }: SharkFrame, { t }: Nick): Vec3 {
  const along = caudal.up * (0.55 + 0.35 * t) * TL
  const [, y, z] = caudal.root
  return [0, y + Math.sin(caudal.upAngle) * along, z - Math.cos(caudal.upAngle) * along - 0.012 * TL]
}
