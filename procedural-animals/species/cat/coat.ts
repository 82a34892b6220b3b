/*
 * Paints the cat one vertex at a time. The finders and painters are set up once for the whole
 * model; then each vertex is located, given its white share and hair, and passed through the face,
 * lip and pad layers, so a later layer works on the paint left by the earlier ones. The results go
 * into flat arrays indexed by vertex. When the loop is done, fur smoothing and then seam weights
 * run over the whole mesh.
 */
import { blendSeamWeights } from '../../core/build/seams.ts'
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { axialMarks } from '../../kit/anatomy.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { bareLips, faceLayer, lipFinder, padLayer } from './coat-face.ts'
import { hairPainter } from './coat-hair.ts'
import { coatNoise } from './coat-noise.ts'
import { CRISP } from './coat-paint.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { evenOutFur } from './coat-smoothing.ts'
import { whiteFinder } from './coat-white.ts'
import { palette } from './palette.ts'
import { SEAM_BAND, towardHead } from './regions.ts'
import type { CatParams } from './variation.ts'

/** The longest distance that patterns and marks tell. */
const FAR = 0.05

export function coat(context: CoatContext<CatParams>): CoatResult {
  const { nV, model, params, Q } = context
  const { variant } = params
  const colours = palette(params)
  const noise = coatNoise(params.coatSeed)
  const placeOf = placeFinder(context)
  // Only these two variants pay for the white finder; the others get a constant 0.
  const hasWhite = variant === 'tuxedo' || variant === 'calico'
  const whiteAt = hasWhite ? whiteFinder(context, noise) : () => 0
  const paintHair = hairPainter(context, colours, noise)
  const onFace = faceLayer(model, colours, params)
  const lipsAt = lipFinder(model)
  const onPads = padLayer(model, colours)
  const finsHidden = finMask(context)

  const arrays = coatArrays(nV, colours.stripe)
  const surf = new Float32Array(4 * nV)
  // The defaults mean no restriction: slope 1 off the face, and an infinite length limit wherever
  // the fur isn't trimmed.
  const furSlope = new Float32Array(nV).fill(1)
  const longest = new Float32Array(nV).fill(Infinity)
  const ofHead = new Uint8Array(nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const place = placeOf(vertex)
    const { zone, point, normal } = place
    const hasFace = zone === 'head' || zone === 'jaw'
    const white = whiteAt(place)
    const paint = paintHair(place, white)
    if (hasFace) onFace(paint, place)
    const lipDepth = hasFace ? lipsAt(paint, place) : -1
    onPads(paint, place)
    // Tested after the face, lips and pads have had their turn, so a vertex that is no longer fur
    // gets neither mottling nor growth.
    if (paint.material === MATERIAL.FUR) {
      paint.colour = mottled(paint.colour, point, white < 0.5 ? colours.rust : null, normal)
      // Fluff is added only where there is already some fur, so a spot of length 0 stays bare.
      if (paint.fur > 0) paint.fur = paint.fur * paint.growth + paint.fluff
    }
    bareLips(paint, lipDepth, params, Q.res)

    const furry = paint.material < 0.5
    // The clamp comes after the CRISP factor, so every mark distance beyond 5 cm either way is
    // stored as the same value.
    writePaint(arrays, vertex, { ...paint, mark: clamp(CRISP * paint.mark, -FAR, FAR) })
    arrays.pattern[vertex] = clamp(paint.pattern, -FAR, FAR)
    arrays.patternColor.set([...paint.patternColour, paint.patternStrength], 4 * vertex)
    arrays.comb.set(place.comb, 3 * vertex)
    surf[4 * vertex] = paint.gloss
    // Slots 1 to 3 of the vertex, after the gloss in slot 0. Without fur they keep the zeros of
    // the new array.
    if (furry) surf.set([finsHidden(place), paint.ticking, paint.undercoat], 4 * vertex + 1)
    if (paint.trimmed) longest[vertex] = paint.fur
    if (place.head > 0.002) {
      ofHead[vertex] = 1
      if (hasFace) furSlope[vertex] = faceFurSlope(place)
    }
  }
  // The spread copies references, not data: whatever is written into these arrays is also in the
  // result returned below.
  evenOutFur(context, { ...arrays, furSlope, longest, ofHead })
  blendSeamWeights(context, towardHead, SEAM_BAND)
  return { ...arrays, surf, furSlope, stats: { variant } }
}

/** No two hairs alike; the sun turns dark backs rusty. */
function mottled([r, g, b]: Rgb, point: Vec3, rust: Rgb | null, normal: Vec3): Rgb {
  const [x, y, z] = vScale(point, 12)
  const fine = fbmNoise3(...vScale(point, 30), 3) - 0.5
  const broad = fbmNoise3(x + 5, y, z, 2) - 0.5
  const colour: Rgb = [
    r * (1 + 0.14 * fine + 0.08 * broad),
    g * (1 + 0.12 * fine),
    b * (1 + 0.1 * fine - 0.06 * broad),
  ]
  if (!rust) return colour
  // Level noise on an upward normal gives a rust share of 0.25; the noise can move it between 0
  // and 0.5. Normals with a height of 0.2 or less get none, which keeps flanks and belly clear of
  // it.
  return mixColor(colour, rust, clamp(0.25 + 0.5 * broad, 0, 0.5) * smoothstep(0.2, 0.9, normal[1]))
}

/** Hair cards would stand off head and neck: 1 hides them. */
function finMask(context: CoatContext): (place: Place) => number {
  const { neckBase, chestMid } = axialMarks(context)
  return ({ zone, along, leg }) => {
    // On the trunk the mask rises from just ahead of the chest's middle to 1 at the neck's base,
    // and fades out again where the leg takes over.
    if (zone === 'trunk') return smoothstep(chestMid + 0.01, neckBase, along) * (1 - leg)
    return zone === 'neck' || zone === 'head' || zone === 'jaw' ? 1 : 0
  }
}

/** How steeply the face's fur may grow longer: more on the cheeks. */
const faceFurSlope = ({ onHead: [x, y, z] }: Place): number =>
  lerp(
    0.4,
    0.65,
    smoothstep(0.02, 0.03, Math.abs(x)) * smoothstep(0.016, 0.004, y) * smoothstep(0.016, 0.004, z),
  )
