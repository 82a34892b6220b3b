import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import {
  layChainJoints,
  palpJoints,
  SPIDER_AXIAL_BONES,
  SPIDER_AXIAL_JOINTS,
  spiderBones,
  spiderLegJoints,
  spiderLimbs,
  solveChainAngle,
} from '../../core/rig/spider-rig.ts'
import { DEG } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { metres, spiderDims, type SpiderDims } from './dims.ts'
import type { SpiderParams } from './variation.ts'

interface Chain {
  names: readonly string[]
  /** Millimetres. */
  start: Vec3
  length: number
  seg: readonly number[]
  /** Degrees. */
  az: number
  el: readonly number[]
  /** The segment that bends until the chain ends at `tipY`. */
  solved: number
  tipY: number
}

function layChain(joints: Record<string, Vec3>, chain: Chain): void {
  const start = metres(chain.start)
  const lengths = chain.seg.map((share) => share * chain.length * 0.001)
  const bent = chain.el.map((angle) => angle * DEG)
  const elevations = solveChainAngle(start[1], lengths, bent, chain.solved, chain.tipY * 0.001)
  layChainJoints(joints, chain.names, start, chain.az * DEG, elevations, lengths, 1)
}

function spiderJoints({ axial, chel, coxa, leg, seg, el, tipY, palp }: SpiderDims): Record<string, Vec3> {
  const joints: Record<string, Vec3> = {
    ...Object.fromEntries(SPIDER_AXIAL_JOINTS.map((name) => [name, metres(axial[name])])),
    cheBaseL: metres(chel.base),
    cheTipL: metres(chel.tip),
    fangTipL: metres(chel.fang),
  }
  for (const [at, length] of leg.entries()) {
    const names = spiderLegJoints(at + 1, 'L')
    const start: Vec3 = [coxa.x[at], coxa.y, coxa.z[at]]
    layChain(joints, { names, start, length, seg, az: coxa.az[at], el, solved: 5, tipY })
  }
  layChain(joints, { ...palp, names: palpJoints('L'), start: palp.base, length: palp.len, solved: 4 })
  return joints
}

export function spiderRig(params: SpiderParams): RigRecord {
  const dims = spiderDims(params)
  const joints = spiderJoints(dims)
  return buildRig({
    joints,
    unit: dims.unit,
    headOrigin: joints.ceph,
    bones: spiderBones(),
    axial: {
      points: SPIDER_AXIAL_JOINTS,
      bones: SPIDER_AXIAL_BONES,
      // Head, stalk and abdomen hardly bend: the skin hands over at once.
      blend: { 1: [-0.1, 0.1], 2: [-0.012, 0.004], 3: [-0.004, 0.02] },
    },
    limbs: spiderLimbs({
      leg: { tCore: 0.5, aCore: 0.05, aBody: -0.05, midX: 0.06 },
      palp: { tCore: 0.45, aCore: 0.04, aBody: -0.05, midX: 0.04 },
    }),
  })
}
