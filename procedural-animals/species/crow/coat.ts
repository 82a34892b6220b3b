/*
 * Paints the crow's skin: for a point it picks the painter of the body part, gets its plumage and
 * then mottles the colour. Palette, distances, wing normals and lays are worked out once per bird,
 * outside the function that birdCoat receives, and the painters keep them in closures. The head
 * and lower bill painters come from coat-head.ts, which takes back just the Painter type, so the
 * two modules form no cycle at run time.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vAdd, vDot, vNormalize, type Rgb, type Vec3 } from '../../core/vec.ts'
import { boneDirection } from '../../kit/anatomy.ts'
import {
  bare,
  birdCoat,
  distanceToShapes,
  wingLay,
  type BirdPart,
  type BirdSkin,
  type Plumage,
} from '../../kit/bird-coat.ts'
import { wingNormal } from '../../kit/bird-sculpt.ts'
import { mottled } from '../../kit/paint.ts'
import { headPainter, lowerBillPainter } from './coat-head.ts'
import { palette, type Palette } from './palette.ts'
import type { CrowParams } from './variation.ts'

export type Painter = (skin: BirdSkin) => Plumage

export function coat(context: CoatContext<CrowParams>): CoatResult {
  const colours = palette(context.params)
  const leg = legPainter(context, colours)
  const painters: Readonly<Record<BirdPart, Painter>> = {
    bill: lowerBillPainter(context, colours),
    head: headPainter(context, colours),
    foot: leg,
    thigh: leg,
    wing: wingPainter(context, colours),
    trunk: (skin) => paintTrunk(skin, colours),
  }
  return birdCoat(context, (skin) => {
    const plumage = painters[skin.part](skin)
    return { ...plumage, colour: mottled(plumage.colour, skin.point, 40, [0.1, 0.1, 0.08]) }
  })
}

/** Scales from the shank down, and feathers above it. */
function legPainter({ model }: CoatContext<CrowParams>, { leg, claw, under, shimmer }: Palette): Painter {
  const toScales = distanceToShapes(model, 'tarsus', 'toe', 'pad', 'shank')
  const toClaw = distanceToShapes(model, 'claw')
  const trousers: Plumage = {
    material: MATERIAL.FEATHER,
    colour: under,
    fur: 0.004,
    size: 0.008,
    gloss: 0.4,
    shimmer: 0.2 * shimmer,
    mark: 1,
    lay: [0, -1, -0.2],
  }
  return ({ point, part, bone }) => {
    // The part counts as well as the distance: a thigh point turns to scales within 0.0008 of the
    // scaly shapes, but a foot point gets no feathers however far off it is.
    if (part === 'thigh' && toScales(point) >= 0.0008) return trousers
    const lay: Vec3 = bone.name.startsWith('toe') ? boneDirection(bone) : [0, -1, 0]
    if (toClaw(point) < 0.0004) return { ...bare(MATERIAL.KERATIN, claw, 0.65), lay }
    return { ...bare(MATERIAL.SCALES, leg, 0.35), size: 0.0022, lay }
  }
}

function wingPainter({ rig }: CoatContext<CrowParams>, { body, under, shimmer }: Palette): Painter {
  const normals = { L: wingNormal(rig.J, 'L'), R: wingNormal(rig.J, 'R') }
  // Keyed by the bone objects themselves, so a wing point must carry one of these same objects;
  // another bone finds no lay.
  const lays = new Map(
    rig.BONES.filter(({ name }) => /^(humerus|ulna|hand)/.test(name)).map((bone) => [
      bone,
      wingLay(rig.J, bone),
    ]),
  )
  return ({ normal, bone }) => {
    const above = vDot(normal, normals[bone.side!]) >= 0
    return {
      material: MATERIAL.FEATHER,
      colour: above ? body : under,
      fur: 0.0025,
      size: 0.009,
      gloss: 0.55,
      shimmer: above ? shimmer : 0.25 * shimmer,
      mark: 1,
      lay: lays.get(bone)!,
    }
  }
}

function paintTrunk({ point, normal, bone, backward }: BirdSkin, colours: Palette): Plumage {
  const [, y, z] = point
  const up = smoothstep(-0.2, 0.5, normal[1])
  // Shimmer falls twice with up: to 0.2 * 0.45 = 0.09 of the palette's on the underside, against
  // 0.7 on the back.
  const shimmer = colours.shimmer * lerp(0.2, 0.7, up) * lerp(0.45, 1, up)
  const grey = colours.isHooded ? greyShare(point) : 0
  const black: Rgb = mixColor(colours.under, colours.body, up)
  const isBreast = bone.name === 'chest' && z > 0.04 && normal[1] < 0.2
  return {
    material: MATERIAL.FEATHER,
    colour: mixColor(black, mixColor(colours.greyUnder, colours.grey, up), grey),
    fur: lerp(0.004, 0.003, up),
    size: y > 0.2 && z > 0.03 ? 0.008 : 0.012,
    gloss: lerp(0.22, 0.6, up),
    shimmer: lerp(shimmer, 0.05, grey),
    mark: 1,
    lay: isBreast ? vNormalize(vAdd(backward, [0, -0.8, 0])) : backward,
  }
}

/** A hooded crow is grey but for its hood and bib, and its tail. */
function greyShare([, y, z]: Vec3): number {
  // The edge of the hood sinks towards the front. At y 0.19 and z 0.07 the sum is 0.19 + 0.25 *
  // 0.04 = 0.2, full hood, so no grey; at the same y and z 0 the second factor is 0 and the skin
  // is grey.
  const hood = smoothstep(0.17, 0.2, y + 0.25 * Math.max(0, z - 0.03)) * smoothstep(0.03, 0.06, z)
  return (1 - hood) * smoothstep(-0.105, -0.08, z)
}
