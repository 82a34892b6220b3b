/*
 * Builds the coat of a corn snake, a function that gives one point of the skin its colour, pattern
 * and scales. Saddles and belly checks are laid out once, when the coat is made; `trunk` then
 * measures how far a point lies from them and changes one skin object layer by layer. `pattern`
 * and `mark` are signed distances in metres, negative inside a patch or a line, so shapes are
 * joined by taking the smaller value. The layers must keep their order, since later ones read or
 * replace what earlier ones wrote.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { SkinPlace, SnakeSurface } from './coat-places.ts'
import { cornMarkings } from './head-markings.ts'
import { cornColours } from './palette.ts'
import { bellyChecks, patternDice, rectangleDistance, saddles, type Check } from './pattern.ts'
import {
  blendScales,
  layPlates,
  lineMouth,
  neckShare,
  paintBlotches,
  paintUnderside,
  plainSkin,
  varyColour,
  type Skin,
  type SnakeCoat,
} from './skin.ts'
import type { SnakeParams } from './variation.ts'

/** Dark-edged saddles on orange, and a belly like a chessboard. */
export function cornCoat({ rig, params }: CoatContext<SnakeParams>, surface: SnakeSurface) {
  const { plan, room } = surface
  const { length, width, height } = plan.head
  const colours = cornColours(params)
  const dice = patternDice(params.coat)
  const plate = room.end / 215
  // Both layouts draw from the same dice, so swapping these two calls would change the pattern
  // that a seed gives.
  const blotches = saddles(dice, room, params.coat)
  const checks = bellyChecks(dice, room, plate)
  const markings = cornMarkings(rig, params, plan)
  /** Half the width of the dark lines. */
  const border = 0.0007 * colours.borderWidth

  function markHead(skin: Skin, { x, y, z, up, behindHead, halfWidth, fine }: SkinPlace): void {
    const aside = Math.abs(x)
    let distance = 1
    if (up > -0.15 && y > 0.35 * halfWidth) {
      distance = Math.min(markings.spearpoint(aside, z), markings.eyeBar(aside, z)) + 0.0005 * fine
    }
    if (aside > 0.2 * width && behindHead < 0.1 * length) {
      distance = Math.min(distance, markings.cheekStripe(z, y) + 0.0004 * fine)
    }
    // A marking wins where it is nearer than the saddle already there, so the two merge; the dark
    // line then has to be measured afresh from the new distance.
    if (distance >= skin.pattern) return
    skin.pattern = distance
    skin.patternColour = colours.saddle
    skin.mark = Math.abs(distance) - 0.9 * border
  }

  /** Pale, with lines between the scales along the mouth. */
  function paintLips(skin: Skin, { x, y, behindHead }: SkinPlace): void {
    if (y >= 0.48 * height) return
    skin.colour = mixColor(skin.colour, colours.belly, 0.7 * smoothstep(0.48 * height, 0.38 * height, y))
    if (Math.abs(x) <= 0.3 * width) return
    // Counts lip scales forward from the head's base: a point 0.34 of the head's length ahead
    // gives (0.34 − 0.12) / 0.11 = 2, a whole number, so it lies on a line.
    const scale = (-behindHead / length - 0.12) / 0.11
    if (scale < 0 || scale > 8) return
    const line = Math.abs(scale - Math.round(scale)) * 0.11 * length - 0.00008 * plan.headScale
    skin.mark = Math.min(skin.mark, line)
  }

  function paintChecks(skin: Skin, { x, along, halfWidth, fine }: SkinPlace): void {
    let distance = 1
    for (const check of checks) {
      // A check reaches at most 0.95 plates from its middle, so those left out here are over two
      // plates away.
      if (Math.abs(check.at - along) > 3 * plate) continue
      distance = Math.min(distance, checkDistance(check, along, x, halfWidth))
    }
    // Two stripes under the tail.
    if (along > room.vent) {
      distance = Math.min(distance, Math.abs(Math.abs(x) - 0.35 * halfWidth) - 0.14 * halfWidth)
    }
    if (distance >= 1) return
    skin.pattern = distance + 0.0006 * fine
    skin.patternColour = colours.check
  }

  const scales: SnakeCoat['scales'] = (halfWidth) => ({
    gloss: 0.55,
    scale: 0.0024 * (halfWidth / 0.0135) ** 0.35,
    keel: 0.05,
    smooth: -0.4,
  })
  const coat: SnakeCoat = {
    scales,
    trunk(place) {
      const { angle, halfWidth, fine, belly, behindHead } = place
      const skin = plainSkin(
        mixColor(colours.ground, colours.flank, smoothstep(0.9, 2.2, Math.abs(angle))),
        scales(halfWidth),
      )
      paintBlotches(skin, place, blotches, 0.0016, ({ kind }) =>
        kind === 'saddle' ? colours.saddle : colours.lateral,
      )
      skin.mark = Math.abs(skin.pattern) - border * (1 + 0.4 * fine)
      paintUnderside(skin, place, colours.belly)
      const body = neckShare(place, surface)
      if (belly) {
        paintChecks(skin, place)
        layPlates(skin, plate)
      } else if (body !== null) {
        blendScales(skin, body, { gloss: 0.75, scale: 0.009 * plan.headScale, smooth: -0.75 })
      }
      if (behindHead < 1.3 * length) markHead(skin, place)
      if (place.head && behindHead < 0.02 * length) {
        paintLips(skin, place)
        lineMouth(skin, place, surface)
      }
      skin.colour = varyColour(skin, place)
      return skin
    },
    jaw: {
      colour: mixColor(colours.belly, colours.flank, 0.3),
      gloss: 0.75,
      scale: 0.008 * plan.headScale,
      smooth: -0.75,
    },
    tongue: hexToLinear(0x5a1414),
    fork: hexToLinear(0x1a0f0f),
  }
  return { coat, stats: { features: blotches.length, checks: checks.length } }
}

/**
 * The inner edge lies 0.2 half-widths from the midline whatever the width: a check 0.4 wide has
 * its middle at 0.4 and covers 0.2 to 0.6.
 */
const checkDistance = ({ at, halfLength, side, width }: Check, along: number, x: number, halfWidth: number) =>
  rectangleDistance(
    Math.abs(along - at) - halfLength,
    Math.abs(x - side * halfWidth * (0.2 + 0.5 * width)) - 0.5 * halfWidth * width,
  )
