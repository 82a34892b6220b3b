/*
 * Turns colours into plain sRGB triples and blends or scales them channel by channel; `shade`
 * doesn't clamp, so a light above 1 can push a channel past 1.
 */
import { Color, type ColorRepresentation } from 'three'
import { lerp } from '#shared/numbers.ts'

/** As the ground's colours are mixed: in sRGB, each from 0 to 1. */
export type Rgb = readonly [red: number, green: number, blue: number]

export const rgb = (color: ColorRepresentation): Rgb => {
  // Three holds the parsed colour in linear light: without this step '#808080' would give about
  // 0.22 instead of 0.5.
  const { r, g, b } = new Color(color).convertLinearToSRGB()
  return [r, g, b]
}

export const mix = (from: Rgb, to: Rgb, share: number): Rgb => [
  lerp(from[0], to[0], share),
  lerp(from[1], to[1], share),
  lerp(from[2], to[2], share),
]

export const shade = ([red, green, blue]: Rgb, light: number): Rgb => [
  red * light,
  green * light,
  blue * light,
]
