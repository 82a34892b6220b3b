/*
 * Fills in the look of a vertex on a fin by writing to the `Scales` object that `paint` hands
 * over; `paint` warms the colour afterwards. Colour starts from a common blend that each variant
 * alters, while dark edges and spots go into `mark` and `pattern` as signed distances.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { Palette } from './coat-colours.ts'
import type { Place } from './coat-places.ts'
import type { Scales } from './coat.ts'
import type { FishFrame } from './frame.ts'
import type { FishVariant } from './kinds.ts'
import type { FishParams } from './variation.ts'

type FinOfPlace = NonNullable<Place['fin']>

/** How much of a fin is skin between the rays. */
const MEMBRANE: Record<FishVariant, number> = { trout: 0.6, goldfish: 0.55, clownfish: 0.86, bluegill: 0.7 }

export function paintFin(
  scales: Scales,
  fin: FinOfPlace,
  noise: number,
  colours: Palette,
  params: FishParams,
  { SL }: FishFrame,
): void {
  const { phase, along, dir, name, rays } = fin
  const { variant, morph, edgeK } = params
  const low = name.startsWith('pelvic') || name === 'anal'
  // At the root this holds 0.5 × 0.4 = 0.2 of the back colour, and none from half the fin's length
  // outward.
  let colour = mixColor(
    colours.fin,
    mixColor(colours.fin, colours.back, 0.4),
    0.5 * smoothstep(0.5, 0, along),
  )
  if (variant === 'trout' && low) {
    // A white leading edge.
    if (phase < 1.2) colour = mixColor(colour, colours.finEdge, 0.85)
    colour = mixColor(colour, hexToLinear(0xb58a6a), 0.3)
  }
  // Replaces the blend above, so goldfish fins have no darker root.
  if (variant === 'goldfish') colour = mixColor(colours.fin, colours.finEdge, smoothstep(0.3, 1, along))
  if (variant === 'clownfish') {
    // Negative in the outermost 0.13 × `edgeK` of the fin, which turns black. The factor 0.2 `SL`
    // converts the share into rough metres.
    if (!name.startsWith('pectoral')) scales.mark = (1 - along - 0.13 * edgeK) * 0.2 * SL
    if (morph === 'black') colour = mixColor(colour, hexToLinear(0x2a160c), 0.7)
  }
  if (variant === 'bluegill') {
    if (name === 'dorsal1') {
      // An ellipse around 0.88 of the way through the rays and 0.32 of the way out. `Math.max`
      // avoids a division by zero on a fin with one ray.
      const back = (phase / Math.max(1, rays - 1) - 0.88) * 0.55
      const out = (along - 0.32) * 0.45
      scales.pattern = 0.1 * SL * (Math.sqrt(back * back + out * out) - 0.16)
      scales.patternColour = hexToLinear(0x1e1e18)
      scales.patternStrength = 0.9
    }
    if (low) colour = mixColor(colour, hexToLinear(0x3c3a2c), 0.5)
  }
  scales.colour = colour
  scales.material = MATERIAL.FIN
  scales.lay = dir
  scales.surface = [0.75, phase, along, MEMBRANE[variant] * (0.92 + 0.16 * noise)]
}
