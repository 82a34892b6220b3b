/*
 * Bends the tail's bones toward their rest curl by writing their world matrices directly. The
 * lengths and rest bends come from the bind pose. The bones must already hold the hanging pose,
 * since the curl blends from it, walking from the root to the tip.
 */
import { Matrix4, Quaternion, type Bone } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { ONE3, tmpQuat, tmpQuatAxisAngle, tmpQuatCopy, tmpVec } from '../../core/motion/scratch.ts'
import { boneAxis, bonePose, stateOf } from '../../kit/behaviour.ts'
import { pigOf } from './state.ts'

interface TailSegment {
  bone: Bone
  length: number
  /** At rest: its rotation on the segment before it, and where it is on the first one. */
  bend: Quaternion
  onFirst: Matrix4
}

const segmentsOf = stateOf(({ tail, tailNames, bone, bindQ, sk }): TailSegment[] => {
  const fromFirst = sk.bind[sk.index.tail0].clone().invert()
  return tailNames.map((name, at) => ({
    bone: bone[name],
    length: tail.len[at],
    bend: at ? bindQ[tailNames[at - 1]].clone().invert().multiply(bindQ[name]) : new Quaternion(),
    onFirst: fromFirst.clone().multiply(sk.bind[sk.index[name]]),
  }))
})

/** Curls the tail that the engine has let hang, and wags it at its root. */
export function curlTail(engine: QuadrupedEngine): void {
  const { curl, wag, wagPhase } = pigOf(engine)
  const wags = Math.abs(wag) > 1e-4
  if (curl < 0.001 && !wags) return
  const segments = segmentsOf(engine)
  const first = segments[0].bone
  // At lod 2 and up, or when fully curled without a wag, the tail is rigid: its bones follow the
  // first one by their rest matrices. At such a lod a curl below 0.5 is left hanging.
  if (engine.lod >= 2 || (curl > 0.995 && !wags)) {
    if (curl < 0.5) return
    for (const { bone, onFirst } of segments) {
      if (bone !== first) bone.matrixWorld.multiplyMatrices(first.matrixWorld, onFirst)
    }
    return
  }

  const root = bonePose(first)
  const place = tmpVec().copy(root.position)
  const hanging = tmpQuatCopy(root.rotation)
  const rotation = tmpQuatCopy(root.rotation)
  if (wags) {
    rotation.premultiply(tmpQuatAxisAngle(boneAxis(first, 2), 0.45 * wag * Math.sin(wagPhase)))
    first.matrixWorld.compose(place, rotation, ONE3)
  }
  for (let at = 1; at < segments.length; at++) {
    const { bone, bend } = segments[at]
    const hangs = bonePose(bone).rotation
    const blended = tmpQuat().copy(hanging).invert().multiply(hangs).slerp(bend, curl)
    // The next turn needs this segment's rotation as it hung, which can't be read back once its
    // matrix is overwritten below.
    hanging.copy(hangs)
    place.add(tmpVec(0, segments[at - 1].length, 0).applyQuaternion(rotation))
    rotation.multiply(blended)
    bone.matrixWorld.compose(place, rotation, ONE3)
  }
}
