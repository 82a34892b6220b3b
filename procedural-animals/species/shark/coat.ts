/*
 * Paints the shark vertex by vertex. Each vertex is first given its place on the body, then the
 * look of the whole shark is drawn up from those places, and only then does the loop fill the
 * arrays. Teeth, mouth, lips and sockets get a flat colour; the rest goes through `paintSkin`,
 * which layers body, fin, scars and mottling in that order. White and black areas are kept as
 * signed distances, negative inside, so areas are joined by taking the minimum.
 */
import { MATERIAL, mixColor, nearestSpot } from '../../core/coat-kit.ts'
import { sampleCurve } from '../../core/motion/easing.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vAdd, vLength, vScale, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatArrays, tangent } from '../../kit/paint.ts'
import { paintFin } from './coat-fins.ts'
import { toLine, toLines } from './coat-lines.ts'
import { lighter, sharkLook, type SharkLook } from './coat-look.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { sharkFrame } from './frame.ts'
import type { SharkParams } from './variation.ts'

/** Distances to the edges of the white belly and of black marks, in metres. */
interface Skin {
  colour: Rgb
  pattern: number
  mark: number
}

export function coat(context: CoatContext<SharkParams>): CoatResult {
  const { nV, params } = context
  const frame = sharkFrame(params)
  // Index and vertex number must agree, because `sharkLook` looks up pore places by vertex.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context, frame))
  const look = sharkLook(context, frame, places)
  const { belly, boundary } = look.colours
  const { gloss, denticle } = frame.kind.skin
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  const farthest = 0.02 * frame.TL

  for (const [vertex, place] of places.entries()) {
    // A clasper has fin weight but no outline, so it is combed straight to the tail, without being
    // fitted to the surface.
    const isClasper = !place.fin && place.finWeight > 0.001
    const lay: Vec3 =
      place.part === 'tooth' ? [0, 1, 0] : isClasper ? [0, 0, -1] : tangent([0, 0, -1], place.normal)
    arrays.comb.set(lay, 3 * vertex)
    const other = otherThanSkin(place, look)
    if (other) {
      arrays.tint.set([...other.colour, other.material], 4 * vertex)
      // Only the gloss is set; the other three numbers stay 0, so these parts have no denticles.
      surf[4 * vertex] = other.gloss
      continue
    }
    const { colour, pattern, mark } = paintSkin(place, look)
    arrays.tint.set([...colour, MATERIAL.SCALES], 4 * vertex)
    arrays.pattern[vertex] = pattern
    arrays.mark[vertex] = mark
    // The belly takes on up to 35% of the boundary colour as it nears its edge. This reads the
    // distance before it is clamped, as the fade is 0.03 TL wide and only 0.02 TL is kept.
    const nearEdge = smoothstep(-0.03 * frame.TL, 0, pattern) * 0.35
    arrays.patternColor.set([...mixColor(belly, boundary, nearEdge), 1], 4 * vertex)
    surf.set([gloss, denticle * (place.part === 'fin' ? 0.8 : 1), 0, 0], 4 * vertex)
  }
  for (const distances of [arrays.pattern, arrays.mark]) {
    for (let vertex = 0; vertex < nV; vertex++) {
      distances[vertex] = clamp(distances[vertex], -farthest, farthest)
    }
  }
  return { ...arrays, surf, stats: { scars: look.scars.length, pores: look.pores.spots.length } }
}

function otherThanSkin({ part, cut }: Place, { colours, back }: SharkLook) {
  switch (part) {
    case 'tooth':
      return { colour: colours.tooth, material: MATERIAL.KERATIN, gloss: 0.75 }
    case 'mouth':
      return { colour: colours.mouth, material: MATERIAL.SKIN, gloss: 0.6 }
    case 'lip':
      return {
        colour: mixColor(lighter(back, 0.22), colours.mouth, 0.25),
        material: MATERIAL.SKIN,
        gloss: 0.6,
      }
    case 'socket':
      // On coarse meshes a hard edge would be ragged.
      return { colour: mixColor(back, [0.012, 0.011, 0.011], cut), material: MATERIAL.SKIN, gloss: 0.3 }
    default:
      return null
  }
}

function paintSkin(place: Place, look: SharkLook): Skin {
  const { point, normal, up, part, finWeight, halfDepth, onTrunk, jaw } = place
  const { frame, params, colours, back, flank, scars, white } = look
  const { x, z } = look.shift
  const { TL } = frame
  const ragged = raggedEdge(place, look)
  // Height and the direction of the surface both count. On top, 0.8 + 0.45 = 1.25 gives the pure
  // back colour; halfway up, with a level normal, the sum is 0 and the back's share about 0.32.
  const base = mixColor(flank, back, smoothstep(-0.6, 1, 0.8 * up + 0.45 * normal[1]))
  // The individual shift fades in behind the snout, so the edge at the very front is the same for
  // all sharks of a kind.
  const edge = bellyEdge(frame.kind.shading.edge, onTrunk) + params.bndShift * smoothstep(0.08, 0.2, onTrunk)
  // Positive above the belly's edge. With a half depth of 0.2 m, a point 0.1 above it gets 0.1 ×
  // 0.2 × 0.6 = 0.012 m.
  const skin: Skin = { colour: base, pattern: (up - edge - ragged) * halfDepth * 0.6, mark: 1 }
  const fine = noise(point, 90 / TL, [7.7, x, z], 2)
  if (part === 'skin') paintBody(skin, place, look, ragged, fine)

  if (finWeight > 0.001) {
    const fin = paintFin(place, base, look)
    skin.colour = mixColor(skin.colour, fin.colour, finWeight)
    skin.pattern += (fin.pattern - skin.pattern) * finWeight
    // Unlike colour and pattern, the mark isn't weighted: black from the body and black from the
    // fin both survive where they meet.
    skin.mark = Math.min(skin.mark, fin.mark)
  }
  for (const scar of scars) {
    // Scars of the other side are skipped, except close to the midline, where a scar may reach
    // across.
    if (point[0] * scar.side < 0 && Math.abs(point[0]) > 0.02 * TL) continue
    const away = toLine(point, scar)
    if (away >= 0.004 * TL) continue
    const shown = (1 - smoothstep(-0.0004 * TL, 0.0009 * TL, away)) * scar.strength
    skin.colour = mixColor(skin.colour, colours.scar, shown)
  }
  const mottled =
    0.2 * noise(point, 6 / TL, [x, 0, z], 3) +
    0.1 * noise(point, 22 / TL, [z, 4.1, x], 3) +
    (white ? 0.1 : 0.07) * fine
  skin.colour = lighter(skin.colour, 1 + (0.5 + 0.5 * smoothstep(-0.4, 0.6, up)) * mottled)
  // Keeps the lower jaw white wherever the belly's edge runs: at `up` −0.2 it lies 0.004 TL inside
  // the white.
  if (jaw) skin.pattern = Math.min(skin.pattern, -0.004 * TL + (up + 0.2) * 0.001)
  return skin
}

/** Smooth noise from −0.5 to 0.5, in waves per metre. */
const noise = (point: Vec3, waves: number, shift: Vec3, octaves: number): number =>
  fbmNoise3(...vAdd(vScale(point, waves), shift), octaves) - 0.5

const height: [number] = [0]

/** How high the white of the belly reaches. */
const bellyEdge = (rows: SharkLook['frame']['kind']['shading']['edge'], u: number): number =>
  sampleCurve(rows, u, height)[0]

/** How far that edge strays, in half depths. */
function raggedEdge({ point, onTrunk }: Place, { frame, shift: { x, z } }: SharkLook): number {
  const { TL } = frame
  const drift = noise(point, 9 / TL, [x, 2.3, z], 2) * 0.06 * TL
  // The point is pushed about by a slow noise, at most 0.03 TL along x, before the edge is
  // sampled, which makes the waves less even.
  const at = vAdd(point, [drift, -drift, 1.7 * drift])
  return (
    (1 + 0.8 * smoothstep(0.55, 0.78, onTrunk)) *
    frame.kind.shading.ragged *
    (2 * noise(at, 14 / TL, [3.1 + x, z, 0], 3) +
      0.8 * noise(at, 38 / TL, [z, 1.7, x], 3) +
      0.45 * noise(at, 95 / TL, [5.3, x, z], 2))
  )
}

function paintBody(skin: Skin, place: Place, look: SharkLook, ragged: number, fine: number): void {
  const { point, u } = place
  const { frame, back, white, pores, nostrils, gills } = look
  const { kind, TL, eye, eyeRadius } = frame
  // Taking x without its sign lets the one stored eye serve both sides.
  const toEye = vLength(vSub([Math.abs(point[0]), point[1], point[2]], eye))
  const aroundEye = (1 - smoothstep(1.05 * eyeRadius, 1.6 * eyeRadius, toEye)) * 0.45
  skin.colour = mixColor(skin.colour, lighter(back, 0.6), aroundEye)
  if (!white) skin.pattern = Math.min(skin.pattern, toHipStripe(place, look, ragged))

  const [toPore] = nearestSpot(pores, point, place.normal)
  if (toPore < 0.004 * TL) {
    const dark = (1 - smoothstep(-0.0012 * TL, 0.0025 * TL, toPore)) * 0.45
    // The darkest pore keeps 0.55 + 0.45 × 0.6 = 0.82 of the skin's brightness.
    skin.colour = mixColor(skin.colour, lighter(skin.colour, 0.6), dark)
  }
  if (white) freckle(skin, place, look, fine)
  else darkenFlank(skin, place, look, ragged)

  const { nostril, gills: slits } = kind.head
  // These two tests on `u` only spare the distance work far from the lines; their margins must
  // stay wider than the lines, or the black would be cut off.
  if (u < nostril.u + 0.02) skin.mark = Math.min(skin.mark, toLines(point, nostrils))
  if (u > slits.from - 0.03 && u < slits.to + 0.03) skin.mark = Math.min(skin.mark, toLines(point, gills))
}

/** A blacktip's white stripe, which rises along its flank: the distance to it. */
function toHipStripe({ u, up, halfDepth }: Place, { frame: { TL } }: SharkLook, ragged: number): number {
  const along = clamp((u - 0.36) / 0.3, 0, 1)
  // Without raggedness the stripe covers `up` −0.08 to −0.02 at `u` 0.36, and −0.5 to 0 from 0.66
  // on.
  const aside = Math.abs(up + 0.05 + 0.2 * along + 0.3 * ragged) - (0.03 + 0.22 * along ** 2)
  // Past either end the distance grows with `u`, so the stripe closes in a taper and not in a
  // straight cut.
  const before = u < 0.36 ? (0.36 - u) * 0.6 * TL : 0
  const behind = u > 0.68 ? (u - 0.68) * TL : 0
  return aside * halfDepth * 0.6 + before + behind
}

/** Dark spots on a white shark's snout, and faint ones on its back. */
function freckle(
  skin: Skin,
  { point, u, up }: Place,
  { frame, colours, shift }: SharkLook,
  fine: number,
): void {
  const { cornerHeight } = frame.kind.head.mouth
  // Three fades multiplied: the spots need `u` between about 0.03 and 0.1 and a height near 0.12
  // above the mouth's corner.
  const onSnout =
    (1 - smoothstep(0.07, 0.1, u)) *
    smoothstep(0.03, 0.05, u) *
    (1 - smoothstep(0.08, 0.22, Math.abs(up - (cornerHeight + 0.12))))
  const spots =
    smoothstep(0.3, 0.34, noise(point, 160 / frame.TL, [shift.z, 2.9, shift.x], 2)) * onSnout * 0.7
  const speckles = smoothstep(0.34, 0.37, fine) * 0.12 * smoothstep(0, 0.5, up)
  skin.colour = mixColor(skin.colour, colours.freckle, clamp(spots + speckles, 0, 1) * 0.5)
}

function darkenFlank(skin: Skin, { u, up }: Place, { colours }: SharkLook, ragged: number): void {
  const along = clamp((u - 0.3) / 0.38, 0, 1)
  // Measured in half widths of the band, 1 being its nominal edge. At `u` 0.49 the half width is
  // 0.12, so the colour is full within 0.072 of the centre and gone beyond 0.168.
  const aside = Math.abs(up + 0.02 + 0.12 * along - 0.3 * ragged) / (0.07 + 0.05 * Math.sin(Math.PI * along))
  const band = (1 - smoothstep(0.6, 1.4, aside)) * smoothstep(0.26, 0.4, u) * (1 - smoothstep(0.66, 0.76, u))
  skin.colour = mixColor(skin.colour, colours.flankBand, 0.55 * band)
}
