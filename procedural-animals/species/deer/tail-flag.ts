import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { lerp, TAU } from '../../core/scalar.ts'
import { deerOf } from './state.ts'

/** Radians above the way backward: the tail stands up, its tip a little ahead. */
const RAISED = { root: 0.95, tip: 1.75 }

/** Shows the white underside of the posed tail to whoever follows, and waves it. */
export function raiseFlag(engine: QuadrupedEngine): void {
  const { tail, tailNames, fr, time, lod } = engine
  const raised = deerOf(engine).flag.x
  if (raised < 0.001) return
  const up = tmpVec(0, 1, 0).applyQuaternion(fr.qPel)
  const back = tmpVec(0, 0, -1).applyQuaternion(fr.qPel)
  const left = tmpVec(1, 0, 0).applyQuaternion(fr.qPel)
  const joint = tmpVec().copy(tail.p[0])
  const side = tmpVec().copy(left)
  const way = tmpVec()
  const wag = lod < 2 ? 0.35 * Math.sin(TAU * 1.3 * time) : 0
  for (let i = 0; i < tail.n; i++) {
    const toTip = i / Math.max(1, tail.n - 1)
    const hangs = tail.dir[i]
    const rises = Math.atan2(hangs.dot(up), hangs.dot(back))
    const elevation = lerp(rises, lerp(RAISED.root, RAISED.tip, toTip ** 0.8), raised)
    const aside = hangs.dot(left) * (1 - raised) + wag * toTip * 0.5 * raised
    const level = Math.sqrt(Math.max(0, 1 - aside * aside))
    way.copy(back).multiplyScalar(Math.cos(elevation) * level)
    way
      .addScaledVector(up, Math.sin(elevation) * level)
      .addScaledVector(left, aside)
      .normalize()
    engine.setBoneF(tailNames[i], joint, way, side)
    joint.addScaledVector(way, tail.len[i])
    side.addScaledVector(way, -side.dot(way)).normalize()
  }
}
