import { Matrix3, Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { Side } from '../../rig/eye-frame.ts'
import {
  palpBones,
  palpJoints,
  SPIDER_AXIAL_BONES,
  SPIDER_AXIAL_JOINTS,
  SPIDER_LEGS,
  spiderLegBones,
  spiderLegJoints,
} from '../../rig/spider-rig.ts'
import { clamp } from '../../scalar.ts'
import { AXIS_X, AXIS_Z, UP } from '../scratch.ts'
import { eachSkinVertex, FarthestPoints } from '../skin-extent.ts'
import type { SpiderConfig } from './config.ts'
import { curlPose, type CurlPose } from './curl-poses.ts'

/**
 * A spider at rest. But for `middle`, places count from there: x to its left, y up, z forward; metres and radians.
 * Angles of legs and palps are those of `chainDirection`.
 */
export interface SpiderBody {
  /** Between the eight hips. */
  middle: Vector3
  joints: Readonly<Record<(typeof SPIDER_AXIAL_JOINTS)[number], Vector3>>
  /** Bones by number; −1 where the animal lacks one. */
  bones: Readonly<Record<(typeof SPIDER_AXIAL_BONES)[number], number>>
  /** Of every bone. */
  restTurns: readonly Quaternion[]
  legs: readonly SpiderLegBody[]
  palps: readonly SpiderChain[]
  chelicerae: readonly SpiderChelicera[]
  /** The feet's mean distance from the middle. */
  turnRadius: number
  /** From eight heights under the feet: the height in the middle, and the slopes to the left and forward. */
  groundFit: readonly (readonly number[])[]
  /** From the front to the spinnerets' tip. */
  length: number
  mouth: Vector3
  abdomen: { centre: Vector3; height: number }
  surface: SpiderSurface
}

/** The farthest points of the body. */
export interface SpiderSurface {
  prosoma: readonly Vector3[]
  /** These count from the abdomen's first joint. */
  abdomen: readonly Vector3[]
  lowest: Vector3
  top: number
  bottom: number
  halfWidth: number
}

/** A leg or a palp. */
export interface SpiderChain {
  side: Side
  bones: readonly number[]
  joints: readonly Vector3[]
  lengths: readonly number[]
  azimuths: readonly number[]
  elevations: readonly number[]
  /** The azimuth of the femur, in whose upright plane the chain bends. */
  plane: number
  /** Turning about it raises a segment. */
  hinge: Vector3
}

export interface SpiderLegBody extends SpiderChain {
  key: string
  /** 1 in front to 4. */
  pair: number
  /** From the patella's joint to the metatarsus': how long, and how far both bones rise above that line. */
  span: number
  patellaRise: number
  tibiaRise: number
  /** From the femur's joint to the tarsus'. */
  reach: number
  /** All segments together. */
  length: number
  /** Of the claw's joint above the ground. */
  clawHeight: number
  /** Legs of the other set keep the body up while this one steps. */
  set: 0 | 1
  /** Where the foot rests, at height 0; and where that is from the hip. */
  foot: Vector3
  footAzimuth: number
  /** How near and how far from the hip it may stand. */
  nearest: number
  farthest: number
  /** Legs of the dead. */
  curls: Readonly<Record<'back' | 'side' | 'up', CurlPose>>
}

export interface SpiderChelicera {
  side: Side
  bone: number
  fangBone: number
  base: Vector3
  /** From its base to its tip, and on to the fang's. */
  way: Vector3
  /** Turning the fang about it opens it. */
  fangHinge: Vector3
}

export function measureSpider(
  data: AnimalData,
  skeleton: AnimalSkeleton,
  { stance, chelicerae }: SpiderConfig,
): SpiderBody {
  const joint = (name: string) => new Vector3(...data.joints[name])
  const middle = new Vector3()
  for (const key of SPIDER_LEGS) middle.addScaledVector(joint(`coxa${key[1]}${key[0]}`), 1 / 8)
  middle.x = 0
  const place = (name: string) => joint(name).sub(middle)
  const index = (bone: string) => skeleton.index[bone] ?? -1

  const chain = (side: Side, bones: string[], joints: string[]): SpiderChain => {
    const places = joints.map(place)
    const ways = places.slice(1).map((end, at) => end.clone().sub(places[at]))
    const azimuths = ways.map(({ x, z }) => Math.atan2(x * side, z))
    const plane = azimuths[2]
    return {
      side,
      bones: bones.map(index),
      joints: places,
      lengths: ways.map((way) => way.length()),
      azimuths,
      elevations: ways.map((way) => Math.asin(clamp(way.y / way.length(), -1, 1))),
      plane,
      hinge: planeDirection(plane, side).cross(UP).normalize(),
    }
  }

  const joints = Object.fromEntries(
    SPIDER_AXIAL_JOINTS.map((name) => [name, place(name)]),
  ) as SpiderBody['joints']
  const surface = measureSurface(data, middle, joints)
  const legs = SPIDER_LEGS.map((key): SpiderLegBody => {
    const [S, pair] = [key[0] as 'L' | 'R', Number(key[1])]
    const leg = chain(S === 'L' ? 1 : -1, spiderLegBones(pair, S), spiderLegJoints(pair, S))
    const length = leg.lengths.reduce((sum, segment) => sum + segment, 0)
    const clawHeight = joint(`claw${pair}${S}`).y
    const [hip, claw] = [leg.joints[0], leg.joints[7]]
    const out = stance.reach[pair - 1] ?? 0.9
    const foot = new Vector3(hip.x + (claw.x - hip.x) * out * stance.width, 0, hip.z + (claw.z - hip.z) * out)
    const away = Math.hypot(foot.x - hip.x, foot.z - hip.z)
    const shin = inPlane(leg, 3, 5)
    const folded = { leg, length, clawHeight, surface }
    return {
      ...leg,
      key,
      pair,
      span: shin.length,
      patellaRise: leg.elevations[3] - shin.elevation,
      tibiaRise: leg.elevations[4] - shin.elevation,
      reach: inPlane(leg, 2, 6).length,
      length,
      clawHeight,
      set: (S === 'L') === (pair % 2 === 1) ? 1 : 0,
      foot,
      footAzimuth: Math.atan2((foot.x - hip.x) * leg.side, foot.z - hip.z),
      nearest: 0.64 * away,
      farthest: Math.min(1.18 * away, 0.95 * (length - leg.lengths[0] - leg.lengths[1])),
      curls: { back: curlPose(folded, 'back'), side: curlPose(folded, 'side'), up: curlPose(folded, 'up') },
    }
  })

  const { pedB, abdEnd, front, spinTip } = joints
  return {
    middle,
    joints,
    bones: Object.fromEntries(SPIDER_AXIAL_BONES.map((name) => [name, index(name)])) as SpiderBody['bones'],
    restTurns: skeleton.bind.map((matrix) => new Quaternion().setFromRotationMatrix(matrix)),
    legs,
    palps: [chain(1, palpBones('L'), palpJoints('L')), chain(-1, palpBones('R'), palpJoints('R'))],
    chelicerae: (['L', 'R'] as const).map((S) => {
      const [base, tip, fangTip] = [`cheBase${S}`, `cheTip${S}`, `fangTip${S}`].map(place)
      return {
        side: S === 'L' ? 1 : -1,
        bone: index(`chelicera${S}`),
        fangBone: index(`fang${S}`),
        base,
        way: tip.clone().sub(base),
        fangHinge: openingAxis(chelicerae.fang === 'orthognath' ? AXIS_X : AXIS_Z, fangTip.sub(tip)),
      }
    }),
    turnRadius: legs.reduce((sum, { foot }) => sum + Math.hypot(foot.x, foot.z) / 8, 0),
    groundFit: planeFit(legs.map(({ foot }) => foot)),
    length: front.distanceTo(spinTip),
    mouth: place('cheTipL').lerp(place('cheTipR'), 0.5),
    abdomen: { centre: pedB.clone().lerp(abdEnd, 0.5), height: 0.31 * pedB.distanceTo(abdEnd) },
    surface,
  }
}

/** Forward at azimuth 0. */
const planeDirection = (azimuth: number, side: Side) =>
  new Vector3(side * Math.sin(azimuth), 0, Math.cos(azimuth))

/** The line between two joints of a leg, in its plane. */
function inPlane({ joints, plane, side }: SpiderChain, from: number, to: number) {
  const way = joints[to].clone().sub(joints[from])
  const outward = way.dot(planeDirection(plane, side))
  return { length: Math.hypot(outward, way.y), elevation: Math.atan2(way.y, outward) }
}

/** Closed fangs lie up against the chelicerae: opening swings them down. */
function openingAxis(axis: Readonly<Vector3>, fang: Vector3): Vector3 {
  const opened = fang.clone().applyAxisAngle(axis as Vector3, 0.2)
  return new Vector3().copy(axis).multiplyScalar(opened.y > fang.y ? -1 : 1)
}

const DIRECTIONS = [-1, 0, 1]
  .flatMap((x) => [-1, 0, 1].flatMap((y) => [-1, 0, 1].map((z) => new Vector3(x, y, z))))
  .filter((direction) => direction.lengthSq() > 0)
  .map((direction) => direction.normalize())

function measureSurface(data: AnimalData, middle: Vector3, joints: SpiderBody['joints']): SpiderSurface {
  const farthest = (bones: string[], from: Vector3) => {
    const found = new FarthestPoints(DIRECTIONS)
    eachSkinVertex(data, bones, 0.9, (x, y, z) => found.add(x - from.x, y - from.y, z - from.z))
    return found.points.filter((point) => point !== null)
  }
  const { pedB, abdEnd } = joints
  const prosoma = farthest(['prosoma', 'head'], middle)
  const abdomen = farthest(['abdomen', 'spinnerets'], pedB.clone().add(middle))
  const half = pedB.distanceTo(abdEnd) / 2
  const lowest = abdomen.reduce(
    (low, point) => (point.y < low.y ? point : low),
    abdomen[0] ?? new Vector3(0, -0.62 * half, -half),
  )
  return {
    prosoma,
    abdomen,
    lowest,
    top: Math.max(0, ...prosoma.map(({ y }) => y)),
    bottom: Math.min(0, ...prosoma.map(({ y }) => y)),
    halfWidth: Math.max(0, ...[...prosoma, ...abdomen].map(({ x }) => Math.abs(x))),
  }
}

/** Least squares: three rows of weights, which times the heights under the points give the plane through them. */
function planeFit(points: readonly Vector3[]): number[][] {
  const rows = points.map(({ x, z }) => new Vector3(1, x, z))
  const sums = new Matrix3()
  const entry = (a: 'x' | 'y' | 'z', b: 'x' | 'y' | 'z') =>
    rows.reduce((sum, row) => sum + row[a] * row[b], 0)
  sums.set(
    entry('x', 'x'),
    entry('x', 'y'),
    entry('x', 'z'),
    entry('y', 'x'),
    entry('y', 'y'),
    entry('y', 'z'),
    entry('z', 'x'),
    entry('z', 'y'),
    entry('z', 'z'),
  )
  sums.invert()
  const weights = rows.map((row) => row.applyMatrix3(sums))
  return (['x', 'y', 'z'] as const).map((axis) => weights.map((weight) => weight[axis]))
}
