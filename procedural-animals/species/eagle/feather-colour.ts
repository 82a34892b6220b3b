import type { FeatherColour, FeatherKind } from '../../core/build/feather-cards.ts'
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { fract } from '../../core/motion/easing.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { featherShade } from '../../kit/bird-coat.ts'
import { BLOTCH, GOLDEN_FEATHERS, palette, type Palette } from './palette.ts'
import type { EagleParams } from './variation.ts'

const UNDERSIDE = hexToLinear(0x4a3e36)
const WHITE_UNDERSIDE = hexToLinear(0xc8c6c0)
const VANE_UNDERSIDE = hexToLinear(0x5a5048)
const DARK_TIP = hexToLinear(0x16110d)
const YOUNG_TAIL_TIP = hexToLinear(0x2a1e16)

const { covertEdge, tailBar, tailBase, tailBand } = GOLDEN_FEATHERS

/** A place on one feather. */
interface Spot {
  kind: FeatherKind
  i: number
  along: number
  above: boolean
  /** From 0 to 1, by a place's number; another one on each feather. */
  chance: (place: number) => number
  across: number
  /** How much white a young bald eagle has. */
  mottle: number
}

export function featherColour(params: EagleParams): FeatherColour {
  const colours = palette(params)
  return (kind, i, side, along, across, face) => {
    const above = face > 0
    const chance = (place: number) => fract(43758.5453 * Math.sin(12.9898 * place + 78.233 * i + 3.1 * side))
    const spot = { kind, i, along, above, chance, across, mottle: params.mottle }
    return {
      rgb: vScale(vaneColour(spot, colours), featherShade(0.07, i, side, along)),
      gloss: above ? 0.25 : 0.2,
      irid: 0,
    }
  }
}

function vaneColour(spot: Spot, colours: Palette): Rgb {
  const { body, under } = colours
  const plain = spot.above ? vScale(body, 0.68) : mixColor(under, UNDERSIDE, 0.3)
  switch (spot.kind) {
    case 'rectrix':
    case 'tailCovert':
      return tailColour(spot, colours)
    case 'primary':
    case 'secondary':
      return flightColour(plain, spot, colours)
    default:
      return covertColour(plain, spot, colours)
  }
}

function tailColour({ kind, along, above, chance, across, mottle }: Spot, colours: Palette): Rgb {
  const { plumage, young, tail } = colours
  if (plumage === 'whiteHeaded') return above ? tail : mixColor(tail, WHITE_UNDERSIDE, 0.3)
  if (plumage === 'golden' && young) {
    // One band at the tail's end: its coverts would draw a second one over its root.
    return kind === 'rectrix' ? mixColor(tailBase, tailBand, smoothstep(0.62, 0.7, along)) : tailBase
  }
  if (plumage === 'golden') {
    const bars = smoothstep(0.35, 0.5, 0.5 * Math.sin(5 * Math.PI * along + 0.6) + 0.5)
    return mixColor(tail, tailBar, bars * (1 - smoothstep(0.8, 0.95, along)) * (above ? 0.8 : 0.6))
  }
  const blotch =
    (1 - smoothstep(0.35, 0.85, along)) * mottle * (0.4 + 0.6 * chance(Math.floor(9 * along) + across))
  const blotched = mixColor(tail, BLOTCH, clamp(blotch, 0, 0.8))
  return mixColor(blotched, YOUNG_TAIL_TIP, 0.6 * smoothstep(0.85, 0.97, along))
}

function flightColour(
  plain: Rgb,
  { kind, i, along, above, chance, across, mottle }: Spot,
  colours: Palette,
): Rgb {
  const { plumage, young } = colours
  const vane = above ? plain : mixColor(plain, VANE_UNDERSIDE, 0.25)
  const tipped = mixColor(vane, DARK_TIP, 0.35 * smoothstep(0.7, 1, along))
  if (plumage === 'golden' && kind === 'secondary' && above) {
    return mixColor(tipped, tailBar, 0.25 * (0.5 * Math.sin(14 * along) + 0.5) * (1 - along))
  }
  // A young golden eagle has a white window in each wing.
  if (plumage === 'golden' && young && kind === 'primary' && i < 6) {
    return mixColor(tipped, tailBase, 0.9 * (1 - smoothstep(0.2, 0.45, along)))
  }
  if (plumage === 'youngBald' && !above) {
    const blotch = 0.5 * mottle * (1 - smoothstep(0.3, 0.6, along)) * (0.5 + 0.5 * chance(3 * across))
    return mixColor(tipped, BLOTCH, blotch)
  }
  return tipped
}

function covertColour(plain: Rgb, { along, above, chance, mottle }: Spot, colours: Palette): Rgb {
  const { plumage, body } = colours
  const tip = smoothstep(0.6, 1, along)
  if (plumage === 'golden' && above) return mixColor(vScale(body, 0.8), covertEdge, 0.45 * tip)
  if (plumage !== 'youngBald') return plain
  return mixColor(plain, BLOTCH, above ? 0.25 * mottle * tip * chance(1) : 0.7 * mottle)
}
