/*
 * Decides where wool grows, how it lies and how it is coloured. woolOf must run first, because its
 * weight and loft by vertex steer the rest: the comb picks its direction by the weight, the
 * painter blends wool over hair by it, and the crevices skip places with little of it. With fleece
 * shapes in the model, wool follows them and their locks; without them, short wool is worked out
 * from height and leg alone. Crevices come last, as they read materials already written to the
 * coat's arrays.
 */
import { CellGrid } from '../../core/cell-grid.ts'
import { MATERIAL, mixColor, smoothVertexValues } from '../../core/coat-kit.ts'
import { evalList, type Primitive } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vScale, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { isFrontLeg } from '../../kit/anatomy.ts'
import { tangent, type CoatArrays } from '../../kit/paint.ts'
import { jitter, noiseAt, roughNoiseAt, type SheepPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { faceZone } from './face-zone.ts'
import { lockAxisFinder, lockSize } from './locks.ts'
import type { Palette } from './palette.ts'
import type { SheepParams } from './variation.ts'

const isLock = ({ tag }: Primitive) => tag === 'lock' || tag === 'lockleg'
/**
 * Holds for locks too; code that wants only the mass of the fleece has to leave them out with
 * isLock.
 */
const isWool = (tag: string) => tag === 'fleece' || tag === 'fold' || /^wool|^lock/.test(tag)
const centreOf = ({ P }: Primitive): Vec3 => [P[0], P[1], P[2]]

/** By vertex. */
export interface Wool {
  /** How much of it is wool, 0 to 1. */
  weight: Float32Array
  /** 0 deep between the locks, 1 at their open tips. */
  loft: Float32Array
  /** The sheep has a sculpted fleece: not shorn, and no lamb. */
  sculpted: boolean
}

export function woolOf(
  context: CoatContext<SheepParams>,
  places: readonly Place[],
  { darkFace }: Palette,
): Wool {
  const { model, lists, nV, weights } = context
  const volume = model.prims.filter((prim) => !prim.carve && isWool(prim.tag) && !isLock(prim))
  const sculpted = volume.length > 0
  const growsOn = sculpted ? onFleece(context, volume) : onShortWool
  const weight = new Float32Array(nV)
  const loft = new Float32Array(nV)
  for (const place of places) {
    const { vertex, point, zone } = place
    // Ears, jaw and horns keep the arrays' zeros.
    if (zone === 'ear' || zone === 'jaw' || zone === 'horn') continue
    const grown = growsOn(place)
    weight[vertex] = grown.weight
    loft[vertex] = grown.loft
    if (darkFace || (zone !== 'neck' && zone !== 'head')) continue
    const behindFace = pollAndThroat(place)
    // The edge around the face can only add wool, never take away what already grew.
    if (behindFace <= weight[vertex]) continue
    // Where no wool had grown the loft is still 0, which would paint the new wool as a deep
    // crevice.
    if (weight[vertex] <= 0) loft[vertex] = roughNoiseAt(point, 40)
    weight[vertex] = behindFace
  }
  smoothVertexValues(weight, weights.neighbors, 1)
  // Many vertices can share one list of shapes, so each list is searched once and looked up by
  // identity.
  const nearTopknot = new Map(
    Array.from(new Set(lists), (list) => [list, list.some(({ tag }) => tag === 'woolpoll')]),
  )
  const staysSharp = (vertex: number) => places[vertex].zone !== 'head' || !nearTopknot.get(lists[vertex])
  // Eight more passes soften the topknot's edge on the head. They come after the single pass over
  // everything and leave the other vertices as they are.
  smoothVertexValues(weight, weights.neighbors, 8, staysSharp)
  return { weight, loft, sculpted }
}

type Grows = (place: Place) => { weight: number; loft: number }
const BARE = { weight: 0, loft: 0 }

function onFleece({ model, params }: CoatContext<SheepParams>, volume: readonly Primitive[]): Grows {
  const size = lockSize(params)
  // Serves as both the grid's cell size and the cap on the distance to a lock, so a place with no
  // lock near simply counts as this far away.
  const open = 2.4 * size
  const locks = new CellGrid<Vec3>(open)
  for (const lock of model.prims.filter(isLock)) locks.add(centreOf(lock), ...centreOf(lock))
  return ({ point, zone, tag, leg }) => {
    const depth = evalList(volume, ...point)
    const covered = (zone === 'trunk' || zone === 'neck') && depth < 0.012 && leg < 0.5
    if (!covered && !isWool(tag)) return BARE
    const toLock = Math.min(open, ...locks.near(...point).map((centre) => vLength(vSub(point, centre))))
    // Wool far from any lock is lifted, or it would be shaded like a gap between locks. With depth
    // 0, a place close to a lock gets a loft of about 0.11, and one with no lock near gets 1.
    const lifted = depth + 0.36 * size * smoothstep(1.4 * size, open, toLock)
    return { weight: 1, loft: smoothstep(-0.08 * size, 0.3 * size, lifted) }
  }
}

/** Short wool leaves the lower legs free. */
const onShortWool: Grows = ({ point, zone, legBone, leg }) => {
  if (zone === 'head') return BARE
  // Heights in metres. On a front leg, where leg is 1, the wool is full from 0.33 up, half at 0.3
  // and gone at 0.27.
  const edge = legBone && isFrontLeg(legBone) ? 0.3 : 0.26
  return {
    weight: 1 - leg * smoothstep(edge + 0.03, edge - 0.03, point[1]),
    loft: roughNoiseAt(point, 40),
  }
}

/** Behind the poll and below a line that falls toward the throat. */
function pollAndThroat({ point, onHead: [, y, z] }: Place): number {
  const ragged = 0.006 * (noiseAt(point, 120) - 0.5)
  const throat = -0.14 + 0.387 * (z + 0.03)
  // Either edge is enough to give wool. The noise shifts both by up to 3 mm, so neither looks cut
  // straight.
  return Math.max(smoothstep(-0.061, -0.071, z + ragged), smoothstep(-0.006, -0.016, y - throat + ragged))
}

/** Where hair and wool lie: three numbers for a vertex. */
export function combed(
  { rig, nV, weights }: CoatContext<SheepParams>,
  places: readonly Place[],
  { weight }: Wool,
): Float32Array {
  const lockAxis = lockAxisFinder(rig.J)
  const isHair = (vertex: number) => weight[vertex] <= 0.5
  const axes = [0, 1, 2].map(() => new Float32Array(nV))
  for (const { vertex, point, normal, zone, hair, leg } of places) {
    let direction = hair
    if (!isHair(vertex)) direction = lockAxis(normal, point)
    else if (zone === 'head' || zone === 'jaw') direction = vAdd(hair, vScale(shortJitter(point), 0.9))
    else if (leg > 0.3) direction = vAdd(hair, vScale(shortJitter(point), 0.8))
    // Directions are laid onto the skin before smoothing, and stored axis by axis because the
    // smoothing takes one number for a vertex.
    tangent(direction, normal).forEach((value, axis) => (axes[axis][vertex] = value))
  }
  // Only the wool's directions are smoothed; hair keeps its own.
  for (const values of axes) smoothVertexValues(values, weights.neighbors, 3, isHair)
  const comb = new Float32Array(3 * nV)
  for (const { vertex, point, normal } of places) {
    const smooth: Vec3 = [axes[0][vertex], axes[1][vertex], axes[2][vertex]]
    // Wool gets its jitter after the smoothing, which would otherwise even it out, and is then
    // laid onto the skin again, since both steps can tilt it off the surface.
    comb.set(
      isHair(vertex)
        ? smooth
        : tangent(vAdd(smooth, vScale(jitter(point, 140, [17, 3, 0], [5, 31, 9]), 0.3)), normal),
      3 * vertex,
    )
  }
  return comb
}

const shortJitter = (point: Vec3) => jitter(point, 220, [7, 3, 0], [3, 11, 5])

/** Lays wool over what is painted. */
export function woolPainter({ staple, variant }: SheepParams, colours: Palette, { weight, loft }: Wool) {
  const { tip, clean, crevice, dust, stain, darkFace } = colours
  const sunken = mixColor(crevice, clean, 0.62)
  const gloss = variant === 'merino' ? 0.22 : 0.15
  return (paint: SheepPaint, { vertex, point, normal, leg }: Place, broad: number): void => {
    const share = weight[vertex]
    const high = loft[vertex]
    const [, y, z] = point
    let colour = mixColor(sunken, clean, smoothstep(0, 0.45, high))
    colour = mixColor(colour, tip, smoothstep(0.3, 1, high) * (darkFace ? 0.35 : 0.55))
    colour = mixColor(colour, dust, 0.22 * smoothstep(0.6, 0.95, normal[1]) * smoothstep(0.2, 0.8, high))
    const belly = smoothstep(0.34, 0.2, y) * (1 - 0.5 * leg)
    const breech = smoothstep(-0.35, -0.5, z) * smoothstep(0.55, 0.35, y)
    // The stronger of belly and breech counts, not their sum, so the stain never exceeds 0.3.
    colour = mixColor(colour, stain, 0.3 * Math.max(belly, breech))
    const fine = noiseAt(point, 45) - 0.5
    const [r, g, b] = colour
    // Red swings more than blue with the broad noise, so lighter patches are also slightly warmer.
    colour = [
      r * (1 + 0.035 * broad + 0.05 * fine),
      g * (1 + 0.03 * broad + 0.05 * fine),
      b * (1 + 0.025 * broad + 0.045 * fine),
    ]
    const nearFace = 1 - 0.3 * smoothstep(-0.09, -0.01, faceZone(...point))
    paint.colour = mixColor(paint.colour, colour, share)
    // A full tip far from the face gets 1.1 of the staple, a deep place 0.75. Close to the face a
    // tip drops to 1.1 * 0.7 = 0.77.
    paint.fur = lerp(paint.fur, staple * lerp(0.75, 1.1, high) * nearFace, share)
    paint.gloss = lerp(paint.gloss, gloss, share)
    paint.undercoat = 0.08 * share
  }
}

/** Draws dark lines, in patches, where two locks meet. */
export function drawCrevices(
  { lists, params }: CoatContext<SheepParams>,
  places: readonly Place[],
  { crevice, clean }: Palette,
  { weight }: Wool,
  { tint, pattern, patternColor }: CoatArrays,
): void {
  const dark = clean[0] + clean[1] + clean[2] < 0.6
  const colour: Rgb = mixColor(crevice, clean, dark ? 0.4 : 0.15)
  const strength = params.variant === 'merino' ? 0.4 : dark ? 0.35 : 0.5
  const locksOf = new Map(Array.from(new Set(lists), (list) => [list, list.filter(isLock)]))
  for (const { vertex, point } of places) {
    const locks = locksOf.get(lists[vertex])!
    // The fourth number of a tint is its material, so the paint must have been written before this
    // runs. A line also needs two locks to lie between.
    if (weight[vertex] < 0.5 || tint[4 * vertex + 3] !== MATERIAL.FUR || locks.length < 2) continue
    let nearest = Infinity
    let second = Infinity
    for (const lock of locks) {
      const distance = acrossLock(lock, point)
      if (distance < nearest) {
        second = nearest
        nearest = distance
      } else if (distance < second) second = distance
    }
    const width = 0.0011 + 0.0012 * noiseAt(point, 90, [0, 5, 0])
    // Where two locks are equally far the difference is 0, the middle of the line. With locks at
    // 10 and 12 mm and a width of 1.7 mm this is 1 - 1.7 = -0.7 mm, still inside the line.
    pattern[vertex] = clamp(0.5 * (second - nearest) - width, -0.02, 0.02)
    const patchy = smoothstep(0.3, 0.6, noiseAt(point, 30, [3, 0, 7]))
    patternColor.set([...colour, weight[vertex] * patchy * strength], 4 * vertex)
  }
}

/** From a lock's middle; along the lock it counts less. */
function acrossLock({ P }: Primitive, [x, y, z]: Vec3): number {
  const off: Vec3 = [x - P[0], y - P[1], z - P[2]]
  const along = off[0] * P[9] + off[1] * P[10] + off[2] * P[11]
  // Along its axis a distance counts about two thirds: 10 mm becomes 10 * sqrt(0.45), or 6.7 mm.
  // Cells around the locks are thus drawn out lengthwise.
  return Math.sqrt(Math.max(0, vDot(off, off) - 0.55 * along * along))
}
