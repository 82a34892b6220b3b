/*
 * Splits the spider into meshes for the body, the jaws and the eight legs, each with its own box
 * and cell size, and says how they blend. Every leg is cut by a disc across its second segment;
 * body and leg both run a little past that disc, and fade weighs one against the other in the
 * overlap. The clip functions and fade must use the same cuts and band, or a gap or a doubled
 * surface would show.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { Joints, RigRecord } from '../../core/rig/rig.ts'
import { palpJoints, SPIDER_LEGS, spiderLegJoints } from '../../core/rig/spider-rig.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { boundsOf } from '../../kit/seam.ts'
import { detailScale, spiderDims, type SpiderDims } from './dims.ts'
import type { SpiderParams } from './variation.ts'

/** Where a leg's own mesh takes over from the body's: a disc across its second segment. */
interface LegCut {
  key: string
  centre: Vec3
  /** Toward the leg's tip. */
  outward: Vec3
  /** The body's shapes beyond the disc end here, … */
  end: Vec3
  /** … and within this distance of that way. */
  radius: number
}

/**
 * The radius is 1.3 times the femur's at its start, in metres: 1.04 mm for a wolf spider, 1.10 mm
 * on the fourth legs.
 */
const legCuts = (J: Joints, { legR, hindR }: SpiderDims): LegCut[] =>
  SPIDER_LEGS.map((key) => {
    const [, troch, femur] = spiderLegJoints(Number(key[1]), key[0] as 'L' | 'R').map((name) => J[name])
    return {
      key,
      centre: vLerp(troch, femur, 0.5),
      outward: vNormalize(vSub(femur, troch)),
      end: femur,
      radius: 0.0013 * legR[2][0] * (key[1] === '4' ? hindR : 1),
    }
  })

/**
 * Signed distance from the disc: zero on it, positive toward the leg's tip.
 */
const depth = ({ centre, outward }: LegCut, point: Vec3) => vDot(vSub(point, centre), outward)

function distanceToSegment(point: Vec3, from: Vec3, to: Vec3): number {
  const way = vSub(to, from)
  const off = vSub(point, from)
  const t = clamp(vDot(off, way) / vDot(way, way), 0, 1)
  return vLength(vSub(off, vScale(way, t)))
}

export function regions({ J }: RigRecord, params: SpiderParams, { res }: Quality): RegionPlan {
  const dims = spiderDims(params)
  const cuts = legCuts(J, dims)
  const scale = detailScale(dims) * (params.variant === 'tarantula' ? 1.12 : 1)
  // The factor res multiplies cell sizes, so a larger one means a coarser mesh.
  const bodyCell = 156e-6 * scale * res
  const legCell = 148e-6 * scale * res
  const jawCell = 115e-6 * scale * res
  // Half the width of the overlap. At 2.2 body cells to each side, the two meshes share 4.4 of the
  // coarsest cells.
  const band = 2.2 * bodyCell
  const margin = 0.0004 * scale

  const palps = (['L', 'R'] as const).map((S) => palpJoints(S).map((name) => J[name]))
  /** Whether a point belongs to the leg there, and not to a palp that touches it. */
  const isNear = ({ centre, end, radius }: LegCut, point: Vec3) => {
    const away = distanceToSegment(point, centre, end)
    if (away >= radius) return false
    // A point as close to a palp as to the leg goes to the palp, so the body's mesh keeps it.
    return !palps.some((palp) =>
      palp.some((joint, at) => at > 0 && distanceToSegment(point, palp[at - 1], joint) <= away),
    )
  }

  const body = (): MeshRegion => {
    // The pattern is anchored, so names that begin with palp stay in. Outer leg joints would
    // stretch the body's box over all the legs; the cuts' centres stand in for them.
    const trunk = Object.keys(J).filter((name) => !/^(femur|patella|tibia|meta|tarsus|claw)/.test(name))
    const points = [...trunk.map((name) => J[name]), ...cuts.map(({ centre }) => centre)]
    const [wide, high] = dims.abdomen.r
    const { bmin, bmax } = boundsOf(points, 0.001 * Math.max(wide, high) + margin)
    return {
      name: 'body',
      part: 'body',
      bmin: [bmin[0], Math.max(bmin[1], -0.0002 * scale), bmin[2]],
      bmax,
      h: bodyCell,
      F: 5,
      // True keeps a point. Being beyond a disc is not enough to drop it, since the disc's plane
      // also passes through other parts of the body.
      clip: (x, y, z) => !cuts.some((cut) => depth(cut, [x, y, z]) > band && isNear(cut, [x, y, z])),
    }
  }
  const jaw = (S: 'L' | 'R'): MeshRegion[] => {
    const [base, tip, fangTip] = [J[`cheBase${S}`], J[`cheTip${S}`], J[`fangTip${S}`]]
    const { r, fangR } = dims.chel
    const chelicera = boundsOf([base, tip], 0.0013 * r[0] + margin)
    // A fang falls through cells larger than itself.
    const fangCell = Math.min(0.8 * jawCell, 0.001 * fangR)
    const fang = boundsOf([tip, fangTip], 0.0015 * fangR + margin / 2)
    return [
      { name: `chel${S}`, part: `chel${S}`, ...chelicera, h: jawCell, F: 5, rigidBone: `chelicera${S}` },
      { name: `fang${S}`, part: `fang${S}`, ...fang, h: fangCell, F: 5, rigidBone: `fang${S}` },
    ]
  }
  const leg = (cut: LegCut): MeshRegion => {
    const joints = spiderLegJoints(Number(cut.key[1]), cut.key[0] as 'L' | 'R').slice(1)
    // The hind legs' factor is applied to every leg, which only makes the other boxes roomier.
    const thickest = 0.001 * Math.max(...dims.legR.map(([radius]) => radius)) * dims.hindR
    const name = `leg${cut.key}`
    return {
      name,
      part: name,
      ...boundsOf(
        joints.map((joint) => J[joint]),
        1.3 * thickest + margin,
      ),
      h: legCell,
      F: 5,
      clip: (x, y, z) => depth(cut, [x, y, z]) > -band,
    }
  }

  const own = new Map(cuts.map((cut) => [`leg${cut.key}`, cut]))
  return {
    jobs: [[body(), ...jaw('L'), ...jaw('R')], cuts.slice(0, 4).map(leg), cuts.slice(4).map(leg)],
    fade(x, y, z, region) {
      const point: Vec3 = [x, y, z]
      const cut = own.get(region)
      if (cut) return smoothstep(-band, band, depth(cut, point))
      if (region !== 'body') return 1
      // Mirrors the leg's weight, so the two add up to 1: halfway out to the band's edge the leg
      // has 0.84 and the body 0.16. The product lets each nearby cut take its share.
      return cuts.reduce(
        (shown, near) => (isNear(near, point) ? shown * smoothstep(band, -band, depth(near, point)) : shown),
        1,
      )
    },
  }
}
