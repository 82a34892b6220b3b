import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { clamp, DEG, smoothstep } from '../../scalar.ts'
import { forVariant } from '../variant.ts'
import { BIRD_DEFAULTS, BIRD_GAIT } from './defaults.ts'
import { birdLeg, type BirdLegDef } from './leg-defs.ts'
import { fitNeckCurve, type NeckCurve } from './neck-curve.ts'
import type {
  BirdActionTunings,
  BirdFeetTuning,
  BirdFlightTuning,
  BirdGaitRow,
  BirdGroundTuning,
  BirdHeadTuning,
  BirdLandingTuning,
  BirdMotion,
  BirdTailTuning,
  BirdTakeoffTuning,
  FlightShape,
} from './table.ts'
import { featherDefs, wingDef, type TailFeatherDef, type WingDef, type WingFeatherDef } from './wing-defs.ts'

type RestJoints = Readonly<Record<string, Vector3>>

/**
 * A species' motion table and one bird's measures. Metres and metres per second at the bird's own size, radians;
 * tunings keep their table's units where nothing else is said.
 */
export interface BirdConfig extends NeckCurve {
  J: RestJoints
  /** The bird's size and its root. */
  s: number
  sq: number
  maxSpeed: number
  ground: BirdGroundTuning
  /** `curl` in degrees; `sitPad`, `hock` and `toeClear` for size 1. */
  feet: BirdFeetTuning
  /** `jawRest` in degrees. */
  head: BirdHeadTuning
  /** Degrees. */
  tail: BirdTailTuning
  flight: BirdFlightTuning & { climbUp: number; climbDown: number }
  /** `crouch` for size 1. */
  takeoff: BirdTakeoffTuning
  landing: BirdLandingTuning
  actions: BirdActionTunings
  /** For size 1. */
  gaits: readonly Required<BirdGaitRow>[]
  gears: Readonly<Record<string, number>>
  /** How far the body's front is raised at rest. */
  tilt: number
  shape: FlightShapeDef | null
  /** Between the hips, where the body turns. */
  pivot: Vector3
  pivotY: number
  /** Middle, half height and half width. */
  belly: { c: Vector3; hh: number; hw: number }
  legs: readonly [left: BirdLegDef, right: BirdLegDef]
  legLen: number
  footLen: number
  /** Neck bones, the joints at their ends, and their lengths. */
  neckN: number
  neckJ: readonly Vector3[]
  neckL: readonly number[]
  neckLen: number
  /** From between the hips. */
  neckBaseLocal: Vector3
  neckSeg0: Vector3
  occLocal: Vector3
  /** From the occiput. */
  billLocal: Vector3
  mouthLocal: Vector3
  chinLocal: Vector3
  hasJaw: boolean
  /** Radians. */
  jawRest: number
  headR: number
  /** Height of the occiput at rest. */
  headH: number
  /** From between the hips. */
  tailLocal: Vector3
  tailLen: number
  tailDir0: Vector3
  /** The tail's angle to the body's axis at rest. */
  tailRel: number
  wing: WingDef
  pri: readonly WingFeatherDef[]
  sec: readonly WingFeatherDef[]
  rec: readonly TailFeatherDef[]
  /** Angles of wrist and elbow, folded and in the glide. */
  wingExt: { fW: number; oW: number; fE: number; oE: number }
  span: number
  /** How fast it rolls into a turn, per second. */
  rollOmega: number
  /** How much of the tail's own angle flight takes out, 0 to 1: a short tail stays as it is. */
  tailFlightK: number
}

/** `FlightShape` with its defaults, and the directions of the body's axis and of its belly. */
interface FlightShapeDef extends Required<Omit<FlightShape, 'body'>> {
  body: readonly [x: number, y: number, z: number] | null
  ax: Vector3
  vent: Vector3
}

export function birdConfig(table: Partial<BirdMotion>, data: AnimalData): BirdConfig {
  const general = forVariant(table, data.params.variant)
  const motion = { ...general, ...general.individual?.(data.params) }
  const gaits = (motion.gaits ?? []).map((row) => ({ ...BIRD_GAIT, ...row }))
  if (!gaits.length) throw new Error('procedural-animals bird: species.motion.gaits is required')
  const J: RestJoints = Object.fromEntries(
    Object.entries(data.joints).map(([name, point]) => [name, new Vector3(...point)]),
  )
  const bones = new Set(data.bones.map(({ name }) => name))
  const s = data.params.size || 1
  const sq = Math.sqrt(s)
  const tilt = (motion.body?.tilt ?? 30) * DEG
  const pivot = J.hipL.clone().lerp(J.hipR, 0.5)
  const legs = [birdLeg(J, pivot, 0), birdLeg(J, pivot, 1)] as const
  const [{ len: legLen, toeLen: footLen }] = legs
  const wing = wingDef(motion.wing ?? {}, J, pivot, sq)
  const feathers = featherDefs(motion.feathers ?? {}, J, bones, s)
  const longest = (list: readonly { len: number }[]) => Math.max(0, ...list.map(({ len }) => len))
  const span = 2 * (wing.L.h + wing.L.u + wing.L.m + longest(feathers.pri) + Math.abs(J.shoulderL.x))
  return {
    J,
    s,
    sq,
    ...speedsAndLengths(motion, s, sq),
    actions: motion.actions ?? {},
    gaits,
    tilt,
    shape: flightShape(motion.flight?.shape, tilt),
    pivot,
    pivotY: pivot.y,
    belly: belly(motion.body?.belly, J, pivot.y, s),
    legs,
    legLen,
    footLen,
    ...neck(J, pivot, bones),
    ...head(motion.head, J, bones, s),
    ...tail(J, pivot, tilt),
    wing,
    ...feathers,
    wingExt: { fW: wing.fold.wrist, oW: wing.glide.wrist, fE: wing.fold.elbow, oE: wing.glide.elbow },
    span,
    rollOmega: 6.5 * Math.sqrt(0.9 / Math.max(0.1, span)),
    tailFlightK: smoothstep(0.05, 0.25, longest(feathers.rec) / Math.max(1e-6, legLen)),
  }
}

/** The table's groups with their defaults. Speeds grow with the root of the bird's size, lengths with the size. */
function speedsAndLengths(motion: Partial<BirdMotion>, s: number, sq: number) {
  const maxSpeed = (motion.maxSpeed ?? BIRD_DEFAULTS.maxSpeed) * sq
  const ground = { ...BIRD_DEFAULTS.ground, ...motion.ground }
  const feet = { ...BIRD_DEFAULTS.feet, ...motion.feet }
  const flight = { ...BIRD_DEFAULTS.flight, ...motion.flight }
  const takeoff = { ...BIRD_DEFAULTS.takeoff, ...motion.takeoff }
  const landing = { ...BIRD_DEFAULTS.landing, ...motion.landing }
  const gears = Object.entries(motion.gears ?? { walk: 0.5, fly: 10 })
  return {
    maxSpeed,
    ground: { ...ground, maxSpeed: ground.maxSpeed * sq, turnRate: ground.turnRate / sq },
    feet: { ...feet, pad: feet.pad * s, ...(feet.sole !== undefined && { sole: feet.sole * s }) },
    head: { ...BIRD_DEFAULTS.head, ...motion.head },
    tail: { ...BIRD_DEFAULTS.tail, ...motion.tail },
    flight: {
      ...flight,
      minSpeed: flight.minSpeed * sq,
      cruise: flight.cruise * sq,
      maxSpeed: Math.min(flight.maxSpeed * sq, maxSpeed),
      climbUp: flight.climb[0] * sq,
      climbDown: flight.climb[1] * sq,
      clearance: flight.clearance * s,
      bankMax: flight.bankMax * DEG,
    },
    takeoff: { ...takeoff, jump: takeoff.jump * sq, angle: takeoff.angle * DEG },
    landing: { approach: landing.approach * sq, touch: landing.touch * sq },
    gears: Object.fromEntries(gears.map(([gear, speed]) => [gear, speed * sq])),
  }
}

function flightShape(shape: FlightShape | undefined, tilt: number): FlightShapeDef | null {
  if (!shape) return null
  const { reach = 0, drop = 0, neck = 0, fan = 0, back = 0, legs = 0, body } = shape
  return {
    reach,
    drop,
    neck: clamp(neck, 0, 0.9),
    fan: clamp(fan, 0, 1),
    back,
    legs: clamp(legs, 0, 0.9),
    body: body ? [body[0] ?? 1, body[1] ?? 1, body[2] ?? 1] : null,
    ax: new Vector3(0, Math.sin(tilt), Math.cos(tilt)),
    vent: new Vector3(0, -Math.cos(tilt), Math.sin(tilt)),
  }
}

function belly(
  { y, hh, hw }: NonNullable<BirdMotion['body']>['belly'] = {},
  { synsacrum, hipL }: RestJoints,
  hipHeight: number,
  s: number,
): BirdConfig['belly'] {
  return {
    c: new Vector3(0, y === undefined ? hipHeight : y * s, synsacrum.z),
    hh: hh === undefined ? 0.35 * hipHeight : hh * s,
    hw: hw === undefined ? 1.6 * Math.abs(hipL.x) : hw * s,
  }
}

function neck(J: RestJoints, pivot: Vector3, bones: ReadonlySet<string>) {
  let neckN = 0
  while (bones.has(`neck${neckN}`)) neckN++
  const between = Array.from({ length: neckN - 1 }, (_, i) => J[`neck${i + 1}`])
  const neckJ = [J.neckBase, ...between, J.occiput]
  const neckL = between.concat(J.occiput).map((joint, i) => joint.distanceTo(neckJ[i]))
  return {
    neckN,
    neckJ,
    neckL,
    neckLen: neckL.reduce((sum, length) => sum + length, 0),
    neckBaseLocal: J.neckBase.clone().sub(pivot),
    neckSeg0: neckJ[1].clone().sub(neckJ[0]).normalize(),
    occLocal: J.occiput.clone().sub(pivot),
    ...fitNeckCurve(neckJ),
  }
}

function head(
  { jawRest = 0, radius }: Partial<BirdHeadTuning> = {},
  { occiput, bill, jawTip, jawHinge }: RestJoints,
  bones: ReadonlySet<string>,
  s: number,
) {
  const headR = radius === undefined ? 0.2 * occiput.distanceTo(bill) : radius * s
  const billLocal = bill.clone().sub(occiput)
  const chinLocal = jawHinge
    ? jawHinge
        .clone()
        .lerp(jawTip ?? bill, 0.3)
        .sub(occiput)
    : new Vector3(0, -headR, 0)
  if (jawHinge) chinLocal.y -= 0.6 * headR
  return {
    billLocal,
    mouthLocal: jawTip ? jawTip.clone().lerp(bill, 0.5).sub(occiput) : billLocal.clone(),
    chinLocal,
    hasJaw: bones.has('jaw'),
    jawRest: jawRest * DEG,
    headR,
    headH: occiput.y,
  }
}

function tail({ tailBase, tailTip }: RestJoints, pivot: Vector3, tilt: number) {
  const tailDir0 = tailTip.clone().sub(tailBase).normalize()
  return {
    tailLocal: tailBase.clone().sub(pivot),
    tailLen: tailBase.distanceTo(tailTip),
    tailDir0,
    tailRel: Math.atan2(tailDir0.y, -tailDir0.z) + tilt,
  }
}
