/*
 * Finds the direction in which hair lies at a vertex. It starts from a blend of head and trunk
 * directions, then turns that down the legs and over the ears by their shares, ruffles it with
 * noise and lays it flat on the skin. All steps work with unit vectors, mostly joined by `toward`,
 * and `offset` shifts the noise for each individual.
 */
import { valueNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { axialMarks, boneDirection } from '../../kit/anatomy.ts'
import { tangent } from '../../kit/paint.ts'
import type { BearPlace } from './coat-places.ts'
import { earFinder, fromEarMiddle, type EarFrame } from './ear-frame.ts'
import { EYE_CENTRE } from './eyes.ts'
import type { BearParams } from './variation.ts'

/**
 * Adds directions and normalizes the sum, so a vector's length is its weight and a zero vector
 * changes nothing.
 */
const toward = (...ways: Vec3[]): Vec3 => vNormalize(ways.reduce(vAdd))

/** Where the hair lies on a vertex' skin. */
export function hairFinder(
  context: CoatContext<BearParams>,
  offset: number,
): (place: Omit<BearPlace, 'comb'>, vertex: number) => Vec3 {
  const { rig, params } = context
  const { occiput } = axialMarks(context)
  const onTrunk = trunkHair(context)
  const earAt = earFinder(rig)
  return (place, vertex) => {
    const { point, normal, onHead, zone, along, legBone, leg, paw, ear } = place
    // Grows with distance from the nose: all head up to 5 cm before the occiput, all trunk from 10
    // cm behind it. The jaw takes head hair only.
    const ofBody = zone === 'jaw' ? 0 : smoothstep(occiput - 0.05, occiput + 0.1, along)
    let way = toward(
      vScale(headHair(onHead, params.headW), 1 - ofBody),
      vScale(onTrunk(place, vertex), ofBody),
    )
    if (legBone && leg > 0) {
      // Paws get a forward pull, the rest of the leg a slight backward one.
      const downLeg = toward(boneDirection(legBone), paw ? [0, -0.3, 0.6] : [0, -0.3, -0.25])
      way = vNormalize(vLerp(way, downLeg, leg))
    }
    if ((zone === 'ear' || zone === 'head') && ear > 0.02) {
      way = vNormalize(vLerp(way, earHair(earAt(point), point, normal), smoothstep(0.15, 0.7, ear)))
    }
    // Comes last, since the blends and the noise may point out of the skin or into it.
    return tangent(ruffled(way, place, offset), normal)
  }
}

/** Toward the tail and down the sides; steeply down on neck and chest. */
function trunkHair(context: CoatContext): (place: Omit<BearPlace, 'comb'>, vertex: number) => Vec3 {
  const { rig, weights } = context
  const { neckBase } = axialMarks(context)
  const points = rig.AXIAL!.points
  const ways = points.slice(1).map((point, i) => vNormalize(vSub(point, points[i])))
  // The clamp lets the first and last segments stand in for the neighbours they lack.
  const wayOf = (segment: number) => ways[clamp(segment, 0, ways.length - 1)]
  return ({ normal: [nx, ny, nz], along }, vertex) => {
    const segment = weights.segT[2 * vertex]
    const t = weights.segT[2 * vertex + 1]
    // Near a joint the next segment's direction mixes in, up to an equal weight at the joint
    // itself. Both sides then give the same sum, so the hair does not kink there.
    const spine = toward(
      wayOf(segment),
      vScale(wayOf(segment - 1), smoothstep(0.35, 0, t)),
      vScale(wayOf(segment + 1), smoothstep(0.65, 1, t)),
    )
    const neck = smoothstep(neckBase + 0.12, neckBase - 0.06, along)
    // How strongly hair hangs: 0 on a level back, 0.6 on an upright flank, 1.5 where the skin
    // faces straight forward or back. On the neck a fixed 0.7 replaces it.
    const side =
      0.6 * Math.abs(nx) + 0.25 * smoothstep(0.1, -0.6, ny) + 1.5 * smoothstep(0.3, 0.8, Math.abs(nz))
    return toward(spine, [0, -lerp(side, 0.7, neck), -0.1 * neck])
  }
}

/** Away from the nose, down the cheeks, and outward around each eye. */
function headHair(onHead: Vec3, headW: number): Vec3 {
  const [x, , z] = onHead
  const side = x < 0 ? -1 : 1
  const back = toward(vNormalize(vSub(onHead, [0, -0.01, 0.22])), [0, -0.15, -0.4])
  const cheek = smoothstep(0.035, -0.03, z) * smoothstep(0.035, 0.09, Math.abs(x))
  const way = toward(back, vScale([0.5 * side, -0.7, -0.6], cheek))
  const fromEye = vSub(onHead, [side * EYE_CENTRE[0], EYE_CENTRE[1], EYE_CENTRE[2]])
  const away = vLength(fromEye)
  const whorl = 0.6 * smoothstep(0.024, 0.013, away)
  // Next to the eye's centre the direction away from it is undefined, so the plain head hair
  // stays.
  if (whorl <= 0 || away <= 1e-4) return way
  // Sideways numbers on the head are for width 1; headW restores the true proportions before
  // normalizing.
  return vNormalize(vLerp(way, vNormalize([fromEye[0] * headW, fromEye[1], fromEye[2]]), whorl))
}

/** Toward the rim; up inside the ear. */
function earHair(ear: EarFrame, point: Vec3, normal: Vec3): Vec3 {
  const { up, facing } = ear
  const off = fromEarMiddle(ear, point)
  // At the ear's very middle there is no outward direction, so hair points up.
  const outward = vLength(off) > 1e-5 ? vNormalize(off) : up
  const opens = vDot(normal, facing)
  const behind = toward(outward, vScale(up, 0.5 * smoothstep(-0.1, -0.5, opens)))
  return vNormalize(vLerp(behind, toward(up, vScale(outward, 0.25)), smoothstep(0.15, 0.55, opens)))
}

/** Long fur lies less orderly. */
function ruffled(way: Vec3, { point, onHead, zone }: Omit<BearPlace, 'comb'>, offset: number): Vec3 {
  const amount = () => {
    if (zone === 'jaw' || zone === 'ear') return 0
    // Body hair is ruffled by height above the ground: not at all below 8 cm, fully from 18 cm,
    // which keeps the feet smooth.
    if (zone !== 'head') return smoothstep(0.08, 0.18, point[1])
    return smoothstep(0.035, -0.03, onHead[2]) * smoothstep(0.03, 0.09, Math.abs(onHead[0]))
  }
  const disorder = 2 * 0.8 * amount()
  if (disorder <= 0) return way
  const [x, y, z] = vScale(point, 32)
  // Shifted sample points give each axis its own noise from the one function.
  const off: Vec3 = [
    valueNoise3(x + offset, y, z) - 0.5,
    valueNoise3(x + offset + 41.7, y, z) - 0.5,
    valueNoise3(x + offset, y + 23.1, z) - 0.5,
  ]
  return toward(way, vScale(off, disorder))
}
