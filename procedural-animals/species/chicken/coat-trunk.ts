/*
 * Paints the trunk: from the rig and a palette it builds a painter that turns one skin point into
 * its covering. Points on the neck and the nearby chest take the hackle branch, the others the
 * body branch, which blends breast into back and then lays fluff, saddle and tail over that, so
 * later steps win. A chick's points go through the same branches first, then get fur and a colour
 * of their own, while lay, area, mark and shimmer stay from the adult result.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import type { BirdSkin } from '../../kit/bird-coat.ts'
import { SHIMMER, type Covering, type Painter } from './covering.ts'
import type { Palette } from './palette.ts'
import type { ChickenParams } from './variation.ts'

export function trunkPainter(context: CoatContext<ChickenParams>, colours: Palette): Painter {
  const { rig, params } = context
  const { neckBase, occiput, synsacrum, hipL } = rig.J
  const { chick } = params.form
  const isCock = colours.male && !chick
  const isRedCock = isCock && params.breed === 'red'
  const { shimmer = SHIMMER } = colours

  // The centre from which facesUp measures outward: on the midline, 0.01 above the hip.
  const middle: Vec3 = [0, hipL[1] + 0.01, -0.01]

  const hackle = ({ point, normal, backward }: BirdSkin, up: number): Covering => {
    // At 0.6 of the way up, smoothstep gives 0.5, so 0.3 of the tip colour is mixed in.
    const colour = mixColor(colours.hackle, colours.hackleTip, 0.6 * smoothstep(0.2, 1, up))
    const isBreast = normal[1] < -0.1 && point[2] > neckBase[2]
    return {
      material: MATERIAL.FEATHER,
      colour: isBreast ? mixColor(colour, colours.breast, smoothstep(-0.1, -0.5, normal[1])) : colour,
      fur: isCock ? 0.009 : 0.005,
      size: isCock ? 0.014 : 0.016,
      gloss: isCock ? 0.55 : 0.4,
      shimmer: 0.35 * shimmer,
      mark: 1,
      lay: backward,
      area: isBreast ? 'breast' : 'hackle',
    }
  }

  const body = ({ point, normal, bone, backward }: BirdSkin): Covering => {
    // An upward facing of 0.1 gives 0.5, an even mix of breast and back; the area becomes 'back'
    // only above that.
    const upward = smoothstep(-0.25, 0.45, facesUp(point, normal, middle))
    const covering: Covering = {
      material: MATERIAL.FEATHER,
      colour: mixColor(colours.breast, colours.back, upward),
      fur: lerp(0.007, 0.0035, upward),
      size: point[2] > 0.02 ? 0.02 : 0.024,
      gloss: lerp(0.3, 0.45, upward),
      shimmer: shimmer * lerp(0.3, 0.9, upward),
      mark: 1,
      lay: backward,
      area: upward > 0.5 ? 'back' : 'breast',
    }
    // Fluff needs both a downward normal and a low place, since the factors multiply: halfway on
    // each gives 0.25, which tints the colour but leaves the area alone.
    const down = smoothstep(0.2, -0.5, normal[1]) * smoothstep(0.175, 0.13, point[1])
    covering.colour = mixColor(covering.colour, colours.fluff, down * (isRedCock ? 0.4 : 0.85))
    covering.fur = lerp(covering.fur, chick ? 0.01 : 0.012, down)
    if (down > 0.5) covering.area = 'fluff'

    const isTail = bone.name === 'tail'
    const rump = smoothstep(synsacrum[2] + 0.015, synsacrum[2] - 0.045, point[2])
    const saddle = isTail ? 0 : rump * smoothstep(-0.35, 0.25, normal[1])
    // Hens take the saddle's colour here too; its length, size, gloss and area are for cocks only.
    covering.colour = mixColor(covering.colour, colours.saddle, saddle)
    if (isCock && saddle) {
      covering.fur = lerp(covering.fur, 0.012, saddle)
      covering.size = lerp(covering.size, 0.012, saddle)
      covering.gloss = lerp(covering.gloss, 0.55, saddle)
      if (saddle > 0.5) covering.area = 'saddle'
    }
    // The tail replaces colour, shimmer and area outright, so this must come after the fluff; fur,
    // size and gloss stay as blended above.
    if (isTail) {
      covering.colour = mixColor(colours.tail, colours.saddle, 0.35)
      covering.shimmer = colours.tailShimmer
      covering.area = 'tail'
    }
    // Feathers on the flanks and below hang down, the more so the lower they face: the pull is 0.7
    // on a vertical side and 1.4 underneath.
    if (normal[1] < 0.3) {
      covering.lay = vNormalize(vAdd(covering.lay, [0, -0.7 * (1 - normal[1]), 0]))
    }
    if (covering.area === 'saddle') covering.lay = vAdd(covering.lay, [0, -1.2, 0])
    return covering
  }

  const paint: Painter = (skin) => {
    const { point, bone } = skin
    // 0 at the neck's base and 1 at the occiput, but not clamped: the chest below the base is
    // negative, which the −0.25 limit relies on. The 0.001 keeps the division finite.
    const up = (point[1] - neckBase[1]) / Math.max(0.001, occiput[1] - neckBase[1])
    const onNeck = bone.name.startsWith('neck')
    const onChest = bone.name === 'chest' && up > -0.25 && point[2] > synsacrum[2]
    return onNeck || onChest ? hackle(skin, up) : body(skin)
  }
  if (!chick) return paint
  return (skin) => ({
    ...paint(skin),
    material: MATERIAL.FUR,
    colour: chickColour(skin, colours, middle),
    fur: 0.012,
    size: 0.004,
    gloss: 0.2,
  })
}

/** How far the body faces up at a point, from −1 to 1. Folds in the plumage, as around the wings, don't count. */
function facesUp(point: Vec3, normal: Vec3, middle: Vec3): number {
  const outward = vNormalize(vSub(point, middle))
  // Where the normal strays from the outward direction, the outward one counts instead: with a dot
  // product of 0.5, a normal's −0.2 and an outward 0.6 give 0.6. The maximum below lets a fold
  // only raise the result.
  const inFold = 1 - smoothstep(0.6, 0.95, vDot(normal, outward))
  return Math.max(normal[1], lerp(normal[1], outward[1], inFold))
}

/** Dark above and pale below, some with stripes along the back. */
function chickColour({ point, normal }: BirdSkin, { fluff, body, back, stripe }: Palette, middle: Vec3) {
  const up = facesUp(point, normal, middle)
  const flank = mixColor(fluff, body, smoothstep(-0.6, 0.2, up))
  const colour = smoothstep(-0.25, 0.45, up) > 0.4 ? mixColor(flank, back, 0.7) : flank
  // Stripes go by the bare normal, not by `up`, so the sides of folds get none. They need a normal
  // above about 0.12.
  if (!stripe || smoothstep(-0.25, 0.45, normal[1]) <= 0.55) return colour
  const aside = Math.abs(point[0])
  // A pair centred 0.022 from the midline and one along it. At 0.009 aside both terms are zero,
  // which keeps a gap between them.
  const striped = smoothstep(0.012, 0.006, Math.abs(aside - 0.022)) + smoothstep(0.008, 0.003, aside)
  return mixColor(colour, stripe, 0.85 * clamp(striped, 0, 1))
}
