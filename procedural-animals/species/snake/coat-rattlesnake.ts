/*
 * Builds the rattlesnake's coat, which gives a point tail rings behind the vent and diamonds
 * before it. The pale rims and the dark eye band are mixed into the base colour, while the face
 * stripes go into `mark`, a distance without a colour of its own. `trunk` then adds underside,
 * scales, face and mouth, and varies the finished colour last.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { SkinPlace, SnakeSurface } from './coat-places.ts'
import { rattlesnakeMarkings } from './head-markings.ts'
import { rattlesnakeColours } from './palette.ts'
import { diamondback, patternDice } from './pattern.ts'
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

/** Pale-edged diamonds on the dull colours of dry ground, and a ringed tail. */
export function rattlesnakeCoat({ rig, params }: CoatContext<SnakeParams>, surface: SnakeSurface) {
  const { plan, room } = surface
  const { length, width, height } = plan.head
  const colours = rattlesnakeColours(params)
  const blotches = diamondback(patternDice(params.coat), room, params.coat)
  const markings = rattlesnakeMarkings(rig, params, plan)
  const ring = (room.end - room.vent) / 9.5

  function ringTail(skin: Skin, { along, fine }: SkinPlace): void {
    // `along` is past the vent here, so the count starts at 0 with a white ring, and odd rings are
    // black. At 3.2 the point is in a black ring, 0.2 of a ring from its edge, and the distance
    // turns negative.
    const rings = (along - room.vent) / ring
    const part = rings % 1
    const black = Math.floor(rings) % 2 === 1
    const toEdge = Math.min(part, 1 - part) * ring
    skin.colour = colours.whiteRing
    skin.pattern = (black ? -toEdge : toEdge) + 0.0015 * fine
    if (black) skin.patternColour = colours.blackRing
  }

  function paintDiamonds(skin: Skin, place: SkinPlace): void {
    // Inside a diamond the colour shifts towards the centre's between 3 and 9 mm from the edge: 6
    // mm in, it is 0.8 × 0.5 = 40% of the way.
    paintBlotches(skin, place, blotches, 0.0012, ({ kind }, distance) =>
      kind === 'diamond'
        ? mixColor(colours.diamond, colours.centre, 0.8 * smoothstep(-0.003, -0.009, distance))
        : colours.blotch,
    )
    // Needs the distance that `paintBlotches` has just left in `skin.pattern`: up to about 2.2 mm
    // outside a patch the ground takes the pale edge colour, and by about 3.4 mm it is itself
    // again.
    const beyondEdge = smoothstep(0.0022, 0.0034, skin.pattern + 0.0006 * place.fine)
    skin.colour = mixColor(colours.edge, skin.colour, beyondEdge)
  }

  function markFace(skin: Skin, { y, z, fine }: SkinPlace): void {
    const dark = 0.75 * smoothstep(0, -0.0015, markings.eyeBand(z, y))
    skin.colour = mixColor(skin.colour, colours.diamond, dark)
    const stripe = Math.min(markings.frontStripe(z, y), markings.rearStripe(z, y))
    skin.mark = Math.min(skin.mark, stripe + 0.0004 * fine)
  }

  const scales: SnakeCoat['scales'] = (halfWidth) => ({
    gloss: 0.28,
    scale: 0.0042 * (halfWidth / 0.0265) ** 0.35,
    keel: 0.85,
    smooth: -0.15,
  })
  const coat: SnakeCoat = {
    scales,
    trunk(place) {
      const { x, y, angle, along, halfWidth, belly, behindHead } = place
      const skin = plainSkin(
        mixColor(colours.ground, colours.flank, smoothstep(0.9, 2.2, Math.abs(angle))),
        scales(halfWidth),
      )
      if (along > room.vent) ringTail(skin, place)
      else paintDiamonds(skin, place)
      paintUnderside(skin, place, colours.belly)
      const body = neckShare(place, surface)
      if (belly) layPlates(skin, room.end / 182)
      else if (body !== null) {
        blendScales(skin, body, { gloss: 0.35, scale: 0.0027 * plan.headScale, smooth: -0.5 })
        skin.keel *= 0.5 + 0.5 * body
      }
      // The face markings know just height and length, so without the limit on `x` they would run
      // across the middle of the head.
      if (behindHead < 0.3 * length && Math.abs(x) > 0.15 * width) markFace(skin, place)
      if (place.head && behindHead < 0.02 * length) {
        const low = 0.8 * smoothstep(0.46 * height, 0.34 * height, y)
        skin.colour = mixColor(skin.colour, colours.edge, low)
        lineMouth(skin, place, surface)
      }
      skin.colour = varyColour(skin, place)
      return skin
    },
    jaw: {
      colour: mixColor(colours.edge, colours.belly, 0.5),
      gloss: 0.5,
      scale: 0.003 * plan.headScale,
      smooth: -0.5,
    },
    tongue: hexToLinear(0x141212),
    fork: hexToLinear(0x141212),
    rattle: colours.rattle,
  }
  return { coat, stats: { features: blotches.length, checks: 0 } }
}
