/*
 * Derives one eyelid colour for a cat from its palette and deepens it. A calico's coat changes
 * from place to place, so twelve sample points, six above each eye, vote on its colour. Other cats
 * take the ground colour, which tabbies mix with a little of the chin's.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import { vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatNoise } from './coat-noise.ts'
import { calicoPatch, fray, whiteMuzzle } from './coat-white.ts'
import { EYE } from './eye-shape.ts'
import { HEAD_ORIGIN } from './head.ts'
import { isTabby, palette } from './palette.ts'
import type { CatParams } from './variation.ts'

/** Eyelids have the colour of the coat around them, somewhat richer. */
export function lidColour(params: CatParams): Rgb {
  const colours = palette(params)
  if (params.variant === 'calico') return deepened(colours[colourAroundEyes(params)])
  return deepened(isTabby(params) ? mixColor(colours.ground, colours.chin, 0.22) : colours.ground)
}

function deepened(colour: Rgb): Rgb {
  const [r, g, b] = colour
  // The floor keeps pure black from dividing by zero below.
  const light = Math.max(0.00001, 0.2126 * r + 0.7152 * g + 0.0722 * b)
  const darker = 0.56 * light ** 0.8
  // Each channel's distance from the lightness is stretched by 1.4, and a channel that would turn
  // negative stops at 0. A grey of 0.5 becomes about 0.32 and stays grey.
  const channel = (value: number) => Math.max(0, darker * (1 + 1.4 * (value / light - 1)))
  return [channel(r), channel(g), channel(b)]
}

/** In the order in which they win a tie. */
const CALICO_COLOURS = ['white', 'orange', 'black'] as const
type CalicoColour = (typeof CALICO_COLOURS)[number]

/** What most of the places above a calico's eyes have. */
function colourAroundEyes({ coatSeed, white }: CatParams): CalicoColour {
  const noise = coatNoise(coatSeed)
  const colourAt = (point: Vec3): CalicoColour => {
    const muzzle = whiteMuzzle(vSub(point, HEAD_ORIGIN), white)
    // Uses the same threshold and ragged shift as whiteFinder, and the same limit of 0.05 below
    // which calicoLayer paints no white.
    const share = white < 0.05 ? 0 : muzzle + 0.3 * fray(noise, point) * (0.3 + white)
    if (share > 0.5) return 'white'
    return calicoPatch(noise, point) > 0 ? 'orange' : 'black'
  }
  const found = ([1, -1] as const).flatMap((side) => {
    const eye = eyeFrame(EYE, HEAD_ORIGIN, side)
    return [-0.004, 0, 0.004].flatMap((across) =>
      [0.0075, 0.009].map((up) => colourAt(fromEye(eye, [across, up, 0.0085]))),
    )
  })
  const votes = (colour: CalicoColour) => found.filter((other) => other === colour).length
  // Only a strictly higher count replaces the best so far, so 6 votes for orange and 6 for black
  // give orange.
  return CALICO_COLOURS.reduce((best, colour) => (votes(colour) > votes(best) ? colour : best))
}
