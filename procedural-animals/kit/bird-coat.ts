import { MATERIAL } from '../core/coat-kit.ts'
import type { Bone, Joints } from '../core/rig/rig.ts'
import { dist, type SdfModel } from '../core/rig/sdf.ts'
import type { CoatContext, CoatResult, SpeciesParams } from '../core/species.ts'
import { vCross, vectorAt, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../core/vec.ts'
import { boneDirection } from './anatomy.ts'
import { wingNormal } from './bird-sculpt.ts'
import { coatArrays, tangent, writePaint, type Paint } from './paint.ts'

/** The parts of a bird that its bones tell apart. */
export type BirdPart = 'bill' | 'head' | 'foot' | 'thigh' | 'wing' | 'trunk'

/** A vertex of a bird's skin. */
export interface BirdSkin {
  point: Vec3
  normal: Vec3
  part: BirdPart
  /** The bone that moves it most. */
  bone: Bone
  /** From head to tail. */
  backward: Vec3
}

/** What covers a vertex of it. Lengths in metres. */
export interface Plumage extends Paint {
  gloss: number
  /** Of a feather or scale. */
  size: number
  /** How much a feather shimmers. */
  shimmer: number
  /** Where it points; the build lays it onto the skin. */
  lay: Vec3
  /** The markings of each single feather: their code, and their colour. */
  marking?: { code: number; colour: Rgb }
  /** A blotch over many feathers: metres to its edge, negative inside. */
  blotch?: { distance: number; colour: Rgb; opacity: number }
}

/** Skin, scales or horn without feathers. */
export const bare = (material: number, colour: Rgb, gloss: number): Omit<Plumage, 'lay'> => ({
  material,
  colour,
  gloss,
  fur: 0,
  size: 0,
  shimmer: 0,
  mark: 1,
})

/** Each flight feather is a little lighter or darker than the next one. */
export const featherShade = (amount: number, i: number, side: number, along: number): number =>
  1 + amount * Math.sin(12.9898 * i + 3.1 * side + 2.1 * along)

const PARTS: readonly (readonly [begins: RegExp, part: BirdPart])[] = [
  [/^jaw/, 'bill'],
  [/^head/, 'head'],
  [/^(tarsus|toe)/, 'foot'],
  [/^(tibia|femur)/, 'thigh'],
  [/^(humerus|ulna|hand)/, 'wing'],
  [/^/, 'trunk'],
]
/** They have meshes of their own. */
const HEAD_PARTS = ['bill', 'head'] as const
const partOf = (name: string) => PARTS.find(([begins]) => begins.test(name))![1]

/** Covers each vertex with what `paint` says of it. */
export function birdCoat<Params extends SpeciesParams>(
  { nV, pos, nrm, rig, regionOf, regionNames, weights }: CoatContext<Params>,
  paint: (skin: BirdSkin) => Plumage,
): CoatResult {
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  const ofRegion = regionNames.map(partOf)
  const ofBone = rig.BONES.map(({ name }) => partOf(name))
  const { points } = rig.AXIAL!
  const backward = points.slice(1).map((point, i) => vNormalize(vSub(point, points[i])))
  for (let vertex = 0; vertex < nV; vertex++) {
    const normal = vectorAt(nrm, vertex)
    const bone = weights.dominant[vertex]
    const parts = [ofRegion[regionOf[vertex]], ofBone[bone]]
    const plumage = paint({
      point: vectorAt(pos, vertex),
      normal,
      part: HEAD_PARTS.find((part) => parts.includes(part)) ?? ofBone[bone],
      bone: rig.BONES[bone],
      backward: backward[weights.segT[2 * vertex]],
    })
    const { gloss, size, shimmer, lay, marking, blotch, material } = plumage
    const feathered = material === MATERIAL.FEATHER
    writePaint(arrays, vertex, plumage)
    arrays.comb.set(tangent(lay, normal), 3 * vertex)
    surf.set([gloss, size, (feathered && marking?.code) || 0, feathered ? shimmer : 0], 4 * vertex)
    if (marking) arrays.patternColor.set(marking.colour, 4 * vertex)
    if (blotch) {
      arrays.pattern[vertex] = blotch.distance
      arrays.patternColor.set([...blotch.colour, blotch.opacity], 4 * vertex)
    }
  }
  return { ...arrays, surf }
}

/** Distance from a point to the nearest shape with one of some tags; Infinity without any. */
export function distanceToShapes({ prims }: SdfModel, ...tags: string[]): (point: Vec3) => number {
  const shapes = prims.filter(({ tag }) => tags.includes(tag))
  return ([x, y, z]) => shapes.reduce((nearest, shape) => Math.min(nearest, dist(shape, x, y, z)), Infinity)
}

/** Where the feathers over a wing's bone point. */
export function wingLay(J: Joints, bone: Bone): Vec3 {
  const side = bone.side ?? 'L'
  return vScale(vNormalize(vCross(wingNormal(J, side), boneDirection(bone))), side === 'L' ? 1 : -1)
}
