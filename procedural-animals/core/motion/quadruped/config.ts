import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { clamp, DEG, lerp } from '../../scalar.ts'
import { recordCache } from '../record-cache.ts'
import { forVariant } from '../variant.ts'
import { GAIT_DEFAULTS, HOOFED_NOD, PAWED_NOD, QUADRUPED_DEFAULTS, REF_LEG_LENGTH } from './defaults.ts'
import { legDefs, type LegDef } from './leg-defs.ts'
import { farthest, headSideProfile, lowestBonePoint, torsoSectionProfile } from './skin-measures.ts'
import type {
  BreathTuning,
  EarTuning,
  GaitRow,
  HeadTuning,
  QuadActionTunings,
  QuadrupedMotion,
  StanceTuning,
  StrideTuning,
  TailTuning,
  TrunkSection,
} from './table.ts'

export type { LegDef } from './leg-defs.ts'
export type RestJoints = Readonly<Record<string, Vector3>>

/**
 * A species' motion table and one animal's measures. Metres and metres per second at the animal's own size,
 * radians; angles of tunings stay in degrees where their table says so.
 */
export interface QuadConfig {
  J: RestJoints
  /** The animal's size and its root. */
  s: number
  sq: number
  unit: number
  /** Length scale: 1 for legs of 0.5995 m. Its root scales times. */
  k: number
  sk: number
  maxSpeed: number
  /** Normalised: what is slower stands. */
  slowest: number
  accel: readonly [low: number, high: number]
  decel: number
  turnRate: number
  latAccelMax: number
  moveCrouch: number
  carpusLock: number
  gallopBlend: readonly [number, number]
  flexBlend: readonly [number, number]
  reachDuty: number
  bankScale: number
  /** Hooks may replace it. */
  actions: QuadActionTunings
  gears: Readonly<Record<string, number>>
  stride: StrideTuning
  stance: StanceTuning
  head: HeadTuning
  tail: TailTuning
  ears: EarTuning
  breath: BreathTuning
  /** For size 1. */
  gaits: readonly Required<GaitRow>[]
  /** By gait, the normalised speeds of its first and last row. */
  gaitBands: Readonly<Record<string, readonly [from: number, to: number]>>
  /** How far the spine bends in a turn. */
  bendMax: number
  /** Shoulders and hips: ahead, and height. */
  zS: number
  yS: number
  zH: number
  yH: number
  chest: TrunkSection
  mid: TrunkSection
  pelvis: TrunkSection
  rump: TrunkSection & { z: number }
  /** Height of the back above the spine. */
  back: number
  /** The trunk's skin at six sections; see `torsoSectionProfile`. */
  secSup: readonly (readonly number[])[] | null
  /** The spine from `thoraxRear` to the shoulders (two steps) and to the hips (three): pairs of x and z. */
  chain: readonly number[]
  /** Front left and right, hind left and right. */
  legs: readonly [LegDef<true>, LegDef<true>, LegDef<false>, LegDef<false>]
  legLen: number
  tailN: number
  /** Rows of normalised speed and each segment's pitch. */
  tailCarry: readonly (readonly number[])[] | null
  headCarry: readonly (readonly number[])[]
  headStab: readonly (readonly number[])[]
  /** From the occiput. */
  mouthLocal: Vector3
  noseLocal: Vector3
  chinLocal: Vector3
  earLocal: readonly [Vector3, Vector3] | null
  headSide: readonly (readonly Vector3[])[] | null
  headSideReach: number
  neckLen: number
  hasJaw: boolean
  hasEars: boolean
}

export function quadrupedConfig(table: Partial<QuadrupedMotion>, data: AnimalData): QuadConfig {
  const motion = forVariant(table, data.params.variant)
  const J: RestJoints = Object.fromEntries(
    Object.entries(data.joints).map(([name, point]) => [name, new Vector3(...point)]),
  )
  const s = data.params.size || (motion.refHeight ? J.scapTopL.y / motion.refHeight : 1)
  const sq = Math.sqrt(s)
  const unit = motion.unit ?? refLegLength(data.refJoints) / REF_LEG_LENGTH
  const k = s * unit
  const gaits = (motion.gaits ?? []).map((row) => ({ ...GAIT_DEFAULTS, ...row }))
  if (!gaits.length) throw new Error('procedural-animals quadruped: species.motion.gaits is required')
  const { maxSpeed, turnRate, gears = { walk: 1.2, trot: 3 } } = { ...QUADRUPED_DEFAULTS, ...motion }
  const { accel, decel, latAccelMax, moveCrouch, carpusLock, gallopBlend } = {
    ...QUADRUPED_DEFAULTS,
    ...motion,
  }
  const legs = legDefs(J, motion.feet, data)
  const hoofed = legs[0].foot.type === 'unguligrade'
  const head = { nod: hoofed ? HOOFED_NOD : PAWED_NOD, ...QUADRUPED_DEFAULTS.head, ...motion.head }
  const tail = { ...QUADRUPED_DEFAULTS.tail, ...motion.tail }
  const names = new Set(data.bones.map(({ name }) => name))
  const tailN = tailSegments(J, names)
  return {
    J,
    s,
    sq,
    unit,
    k,
    sk: Math.sqrt(k),
    maxSpeed: maxSpeed * sq,
    slowest: Math.min(0.06, 0.5 * Math.min(...Object.values(gears))),
    accel: accel as [number, number],
    decel,
    turnRate: turnRate / sq,
    latAccelMax,
    moveCrouch,
    carpusLock,
    gallopBlend: gallopBlend as [number, number],
    flexBlend: motion.flexBlend ?? [3.5, 6],
    reachDuty: motion.reachDuty ?? 1,
    bankScale: motion.bankScale ?? 1,
    actions: motion.actions ?? {},
    gears: Object.fromEntries(Object.entries(gears).map(([gear, speed]) => [gear, speed * sq])),
    stride: { ...QUADRUPED_DEFAULTS.stride, ...motion.stride },
    stance: { ...QUADRUPED_DEFAULTS.stance, ...motion.stance },
    head,
    tail,
    ears: { ...QUADRUPED_DEFAULTS.ears, ...motion.ears },
    breath: { ...QUADRUPED_DEFAULTS.breath, ...motion.breath },
    gaits,
    gaitBands: gaitBands(gaits),
    bendMax: 0.45 * clamp(Math.sqrt(Math.max(0, ...gaits.map(({ flex }) => flex)) / 0.56), 0.45, 1.1),
    ...trunk(motion.body, J, s, data),
    chain: spineSteps(J),
    legs,
    legLen: (legs[0].len + legs[2].len) / 2,
    tailN,
    tailCarry: tailN ? tailCarriage(J, tailN, tail.carriage) : null,
    headCarry: head.carriage.map(([speed, raise, forward, pitch]) => [speed, raise * s, forward * s, pitch]),
    headStab: head.stab,
    ...headPoints(J, head.mouth, data),
    neckLen: J.neckBase.distanceTo(J.neckMid) + J.neckMid.distanceTo(J.occiput),
    hasJaw: names.has('jaw'),
    hasEars: names.has('earL'),
  }
}

/** Mean length of a front and a hind leg at size 1. */
export function refLegLength(joints: AnimalData['refJoints'] | undefined): number {
  const length = (...names: string[]) => {
    const points = names.map((name) => joints?.[name])
    if (!points[0] || !points[3]) return NaN
    const known = points.filter((point) => point !== undefined).map((point) => new Vector3(...point))
    return known.slice(1).reduce((sum, point, at) => sum + point.distanceTo(known[at]), 0)
  }
  const front = length('shoulderL', 'elbowL', 'wristL', 'mcpL')
  const hind = length('hipL', 'kneeL', 'hockL', 'mtpL')
  return (front + hind) / 2 || REF_LEG_LENGTH
}

function gaitBands(gaits: readonly GaitRow[]): QuadConfig['gaitBands'] {
  const bands: Record<string, [number, number]> = {}
  for (const { name, v } of gaits) bands[name] = [bands[name]?.[0] ?? v, v]
  return bands
}

function trunk(body: QuadrupedMotion['body'] = {}, J: RestJoints, s: number, data: AnimalData) {
  const { shoulderL, elbowL, hipL, kneeL, tailBase, chestMid, thoraxRear, lumbosacral } = J
  const scaled = <Section extends Partial<TrunkSection>>(section: Section | undefined): Section =>
    Object.fromEntries(
      Object.entries<number>({ ...section }).map(([key, metres]) => [key, metres * s]),
    ) as unknown as Section
  const around = (girdle: Vector3, below: Vector3): TrunkSection => {
    const height = girdle.y - below.y
    return { y: girdle.y - 0.25 * height, hh: 0.35 * height, hw: 1.35 * girdle.x }
  }
  const none = { y: 0, hh: 0, hw: 0 }
  const chest = { ...around(shoulderL, elbowL), ...scaled(body.chest) }
  const pelvis = { ...around(hipL, kneeL), ...scaled(body.pelvis) }
  const mid = body.mid
    ? { ...none, ...scaled(body.mid) }
    : {
        y: lerp(chest.y, pelvis.y, 0.5),
        hh: lerp(chest.hh, pelvis.hh, 0.4),
        hw: lerp(chest.hw, pelvis.hw, 0.5),
      }
  const rump = body.rump
    ? { ...none, ...scaled(body.rump) }
    : { ...pelvis, hw: 0.8 * pelvis.hw, z: lerp(hipL.z, (tailBase ?? hipL).z, 0.85) }
  const places = [shoulderL.z, chestMid.z, thoraxRear.z, lumbosacral.z, hipL.z, rump.z]
  return {
    zS: shoulderL.z,
    yS: shoulderL.y,
    zH: hipL.z,
    yH: hipL.y,
    chest,
    mid,
    pelvis,
    rump,
    back: (body.back ?? 0.07) * s,
    secSup: recordCache(data, 'torso', () =>
      torsoSectionProfile(data, places, [chest, chest, mid, pelvis, pelvis, rump]),
    ),
  }
}

function spineSteps({ thoraxRear, chestMid, lumbarMid, lumbosacral, shoulderL, hipL }: RestJoints) {
  const step = (from: Vector3, to: Vector3) => [to.x - from.x, to.z - from.z]
  return [
    ...step(thoraxRear, chestMid),
    ...step(chestMid, new Vector3(0, 0, shoulderL.z)),
    ...step(thoraxRear, lumbarMid),
    ...step(lumbarMid, lumbosacral),
    ...step(lumbosacral, new Vector3(0, 0, hipL.z)),
  ]
}

function tailSegments(J: RestJoints, bones: ReadonlySet<string>): number {
  let count = 0
  while (J[`tail${count + 1}`] && bones.has(`tail${count}`)) count++
  return count
}

function tailCarriage(J: RestJoints, segments: number, carriage: TailTuning['carriage']) {
  const rest = Array.from({ length: segments }, (_, at) => {
    const along = J[`tail${at + 1}`].clone().sub(J[`tail${at}`])
    return Math.atan2(along.y, -along.z) / DEG
  })
  const atRest = (share: number) => rest.map((pitch) => pitch * share)
  const rows = carriage ?? [[0, rest] as const, [3, atRest(0.6)] as const, [10, atRest(0.3)] as const]
  return rows.map(([speed, pitches]) => [
    speed,
    ...rest.map((_, at) => {
      const place = segments > 1 ? (at / (segments - 1)) * (pitches.length - 1) : 0
      const below = Math.floor(place)
      return DEG * lerp(pitches[below], pitches[below + 1] ?? pitches[below], place - below)
    }),
  ])
}

function headPoints(J: RestJoints, mouth: string, data: AnimalData) {
  const { occiput, nose, jawTip, earBaseL, earBaseR } = J
  const fromOcciput = (point: Vector3) => point.clone().sub(occiput)
  const mouthLocal = fromOcciput((J[mouth] ?? jawTip ?? nose).clone().lerp(nose, 0.35))
  const headSide = recordCache(data, 'headSide', () => headSideProfile(data, occiput))
  const chin = recordCache(data, 'chin', () => lowestBonePoint(data, 'jaw', occiput))
  return {
    mouthLocal,
    noseLocal: fromOcciput(nose),
    chinLocal: chin ?? (jawTip ? fromOcciput(jawTip) : mouthLocal),
    earLocal: earBaseL && earBaseR ? ([fromOcciput(earBaseL), fromOcciput(earBaseR)] as const) : null,
    headSide,
    headSideReach: farthest(headSide && headSide.flat()),
  }
}
