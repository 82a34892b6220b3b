/*
 * Turns a sample of the ground into a colour and four texture shares. The colour is painted in
 * layers on one array, each covering part of those before: mixed biome colours, speckled accents,
 * shore, path, lake bed, ice, rock and snow. The shares are worked out separately from the same
 * sample, so a new colour layer does not change the textures.
 */
import { BIOMES, type BiomeId } from '#shared/world/lake/biomes.ts'
import type { Point } from '#shared/world/geometry.ts'
import { fbm, valueNoise } from '#shared/world/noise.ts'
import type { ValleySample } from './valley.ts'

/** Red, green and blue as their hexadecimal colour has them, each from 0 to 1. */
export type Rgb = [red: number, green: number, blue: number]

export interface GroundColor {
  rgb: Rgb
  /** How much of each texture the ground shows. They add up to 1. */
  splat: [grass: number, dirt: number, snow: number, rock: number]
}

/**
 * Needs the six-digit form: '#86b84c' gives 0x86 / 255, about 0.53, for red. A three-digit colour
 * would end in NaN.
 */
export function fractionsOf(colour: string): Rgb {
  const at = (start: number) => Number.parseInt(colour.slice(start, start + 2), 16) / 255
  return [at(1), at(3), at(5)]
}

/**
 * Changes `colour` in place, so a shared constant must not be passed first. Amount 1 replaces the
 * colour.
 */
function blend(colour: Rgb, towards: Rgb, amount: number): void {
  for (let i = 0; i < 3; i++) colour[i] += (towards[i] - colour[i]) * amount
}

const biomeColours = (light: string, dark: string, path: string, shore: string) => ({
  light: fractionsOf(light),
  dark: fractionsOf(dark),
  path: fractionsOf(path),
  shore: fractionsOf(shore),
})

const GROUNDS: Record<BiomeId, ReturnType<typeof biomeColours>> = {
  prado: biomeColours('#86b84c', '#5f9a3a', '#9e7a4c', '#e8d4a0'),
  bosque: biomeColours('#4f8f3a', '#356b2a', '#7b5e3c', '#a89a78'),
  neve: biomeColours('#f1f5f9', '#d5e1ec', '#b9c4ce', '#dfe8ef'),
  lava: biomeColours('#363130', '#1f1c1b', '#4f4238', '#1c1a1a'),
  brejo: biomeColours('#4d5236', '#363b26', '#4e4030', '#3f3a2a'),
}

const ROCK = fractionsOf('#7c7f86')
const SNOW_CAP = fractionsOf('#f6f8fb')
const LAKE_BED = fractionsOf('#6f6650')
const ICE = fractionsOf('#cfe3f1')
const MEADOW_ACCENT = fractionsOf('#a7c957')
const FOREST_LITTER = fractionsOf('#7a6a3a')
const LAVA_CRACK = fractionsOf('#b8401c')

const SNOW_LINE = 18

export function valleyColor({ x, y }: Point, sample: ValleySample): GroundColor {
  const { h, w, path, shore, ice, mountain, under } = sample
  const patches = fbm(0.02 * x, 0.02 * y, 2)
  const speckles = valueNoise(0.11 * x, 0.11 * y)
  const ground: Rgb = [0, 0, 0]
  const pathColour: Rgb = [0, 0, 0]
  const shoreColour: Rgb = [0, 0, 0]
  for (const biome of BIOMES) {
    const colours = GROUNDS[biome]
    for (let i = 0; i < 3; i++) {
      ground[i] += (colours.light[i] + (colours.dark[i] - colours.light[i]) * patches) * w[biome]
      pathColour[i] += colours.path[i] * w[biome]
      shoreColour[i] += colours.shore[i] * w[biome]
    }
  }
  if (w.prado > 0.4 && speckles > 0.82) blend(ground, MEADOW_ACCENT, 0.5)
  if (w.bosque > 0.4 && speckles < 0.18) blend(ground, FOREST_LITTER, 0.35)
  if (w.lava > 0.5 && speckles > 0.9) blend(ground, LAVA_CRACK, 0.7)
  blend(ground, shoreColour, 0.9 * shore)
  blend(ground, pathColour, 0.92 * path)
  if (under) {
    // Amount 1 wipes out the shore and path painted above; the next blend brings back some shore,
    // so the bed is tinted by its biome.
    blend(ground, LAKE_BED, 1)
    blend(ground, shoreColour, 0.3)
  }
  if (ice) blend(ground, ICE, 0.8)
  if (mountain) {
    blend(ground, ROCK, Math.min(1, 1.6 * mountain))
    // Snow goes over the rock: none at height 18, half at 21, full from 24.
    if (h > SNOW_LINE) blend(ground, SNOW_CAP, Math.min(1, (h - SNOW_LINE) / 6))
  }
  const brightness = 0.94 + 0.12 * speckles

  // Path, shore and mountain each thin the grass. Pure `brejo` without any of them, or ice, ends
  // with 0.6 grass and 0.4 dirt.
  const grass = (w.prado + w.bosque + 0.6 * w.brejo) * (1 - path) * (1 - shore) * (1 - mountain)
  const dirt = Math.max(path, 0.8 * shore, 0.4 * w.brejo)
  const snow = w.neve * (1 - 0.5 * path) + ice
  const rock = Math.max(w.lava, mountain)
  // The 1 stands in for the whole sum when that is 0, so the shares never divide by 0.
  const sum = grass + dirt + snow + rock || 1
  return {
    rgb: [ground[0] * brightness, ground[1] * brightness, ground[2] * brightness],
    splat: [grass / sum, dirt / sum, snow / sum, rock / sum],
  }
}
