/*
 * Lays a terrier's patches over its finished coat. Body patches are ellipsoids drawn from the coat
 * seed, the hood is cut from planes on the head, and ears are wholly covered. Each vertex stores
 * its signed distance to the nearest edge, negative inside, with the patch colour beside it. A
 * second pass then recolours the tint of patch fur next to bare skin. The arrays must already hold
 * the painted coat, because both passes ask isFur about the tint.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3, mulberry32 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vLength, vSub, type Vec3 } from '../../core/vec.ts'
import { isFur, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import type { Palette } from './palette.ts'
import type { DogParams } from './variation.ts'

interface Patch {
  centre: Vec3
  radii: Vec3
  black: boolean
}

/** A terrier's coloured patches: black ones with a tan rim, and a hood with a white stripe down its face. */
export function paintPatches(
  context: CoatContext<DogParams>,
  places: readonly CarnivorePlace[],
  { pattern, patternColor, tint }: CoatArrays,
  { patchTan, patchBlack }: Palette,
): void {
  const { params, weights } = context
  const patches = placePatches(context)
  const seed = params.coatSeed % 997
  const fray = ([x, y, z]: Vec3, scale: number) => fbmNoise3(scale * x + seed, scale * y, scale * z, 2) - 0.5

  // Measures in units of the radii, then scales by 0.8 of the smallest radius to get a rough
  // length. With radii 0.09, 0.1 and 0.07, a point 0.135 from the centre along x gives 0.5 * 0.07
  // * 0.8 = 0.028. An empty list gives 1, which means no patch.
  const toNearest = (point: Vec3, among: readonly Patch[], frayed: number): number => {
    const distances = among.map(({ centre, radii }) => {
      const [x, y, z] = vSub(point, centre)
      const away = vLength([x / radii[0], y / radii[1], z / radii[2]]) - 1
      return (away + frayed) * Math.min(...radii) * 0.8
    })
    return Math.min(1, ...distances)
  }
  const black = patches.filter((patch) => patch.black)

  places.forEach(({ zone, point, onHead }, vertex) => {
    let toEdge = 1
    let blackness = 0
    if (zone === 'ear') toEdge = -0.02
    else if (zone === 'head') toEdge = toHood(onHead, params, 0.005 * fray(point, 30))
    else if (zone !== 'jaw' && zone !== 'tongue') {
      const frayed = 0.5 * fray(point, 18)
      toEdge = toNearest(point, patches, frayed)
      // Black starts 0.002 inside the edge of a black patch and is full at 0.009, which leaves the
      // tan rim. Ears and hood keep a blackness of 0 and so are tan.
      blackness = smoothstep(-0.002, -0.009, toNearest(point, black, frayed))
    }
    // Jaw and tongue still have the initial 1 here, so their pattern is left untouched.
    if (toEdge >= 1) return
    pattern[vertex] = toEdge
    patternColor.set(mixColor(patchTan, patchBlack, blackness), 4 * vertex)
    patternColor[4 * vertex + 3] = isFur({ tint }, vertex) ? 1 : 0
  })
  // Bare skin shows no patch: beside it the white beneath would shine through, as a ragged ring around each eye.
  places.forEach((_, vertex) => {
    if (pattern[vertex] >= 0 || !isFur({ tint }, vertex)) return
    if (weights.neighbors[vertex].every((other) => isFur({ tint }, other))) return
    tint.set(patternColor.subarray(4 * vertex, 4 * vertex + 3), 4 * vertex)
  })
}

/** On back, root of the tail and chest. Everything is drawn in the order written. */
function placePatches({ rig, params }: CoatContext<DogParams>): Patch[] {
  const { thoraxRear, lumbarMid, tailBase, chestMid } = rig.J
  // The same seed gives the same patches only while the draws keep their number and order. Some
  // happen only on certain branches, so an added or moved random() changes everything after it.
  const random = mulberry32(9173 + params.coatSeed)
  const tricolour = params.colour === 'tricolour'
  const size = params.patches
  const side = () => (random() < 0.5 ? 1 : -1)
  const patches: Patch[] = []
  if (tricolour || random() < 0.35) {
    const z = lerp(thoraxRear[2], lumbarMid[2], random())
    patches.push({
      centre: [0.03 * side() * random(), thoraxRear[1] + 0.02, z],
      radii: [0.09 + 0.05 * random() * size, 0.1 + 0.05 * random(), 0.07 + 0.06 * random() * size],
      black: tricolour,
    })
  }
  if (random() < (tricolour ? 0.85 : 0.4)) {
    patches.push({
      centre: [0, tailBase[1] + 0.01, tailBase[2] + 0.015],
      radii: [0.07 + 0.02 * random(), 0.06, 0.06 + 0.03 * random()],
      black: tricolour,
    })
  }
  if (random() < 0.3 * size) {
    patches.push({
      centre: [0.06 * side(), chestMid[1] - 0.02, lerp(chestMid[2], thoraxRear[2], random())],
      radii: [0.05, 0.06 + 0.03 * random(), 0.06 + 0.03 * random()],
      black: tricolour && random() < 0.6,
    })
  }
  return patches
}

/** A white dog's hood is small, and mostly covers one side. */
function toHood([x, y, z]: Vec3, { colour, maskSide, blaze, blazeEnd }: DogParams, frayed: number): number {
  const white = colour === 'white'
  const favoured = maskSide * (x < 0 ? -1 : 1)
  const more = 1 + 0.35 * favoured
  const ahead = (white ? 0.03 : 0.068) * more
  const lowest = white ? 0 : -0.022 - 0.006 * more
  // The largest value wins, so a point is inside only if it is behind ahead, above lowest and in
  // front of z -0.09. With a maskSide of 1, a coloured hood reaches z 0.0918 on the favoured side
  // and 0.0442 on the other.
  const hood = Math.max(z - ahead, lowest - y, -0.09 - z) + frayed
  const halfWidth = (0.004 + 0.01 * blaze) * (0.5 + 0.8 * smoothstep(0, 0.07, z))
  const toBlaze = Math.max(Math.abs(x) - halfWidth, blazeEnd - z)
  // Negating toBlaze cuts the stripe out of the hood.
  const toEdge = Math.max(hood, -toBlaze)
  // On a white dog, the side away from the mask is held at 0.01 or more, outside any patch.
  return white && favoured < -0.3 ? Math.max(toEdge, 0.01) : toEdge
}
