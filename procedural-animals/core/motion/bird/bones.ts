import { Matrix4, Quaternion, type Vector3 } from 'three'
import { composeBoneMatrix, orientToward, turnBone } from '../../bone-frame.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { newFeatherFrame, restingTail, tailFeatherFrame, wingFeatherFrame } from '../../rig/feathers.ts'
import { newWingFrame, solveWingFrame, wingOpenness } from '../../rig/wing.ts'
import type { ReadXyz } from '../../rig/xyz.ts'
import { lerp } from '../../scalar.ts'
import type { BirdConfig } from './config.ts'
import type { BirdBones, BirdEngine } from './state.ts'

export const SIDES = ['L', 'R'] as const

export function birdBones({ index }: AnimalSkeleton, { legs, neckN, pri, sec, rec }: BirdConfig): BirdBones {
  const at = (name: string) => index[name] ?? -1
  const feathers = (list: readonly { kind: string; i: number }[]) =>
    SIDES.map((side) => list.map(({ kind, i }) => at(`${kind}${i + 1}${side}`)))
  return {
    pelvis: at('pelvis'),
    chest: at('chest'),
    neck: Array.from({ length: neckN }, (_, i) => at(`neck${i}`)),
    head: at('head'),
    jaw: at('jaw'),
    tail: at('tail'),
    wing: SIDES.map((side) => [at(`humerus${side}`), at(`ulna${side}`), at(`hand${side}`)] as const),
    pri: feathers(pri),
    sec: feathers(sec),
    rec: feathers(rec),
    leg: legs.map(({ n }) => [at(n.femur), at(n.tibia), at(n.tarsus)] as const),
    toes: legs.map(({ n }) => [...n.toeA, ...n.toeB].map(at)),
  }
}

/**
 * Bones are placed by a direction and a hint of where their side is. Wings and feathers take their normal as the
 * hint, which is not how they were drawn: the difference at rest is kept, so that the same pose gives the same skin.
 */
export function boneCorrections(skeleton: AnimalSkeleton, cfg: BirdConfig): Float64Array[] {
  const { defs, bind, index } = skeleton
  const { J, wing, wingExt, pri, sec, rec } = cfg
  const corrections = defs.map(() => Float64Array.of(1, 0, 0, 0, 1, 0, 0, 0, 1))
  const frame = new Quaternion()
  const rest = new Quaternion()
  const matrix = new Matrix4()
  const setRest = (bone: string, direction: ReadXyz, normal: ReadXyz) => {
    const at = index[bone]
    if (at === undefined) return
    orientToward(frame, direction, normal).invert()
    matrix.makeRotationFromQuaternion(frame.multiply(rest.setFromRotationMatrix(bind[at])))
    const { elements: e } = matrix
    corrections[at].set([e[0], e[1], e[2], e[4], e[5], e[6], e[8], e[9], e[10]])
  }
  const lengthwise = (name: string, side: string) => J[`${name}t${side}`].clone().sub(J[`${name}r${side}`])

  const handOpen = wingOpenness(wing.bind.wrist, wingExt.fW, wingExt.oW)
  const armOpen = wingOpenness(wing.bind.elbow, wingExt.fE, wingExt.oE)
  const feather = newFeatherFrame()
  const tail = restingTail(skeleton.joints)
  SIDES.forEach((side, at) => {
    const sign = at ? -1 : 1
    const { dH, nH, dU, nU, dM, nM } = solveWingFrame(newWingFrame(), sign, wing.L, wing.bind)
    setRest(`humerus${side}`, dH, nH)
    setRest(`ulna${side}`, dU, nU)
    setRest(`hand${side}`, dM, nM)
    const wrist = J[`wrist${side}`]
    for (const f of pri) {
      const angle = lerp(f.fold, f.spread, handOpen)
      const { normal } = wingFeatherFrame(feather, wrist, dM, nM, wing.L.m, sign, f, angle)
      setRest(`pri${f.i + 1}${side}`, lengthwise(`pri${f.i + 1}`, side), normal)
    }
    for (const f of sec) {
      const angle = lerp(f.fold, f.spread, armOpen)
      const { normal } = wingFeatherFrame(feather, wrist, dU, nU, wing.L.u, sign, f, angle, true)
      setRest(`sec${f.i + 1}${side}`, lengthwise(`sec${f.i + 1}`, side), normal)
    }
    for (const f of rec) {
      const angle = lerp(f.fold, f.fan, 0.2)
      const { normal } = tailFeatherFrame(feather, tail.tip, tail.axis, tail.up, tail.left, sign, f, angle)
      setRest(`rec${f.i + 1}${side}`, lengthwise(`rec${f.i + 1}`, side), normal)
    }
  })
  return corrections
}

/** Places a bone by its direction and a hint of its side. A bone that the skeleton lacks (−1) is skipped. */
export function aimBirdBone(
  { sk, corrections }: BirdEngine,
  bone: number,
  position: ReadXyz,
  direction: ReadXyz,
  hint: ReadXyz,
  scale?: ReadXyz,
): void {
  if (bone < 0) return
  composeBoneMatrix(sk.bones[bone].matrixWorld, position, direction, hint, corrections[bone], scale)
}

/** Places a bone as it is at rest, turned. */
export function turnBirdBone(
  { sk, bindQ }: BirdEngine,
  bone: number,
  position: Vector3,
  rotation: Quaternion,
  scale?: Readonly<Vector3>,
): void {
  if (bone >= 0) turnBone(sk.bones[bone].matrixWorld, position, rotation, bindQ[bone], scale)
}

const inverse = new Matrix4()

/** Remembers where small bones lie on the one that carries them … */
export function keepOn({ sk, rel }: BirdEngine, parent: number, children: readonly number[]): void {
  if (parent < 0) return
  inverse.copy(sk.bones[parent].matrixWorld).invert()
  for (const child of children) {
    if (child >= 0) rel[child].multiplyMatrices(inverse, sk.bones[child].matrixWorld)
  }
}

/** … and puts them back there, in frames that pose only the large ones. */
export function carryOn({ sk, rel }: BirdEngine, parent: number, children: readonly number[]): void {
  if (parent < 0) return
  for (const child of children) {
    if (child >= 0) sk.bones[child].matrixWorld.multiplyMatrices(sk.bones[parent].matrixWorld, rel[child])
  }
}
