import { Vector3 } from 'three'
import { TOE_NUMBERS } from '../../rig/bird-rig.ts'
import { clamp } from '../../scalar.ts'

type RestJoints = Readonly<Record<string, Vector3>>

/** One leg at rest, in metres at the bird's own size. */
export interface BirdLegDef {
  S: 'L' | 'R'
  /** 1 left, −1 right. */
  side: 1 | -1
  idx: 0 | 1
  key: 'legL' | 'legR'
  /** Femur, tibia and tarsus, and their sum. */
  L1: number
  L2: number
  L3: number
  len: number
  /** From between the hips. */
  hip: Vector3
  femur0: Vector3
  /** Where the foot stands: beside the body's middle, and ahead of the hips. */
  cx: number
  cz: number
  toes: readonly ToeDef[]
  /** Length of the middle toe. */
  toeLen: number
  /** Names of its bones. */
  n: { femur: string; tibia: string; tarsus: string; toeA: readonly string[]; toeB: readonly string[] }
}

/** Two bones. Both feet are described as the left one. */
export interface ToeDef {
  j: number
  a: Vector3
  b: Vector3
  la: number
  lb: number
  /** The toe that points backward. */
  back: boolean
  /** How far each bone points up at rest, in radians. */
  eA: number
  eB: number
}

export function birdLeg(J: RestJoints, pivot: Vector3, idx: 0 | 1): BirdLegDef {
  const S = idx ? 'R' : 'L'
  const side = idx ? -1 : 1
  const [hip, knee, ankle, mtp] = ['hip', 'knee', 'ankle', 'mtp'].map((name) => J[name + S])
  const L1 = hip.distanceTo(knee)
  const L2 = knee.distanceTo(ankle)
  const L3 = ankle.distanceTo(mtp)
  const toes = TOE_NUMBERS.map((toe) => toeDef(toe, mtp, J[`t${toe}m${S}`], J[`t${toe}t${S}`], side))
  const middle = toes[2]
  return {
    S,
    side,
    idx,
    key: `leg${S}`,
    L1,
    L2,
    L3,
    len: L1 + L2 + L3,
    hip: hip.clone().sub(pivot),
    femur0: knee.clone().sub(hip).normalize(),
    cx: Math.abs(mtp.x),
    cz: mtp.z - pivot.z,
    toes,
    toeLen: middle.la + middle.lb,
    n: {
      femur: `femur${S}`,
      tibia: `tibia${S}`,
      tarsus: `tarsus${S}`,
      toeA: TOE_NUMBERS.map((toe) => `toe${toe}a${S}`),
      toeB: TOE_NUMBERS.map((toe) => `toe${toe}b${S}`),
    },
  }
}

function toeDef(j: number, foot: Vector3, middle: Vector3, tip: Vector3, side: number): ToeDef {
  const asLeft = new Vector3(side, 1, 1)
  const a = middle.clone().sub(foot).multiply(asLeft)
  const b = tip.clone().sub(middle).multiply(asLeft)
  const elevation = (bone: Vector3) => Math.asin(clamp(bone.y / Math.max(bone.length(), 1e-9), -1, 1))
  return { j, a, b, la: a.length(), lb: b.length(), back: j === 1, eA: elevation(a), eB: elevation(b) }
}
