import { Bone, Matrix4, Skeleton, Vector3 } from 'three'
import type { AnimalData } from '../animal-data.ts'
import { aimBone } from '../bone-frame.ts'

/** The bones that the motion engine moves, in the record's order. */
export interface AnimalSkeleton {
  /** Nobody's children: the engine writes their world matrices, in the frame of the animal's group. */
  bones: Bone[]
  /** Their matrices at rest. */
  bind: Matrix4[]
  inverses: Matrix4[]
  skeleton: Skeleton
  byName: Readonly<Record<string, Bone>>
  /** A bone's place in `bones`. */
  index: Readonly<Record<string, number>>
  defs: AnimalData['bones']
  joints: AnimalData['joints']
}

const ACROSS = new Vector3(1, 0, 0)

export function buildSkeleton({ bones: defs, joints }: Pick<AnimalData, 'bones' | 'joints'>): AnimalSkeleton {
  const bind = defs.map(({ headJ, tailJ }) => {
    const head = new Vector3(...joints[headJ])
    return aimBone(new Matrix4(), head, new Vector3(...joints[tailJ]).sub(head), ACROSS)
  })
  const bones = defs.map(({ name }, at) => {
    const bone = new Bone()
    bone.name = name
    bone.matrixAutoUpdate = false
    bone.matrixWorldAutoUpdate = false
    bone.matrixWorld.copy(bind[at])
    return bone
  })
  const inverses = bind.map((matrix) => matrix.clone().invert())
  return {
    bones,
    bind,
    inverses,
    skeleton: new Skeleton(bones, inverses),
    byName: Object.fromEntries(bones.map((bone) => [bone.name, bone])),
    index: Object.fromEntries(defs.map(({ name }, at) => [name, at])),
    defs,
    joints,
  }
}
