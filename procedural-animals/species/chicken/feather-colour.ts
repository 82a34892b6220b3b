/*
 * Gives the feathers of wing and tail their colour, gloss and pattern. The palette work is done up
 * front, and what comes back is a function of feather kind, index, side and position. Chicks get
 * down on the wing and adults get covert-like inner secondaries; whatever those two wrappers leave
 * alone falls through to the shared vane colouring. Covert and tertial plumage are built here as
 * well, with size, mark and shimmer packed into the surface numbers.
 */
import type { CardPlumage, FeatherColour } from '../../core/build/feather-cards.ts'
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { featherShade } from '../../kit/bird-coat.ts'
import { markCode, markOn, palette } from './palette.ts'
import type { ChickenParams } from './variation.ts'

const BARRED_LIGHT = hexToLinear(0xd8d8d0)
const BARRED_DARK = hexToLinear(0x1e1e20)
const UNDERSIDE = hexToLinear(0x9a948c)

const FIRST_TERTIAL = 7

export function featherColour(params: ChickenParams): FeatherColour {
  const vanes = vaneColour(params)
  return params.form.chick ? withDownyWings(vanes, params) : withTertials(vanes, params)
}

/** The innermost secondaries lie on the back and look like it. */
function withTertials(vanes: FeatherColour, params: ChickenParams): FeatherColour {
  // Worked out once, since it does not depend on the single feather. The upper face of secondaries
  // from index 7 on takes it, while their underside keeps the vane colour.
  const plumage = tertialPlumage(params)
  return (kind, i, side, along, across, face) =>
    kind === 'secondary' && i >= FIRST_TERTIAL && face > 0
      ? plumage
      : vanes(kind, i, side, along, across, face)
}

function withDownyWings(vanes: FeatherColour, params: ChickenParams): FeatherColour {
  const { top, under, fur, furUnder, furTip, size, gloss } = chickDown(params)
  return (kind, i, side, along, across, face) => {
    // Tail feathers stay vanes on a chick too.
    if (kind === 'rectrix') return vanes(kind, i, side, along, across, face)
    // A ripple of at most 5 percent either way. It comes from index, side and position instead of
    // a random number, so the same feather gets the same shade on each build.
    const uneven = 0.05 * Math.sin(12.9898 * i + 3.1 * side + 20 * along)
    return {
      rgb: vScale(face > 0 ? top : under, 1 + uneven),
      material: MATERIAL.FUR,
      surf: [gloss, size * (params.size || 1), 0, 0],
      furLen: (face > 0 ? fur : furUnder) * lerp(1, furTip, along),
    }
  }
}

function vaneColour(params: ChickenParams): FeatherColour {
  const { body, bow, flight, flightEdge, tail, tailShimmer, marks, barred, spangled, male } = palette(params)
  const edge = spangled ? mixColor(body, flightEdge, 0.2) : flightEdge
  // A cock's bars are mixed less dark than a hen's, in step with the weaker bar strength that
  // marksOf gives him.
  const bars = mixColor(BARRED_LIGHT, BARRED_DARK, male ? 0.66 : 0.78)

  const vane = (...[kind, , , , across, face]: Parameters<FeatherColour>): Rgb => {
    // Barred feathers start from the light ground whatever their kind. The dark goes out
    // separately as the bar field below, so the breed's flight and tail colours are not used here.
    if (barred) return BARRED_LIGHT
    switch (kind) {
      case 'rectrix':
        return tail
      case 'primary':
        // A primary at across -0.5 is mixed 35 percent toward the edge colour; at -0.2 it is plain
        // flight.
        return across < -0.3 ? mixColor(flight, edge, 0.35) : flight
      case 'secondary':
        if (face < 0) return flight
        return across < 0 ? mixColor(flight, edge, 0.6) : mixColor(flight, bow, 0.2)
      default:
        return mixColor(bow, body, 0.3)
    }
  }

  return (kind, i, side, along, across, face) => {
    const ofWing = kind === 'primary' || kind === 'secondary'
    let rgb = vane(kind, i, side, along, across, face)
    // On wing feathers the tip colour fades in and is at half strength by 0.925; on others it is
    // full at once. The length test guards marks[0]: a chick of a spangled breed keeps the flag
    // but has an empty list.
    if (spangled && marks.length && along > 0.85) {
      rgb = mixColor(rgb, marks[0].colour, ofWing ? smoothstep(0.85, 1, along) : 1)
    }
    // Comes after the tip mark, so the tip is dulled from below along with the rest.
    if (face < 0) rgb = mixColor(rgb, UNDERSIDE, 0.15)
    const gloss = ofWing ? 0.22 : kind === 'rectrix' ? 0.5 : 0.4
    const irid = kind === 'rectrix' ? tailShimmer : 0
    return {
      rgb: vScale(rgb, featherShade(kind === 'secondary' ? 0.1 : 0.06, i, side, along)),
      gloss: face > 0 ? gloss : 0.3,
      irid: face > 0 ? irid : 0.2 * irid,
      bar: barred
        ? { rgb: bars, period: kind === 'primary' || kind === 'rectrix' ? 0.0075 : 0.0062 }
        : undefined,
    }
  }
}

/** Of a small feather over the wing. */
export function covertPlumage(params: ChickenParams): CardPlumage {
  const { bow, flight, back, male, shimmer = 0, marks } = palette(params)
  // Lace is left off the coverts but kept on the tertials. A red hen's wing has no mark besides
  // lace, so her coverts end up with a mark code of 0.
  const withoutLace = marks.filter(({ kind }) => kind !== 'lace')
  return featherPlumage(markOn(withoutLace, 'wing'), {
    rgb: vScale(male ? mixColor(bow, flight, 0.2) : mixColor(bow, back, 0.4), 0.99),
    gloss: 0.1,
    size: 0.035 * (params.size || 1),
    shimmer: 0.35 * shimmer,
  })
}

function tertialPlumage(params: ChickenParams): CardPlumage {
  const coverts = covertPlumage(params)
  const mark = markOn(palette(params).marks, 'wing')
  return featherPlumage(mark, {
    rgb: vScale(coverts.rgb, 1.15),
    gloss: 0.3,
    size: 0.022 * (params.size || 1),
    shimmer: coverts.surf[3],
  })
}

interface PaintedFeathers {
  rgb: Rgb
  gloss: number
  size: number
  shimmer: number
}

/**
 * The order in surf is fixed: gloss, size, mark code, shimmer. tertialPlumage reads the coverts'
 * shimmer back from surf[3], so moving a slot here means changing it there.
 */
const featherPlumage = (
  mark: ReturnType<typeof markOn>,
  { rgb, gloss, size, shimmer }: PaintedFeathers,
): CardPlumage => ({
  rgb,
  material: MATERIAL.FEATHER,
  surf: [gloss, size, mark ? markCode(mark.kind, mark.strength) : 0, shimmer],
  patternColour: mark && [...mark.colour, 0],
  furLen: 0.003,
})

/** A chick's wing: down above and below, shorter toward the tips. */
export function chickDown(params: ChickenParams) {
  const { back, body, fluff } = palette(params)
  const top = mixColor(back, body, 0.3)
  return {
    top,
    under: mixColor(top, fluff, 0.35),
    fur: 0.012,
    furUnder: 0.004,
    furTip: 0.7,
    size: 0.004,
    gloss: 0.2,
  }
}
