import { MATERIAL, smoothVertexValues } from '../core/coat-kit.ts'
import { fbmNoise3, valueNoise3 } from '../core/noise.ts'
import type { Bone } from '../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../core/scalar.ts'
import type { CoatContext, CoatResult, SpeciesParams } from '../core/species.ts'
import { vAdd, vectorAt, vLength, vLerp, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../core/vec.ts'
import { axialMarks, boneDirection, isFrontLeg, legBoneFinder, zoneFinder, type Zone } from './anatomy.ts'
import { legUndersideFinder } from './leg-underside.ts'
import { coatArrays, paintFur, tangent, writePaint, type CoatArrays, type Paint } from './paint.ts'
import type { Distance } from './seam.ts'

// How the coats of dogs, foxes, wolves and lions are told and written. Metres; shares from 0 to 1.

/** Where on the animal a vertex lies. */
export interface CarnivorePlace {
  point: Vec3
  normal: Vec3
  /** The point in the head's own numbers. */
  onHead: Vec3
  zone: Zone | 'tongue'
  /** The mesh region that it comes from. */
  region: string
  /** How far along the tail. */
  tail: number
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** Whether that is a front leg's, and a paw's. */
  front: boolean
  foot: boolean
  /** How much of it is leg. */
  leg: number
  /** How much it is a leg's underside, where that joins the body. */
  underside: number
  /** How far it shows the light colour from below. */
  belly: number
  /** Where the fur lies. */
  comb: Vec3
  noise: CoatNoise
}

/** Around 0, from −0.5 to 0.5. */
interface CoatNoise {
  coarse: number
  fine: number
  broad: number
}

interface CoatForm {
  /** To the head's own numbers. */
  toHead: (point: Vec3) => Vec3
  /** From the neck's seam. */
  towardHead: Distance
  /** How far behind its base the tail begins, behind the occiput the head ends, and beyond the seam it is sure. */
  borders: { tail: number; head: number; seam: number }
  /** Heights below which the backs of front legs count as undersides. */
  undersides: readonly [high: number, low: number]
  belly: (place: CarnivorePlace) => number
  /** Where a vertex' part of the body leads, from nose to tail. */
  axisOf: (vertex: number) => Vec3
  hair: FurDirection
  /** Features per metre. */
  noise: CoatNoise
}

interface FurDirection {
  /** On the head, from which the face's fur lies away. */
  nose: Vec3
  /** Behind and beside these the cheeks' fur turns to `toward`. */
  cheeks: { behind: number; beside: number; toward: Vec3 }
  /** How much the neck's fur falls. */
  neck: number
}

export function carnivorePlaceFinder<Params extends SpeciesParams & { coatSeed: number }>(
  context: CoatContext<Params>,
  { toHead, towardHead, borders, undersides, belly, axisOf, hair, noise }: CoatForm,
): (vertex: number) => CarnivorePlace {
  const { pos, nrm, rig, params, regionOf, regionNames, weights } = context
  const { tailBase, tailLength } = axialMarks(context)
  const zoneOf = zoneFinder(context, {
    tail: borders.tail,
    head: borders.head,
    isHead: (vertex) => towardHead(...vectorAt(pos, vertex)) > borders.seam,
  })
  const legBoneOf = legBoneFinder(context)
  const undersideOf = legUndersideFinder(context, undersides)
  const seed = params.coatSeed % 997

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const region = regionNames[regionOf[vertex]]
    const zone = region === 'tongue' ? 'tongue' : zoneOf(vertex)
    const legBone = zone === 'trunk' || zone === 'neck' ? legBoneOf(vertex) : null
    const place: CarnivorePlace = {
      point,
      normal,
      onHead: toHead(point),
      zone,
      region,
      tail: zone === 'tail' ? clamp((weights.axialS[vertex] - tailBase) / tailLength, 0, 1) : 0,
      bone: rig.BONES[weights.dominant[vertex]],
      legBone,
      front: legBone !== null && isFrontLeg(legBone),
      foot: legBone?.region === 'foot',
      leg: legBone ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      underside: legBone ? undersideOf(vertex) : 0,
      belly: 0,
      comb: normal,
      noise: noiseAt(point, seed, noise),
    }
    place.belly = clamp(belly(place), 0, 1)
    place.comb = tangent(furDirection(place, axisOf(vertex), hair), normal)
    return place
  }
}

const noiseAt = ([x, y, z]: Vec3, seed: number, { coarse, fine, broad }: CoatNoise): CoatNoise => ({
  coarse: fbmNoise3(coarse * x + seed, coarse * y, coarse * z, 3) - 0.5,
  fine: valueNoise3(fine * x + seed, fine * y, fine * z) - 0.5,
  broad: fbmNoise3(broad * x + 5 + seed, broad * y, broad * z, 2) - 0.5,
})

const toward = (from: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(from, added))

/** Before it is laid onto the skin. */
function furDirection(
  { normal, onHead, zone, bone, legBone, leg, foot }: CarnivorePlace,
  axis: Vec3,
  { nose, cheeks, neck }: FurDirection,
): Vec3 {
  if (zone === 'ear' || zone === 'tongue') return boneDirection(bone)
  if (zone === 'head' || zone === 'jaw') {
    const [x, , z] = onHead
    const back = toward(vNormalize(vSub(onHead, nose)), [0, -0.2, -0.5])
    if (z >= cheeks.behind || Math.abs(x) <= cheeks.beside) return back
    const [out, down, behind] = cheeks.toward
    return toward(back, [Math.sign(x) * out, down, behind])
  }
  if (zone === 'tail') return axis
  const ofBody = toward(axis, [0, zone === 'neck' ? -neck : -0.45 * Math.abs(normal[0]), 0])
  if (!legBone || !leg) return ofBody
  const ofLeg = toward(boneDirection(legBone), foot ? [0, 0, 0.4] : [0, -0.2, -0.3])
  return vNormalize(vLerp(ofBody, ofLeg, leg))
}

/** Where a deep chest, a throat and legs turn light: pairs between which they do. */
interface LightUnderparts {
  /** The chest begins at `ahead`. */
  chest: { ahead: number; heights: Range; widths: Range }
  flanks: Range
  throat: Range
  legs: Range
}
type Range = readonly [from: number, to: number]

/** The belly's colour on dogs and wolves, without what is special to legs' undersides. */
export function lightUnderparts(
  { point: [x, y, z], normal: [nx, ny, nz], onHead, zone, leg }: CarnivorePlace,
  { chest, flanks, throat, legs }: LightUnderparts,
): number {
  const body = () => {
    switch (zone) {
      case 'trunk': {
        const breast =
          z > chest.ahead
            ? smoothstep(...chest.heights, y) *
              smoothstep(...chest.widths, Math.abs(x)) *
              smoothstep(-0.3, 0.4, nz)
            : 0
        return Math.max(smoothstep(-0.05, -0.65, ny), breast) * (0.45 + 0.55 * smoothstep(...flanks, y))
      }
      case 'neck':
        return smoothstep(0.1, -0.5, ny) * smoothstep(-0.4, 0.3, nz) + 0.6 * smoothstep(...throat, y)
      case 'head':
      case 'jaw':
        return smoothstep(-0.03, -0.06, onHead[1]) * smoothstep(-0.2, -0.7, ny) + (zone === 'jaw' ? 0.7 : 0)
      default:
        return 0
    }
  }
  const insideOfLeg = smoothstep(0.1, -0.6, x >= 0 ? nx : -nx)
  const ofLeg = 0.8 * insideOfLeg * smoothstep(...legs, y) + 0.5 * smoothstep(-0.3, -0.85, ny)
  return lerp(body(), ofLeg, leg)
}

/** Where the tail's upper side faces, by the bones that move a vertex. */
export function tailUpFinder({ rig, weights }: CoatContext): (vertex: number) => Vec3 {
  const ways = rig.BONES.map((bone) => (bone.region === 'tail' ? boneDirection(bone) : null))
  return (vertex) => {
    let along: Vec3 = [0, 0, 0]
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      const way = ways[weights.skinIndex[slot]]
      if (way) along = vAdd(along, vScale(way, weights.skinWeight[slot]))
    }
    const [, y, z] = vLength(along) < 1e-6 ? boneDirection(rig.BONES[weights.dominant[vertex]]) : along
    return vNormalize([0, -z, y])
  }
}

export interface CarnivorePaint extends Paint {
  /** How far its hairs are banded, and how much wool is between them. */
  banded: number
  wool: number
  /** Of fur and of bare skin. */
  gloss: number
}

export const carnivoreFur = (
  colour: Rgb,
  fur: number,
  more: Partial<CarnivorePaint> = {},
): CarnivorePaint => ({
  ...paintFur(colour, fur),
  banded: 0,
  wool: 0.4,
  gloss: 0,
  ...more,
})

export const carnivoreBare = (paint: CarnivorePaint, material: number, colour = paint.colour): void => {
  paint.material = material
  paint.colour = colour
  paint.fur = 0
}

/** A young one's fluff, which hides the bands of its hairs. */
export function fluffUp(
  paint: CarnivorePaint,
  { zone }: CarnivorePlace,
  juv: number,
  { face, body, plain }: { face: number; body: number; plain: number },
): void {
  if (!juv || paint.material !== MATERIAL.FUR) return
  const least = zone === 'head' || zone === 'jaw' ? face : body
  paint.fur = lerp(paint.fur, Math.max(0.8 * paint.fur, least), juv)
  paint.banded *= 1 - plain * juv
}

/** How much each channel takes of the coat's noise; the broad one makes red warmer and blue cooler. */
interface Mottling {
  coarse: Rgb
  broad: readonly [red: number, blue: number]
  fine: number
}

export function mottle([r, g, b]: Rgb, { coarse, fine, broad }: CoatNoise, by: Mottling): Rgb {
  const grain = by.fine * fine
  return [
    r * (1 + by.coarse[0] * coarse + by.broad[0] * broad + grain),
    g * (1 + by.coarse[1] * coarse + grain),
    b * (1 + by.coarse[2] * coarse - by.broad[1] * broad + grain),
  ]
}

type CarnivoreCoat = CoatArrays & Required<Pick<CoatResult, 'surf'>>

/** Writes each vertex' paint. */
export function paintCarnivore(
  { nV }: CoatContext,
  places: readonly CarnivorePlace[],
  paintOf: (place: CarnivorePlace, vertex: number) => CarnivorePaint,
): CarnivoreCoat {
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const paint = paintOf(place, vertex)
    writePaint(arrays, vertex, paint)
    arrays.comb.set(place.comb, 3 * vertex)
    surf[4 * vertex] = glossOf(paint)
    if (paint.material !== MATERIAL.FUR) return
    surf[4 * vertex + 2] = clamp(paint.banded * (0.85 + 0.3 * place.noise.fine), 0, 1)
    surf[4 * vertex + 3] = paint.wool
  })
  return { ...arrays, surf }
}

/** Evens out the lengths of the fur. */
export function evenOutFur({ weights }: CoatContext, arrays: CoatArrays): void {
  smoothVertexValues(arrays.furLen, weights.neighbors, 3, (vertex) => !isFur(arrays, vertex))
}

/** Both at once. */
export function carnivoreCoat(...painting: Parameters<typeof paintCarnivore>): CarnivoreCoat {
  const arrays = paintCarnivore(...painting)
  evenOutFur(painting[0], arrays)
  return arrays
}

export const isFur = ({ tint }: Pick<CoatArrays, 'tint'>, vertex: number): boolean =>
  tint[4 * vertex + 3] === MATERIAL.FUR

const GLOSSY: readonly number[] = [MATERIAL.FUR, MATERIAL.NOSE, MATERIAL.SKIN]

function glossOf({ material, gloss }: CarnivorePaint): number {
  if (material === MATERIAL.KERATIN) return 0.7
  return GLOSSY.includes(material) ? gloss : 0
}
