import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { DEG, lerp } from '../../scalar.ts'
import { recordCache } from '../record-cache.ts'
import { AXIS_Z } from '../scratch.ts'
import type { RestJoints } from './config.ts'
import { FOOT_TYPES } from './defaults.ts'
import { boneRadius } from './skin-measures.ts'
import type { FootTuning, QuadrupedMotion } from './table.ts'

/** One leg's measures: metres at the animal's size, radians. */
export type LegDef<Front extends boolean = boolean> = Front extends true ? FrontLegDef : HindLegDef

interface AnyLegDef {
  key: 'FL' | 'FR' | 'HL' | 'HR'
  idx: number
  S: 'L' | 'R'
  /** 1 on the left, −1 on the right. */
  s: 1 | -1
  foot: FootTuning
  /** The whole leg, and how far its foot may be from the girdle's joint. */
  len: number
  reach: number
  /** Where the foot rests: ahead, and from the middle. */
  cz: number
  cx: number
  /** The ball's joint, the toe's tip and a hoof's joint at rest, from where the foot rests: y up, z ahead. */
  M: Vector3
  T: Vector3
  C: Vector3 | null
  /** A hoof's bone. */
  hoof: string | null
  /** The sole stands from heel to toe. */
  plant: boolean
  /** How far a foot may land ahead, and stay behind. */
  leadMax: number
  behindMax: number
  /** Shoulder or hip: ahead, and to the left. */
  gz: number
  gx: number
  /** Thickness of the limb at elbow or knee, and at wrist or hock. */
  rE: number
  rW: number
}

export interface FrontLegDef extends AnyLegDef {
  front: true
  n: Record<'scapula' | 'humerus' | 'radius' | 'metacarpus' | 'fpaw', string>
  jShoulder: Vector3
  jScapTop: Vector3
  /** Lengths of humerus, radius and metacarpus. */
  Lh: number
  Lr: number
  Lmc: number
  /** About which the shoulder blade swings. */
  pivot: Vector3
  /** How far the metacarpus leans back at rest. */
  a0: number
}

export interface HindLegDef extends AnyLegDef {
  front: false
  n: Record<'femur' | 'tibia' | 'metatarsus' | 'hpaw', string>
  jHip: Vector3
  /** Lengths of femur, tibia and metatarsus. */
  L1: number
  L2: number
  L3: number
  /** The angle from femur to metatarsus at rest … */
  delta: number
  /** … and both as one straight bone: its length, and its angle to the femur. */
  Av: number
  gamma: number
  /** The hock, like `M`. */
  H: Vector3
  /** How steeply the metatarsus rises at rest. */
  mtTilt: number
}

export function legDefs(
  J: RestJoints,
  feet: QuadrupedMotion['feet'],
  data: AnimalData,
): readonly [FrontLegDef, FrontLegDef, HindLegDef, HindLegDef] {
  return [
    frontLeg('L', J, footOf(feet?.front), data),
    frontLeg('R', J, footOf(feet?.front), data),
    hindLeg('L', J, footOf(feet?.hind), data),
    hindLeg('R', J, footOf(feet?.hind), data),
  ]
}

function footOf(foot: Partial<FootTuning> = {}): FootTuning {
  const type = foot.type ?? 'digitigrade'
  return { ...FOOT_TYPES[type], ...foot, type }
}

function frontLeg(S: 'L' | 'R', J: RestJoints, foot: FootTuning, data: AnimalData): FrontLegDef {
  const [shoulder, elbow, wrist, mcp] = ['shoulder', 'elbow', 'wrist', 'mcp'].map((name) => J[name + S])
  const Lh = shoulder.distanceTo(elbow)
  const Lr = elbow.distanceTo(wrist)
  const Lmc = wrist.distanceTo(mcp)
  const len = Lh + Lr + Lmc
  const scapTop = J[`scapTop${S}`]
  return {
    ...anyLeg(S, { J, foot, data, len, ball: mcp, heel: wrist, girdle: shoulder, hind: false }),
    front: true,
    n: {
      scapula: `scapula${S}`,
      humerus: `humerus${S}`,
      radius: `radius${S}`,
      metacarpus: `metacarpus${S}`,
      fpaw: `fpaw${S}`,
    },
    jShoulder: shoulder,
    jScapTop: scapTop,
    Lh,
    Lr,
    Lmc,
    pivot: scapTop.clone().lerp(shoulder, 0.22),
    a0: foot.a0 === undefined ? Math.atan2(mcp.z - wrist.z, wrist.y - mcp.y) : foot.a0 * DEG,
    reach: foot.reach ? foot.reach * len : (Lh + Lr) * 0.95 + Lmc + 0.04 * len,
    ...radii(data, `F${S}`, `radius${S}`, elbow, wrist),
  }
}

function hindLeg(S: 'L' | 'R', J: RestJoints, foot: FootTuning, data: AnimalData): HindLegDef {
  const [hip, knee, hock, mtp] = ['hip', 'knee', 'hock', 'mtp'].map((name) => J[name + S])
  const L1 = hip.distanceTo(knee)
  const L2 = knee.distanceTo(hock)
  const L3 = hock.distanceTo(mtp)
  const delta = angleAcross(knee.clone().sub(hip), mtp.clone().sub(hock), mtp.clone().sub(hip))
  const along = L1 + L3 * Math.cos(delta)
  const aside = L3 * Math.sin(delta)
  const Av = Math.hypot(along, aside)
  const leg = anyLeg(S, { J, foot, data, len: L1 + L2 + L3, ball: mtp, heel: hock, girdle: hip, hind: true })
  return {
    ...leg,
    front: false,
    n: { femur: `femur${S}`, tibia: `tibia${S}`, metatarsus: `metatarsus${S}`, hpaw: `hpaw${S}` },
    jHip: hip,
    L1,
    L2,
    L3,
    delta,
    Av,
    gamma: Math.atan2(aside, along),
    reach: (foot.reach ?? 0.975) * (Av + L2),
    H: new Vector3(0, hock.y, hock.z - leg.cz),
    mtTilt: foot.restTilt === undefined ? Math.atan2(hock.y - mtp.y, mtp.z - hock.z) : foot.restTilt * DEG,
    ...radii(data, `H${S}`, `tibia${S}`, knee, hock),
  }
}

/** The angle from `a` to `b` in the leg's plane, which holds the leg and the way ahead. */
function angleAcross(a: Vector3, b: Vector3, leg: Vector3): number {
  const down = leg.normalize()
  const ahead = AXIS_Z.clone().projectOnPlane(down).normalize()
  const axis = down.cross(ahead).normalize()
  a.normalize()
  b.normalize()
  return Math.atan2(a.clone().cross(b).dot(axis), a.dot(b))
}

interface LegParts {
  J: RestJoints
  foot: FootTuning
  data: AnimalData
  len: number
  ball: Vector3
  heel: Vector3
  girdle: Vector3
  hind: boolean
}

function anyLeg(S: 'L' | 'R', { J, foot, data, len, ball, heel, girdle, hind }: LegParts) {
  const letter = hind ? 'h' : 'f'
  const toe = J[`${letter}toe${S}`]
  const plant = foot.type === 'plantigrade'
  const cz = lerp((plant ? heel : ball).z, toe.z, foot.contact)
  const fromContact = ({ y, z }: Vector3) => new Vector3(0, y, z - cz)
  const coffin = J[`${letter}coffin${S}`]
  const hoof = `${letter}hoof${S}`
  // With its hock beside the hip, a leg folded in a Z would have its knee in the trunk.
  const foldedLead = foot.zfold ? Math.max(0, girdle.z - heel.z) / 2 : Infinity
  const hoofed = coffin !== undefined && data.bones.some(({ name }) => name === hoof)
  return {
    key: `${hind ? 'H' : 'F'}${S}` as const,
    idx: (hind ? 2 : 0) + (S === 'L' ? 0 : 1),
    S,
    s: S === 'L' ? (1 as const) : (-1 as const),
    foot,
    len,
    cz,
    cx: Math.abs(ball.x),
    M: fromContact(ball),
    T: fromContact(toe),
    C: hoofed ? fromContact(coffin) : null,
    hoof: hoofed ? hoof : null,
    plant,
    leadMax: Math.min((foot.lead ?? (hind ? 0.55 : 0.59)) * len, foldedLead),
    behindMax: (foot.liftBehind ?? (hind ? 0.79 : 0.88)) * len,
    gz: girdle.z,
    gx: girdle.x,
  }
}

const radii = (data: AnimalData, key: string, bone: string, upper: Vector3, lower: Vector3) =>
  recordCache(data, `leg${key}`, () => ({
    rE: boneRadius(data, bone, upper, lower, 0, 0.25),
    rW: boneRadius(data, bone, upper, lower, 0.75, 1),
  }))
