/*
 * Makes the painters for legs and wings. The leg's painter tries feathered thigh, then feathered
 * tarsus, and leaves the remainder to scales and claws, so the order of its tests matters. The
 * wing's painter looks up directions prepared once per side and per bone, then tells the upper
 * surface from the lower by the normal.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot } from '../../core/vec.ts'
import { boneDirection } from '../../kit/anatomy.ts'
import { distanceToShapes, wingLay } from '../../kit/bird-coat.ts'
import { wingNormal } from '../../kit/bird-sculpt.ts'
import { bareSkin, feathers, type Painter } from './covering.ts'
import { GOLDEN_FEATHERS, type Palette } from './palette.ts'
import type { EagleParams } from './variation.ts'

const CLAW = hexToLinear(0x161616)

export function legPainter({ model }: CoatContext<EagleParams>, { under, boot, leg }: Palette): Painter {
  const toScales = distanceToShapes(model, 'tarsus', 'toe', 'pad')
  const toFeathers = distanceToShapes(model, 'cuff', 'boot', 'trousers')
  const toClaw = distanceToShapes(model, 'claw')
  return ({ point, part, bone }) => {
    const scalesAway = toScales(point)
    // A thigh vertex within 0.001 of the scaled shapes falls through to the tests below, which
    // keeps the joint between feathers and scales on the shapes themselves.
    if (part === 'thigh' && scalesAway >= 0.001) {
      return feathers({
        colour: mixColor(under, boot, 0.5),
        fur: 0.009,
        size: 0.016,
        gloss: 0.28,
        lay: [0, -1, -0.15],
        blotched: 0.7,
      })
    }
    // Feathers must be nearer by more than 0.0015, so close calls become scales: with feathers at
    // 0.001 and scales at 0.002, the point is scaled.
    if (bone.name.startsWith('tarsus') && toFeathers(point) < scalesAway - 0.0015) {
      return feathers({
        colour: boot,
        fur: 0.007,
        size: 0.012,
        gloss: 0.3,
        lay: [0, -1, 0.1],
        blotched: 0.5,
      })
    }
    const isToe = bone.name.startsWith('toe')
    const isClaw = toClaw(point) < 0.0008
    // The size comes after the spread because it must replace the one bareSkin sets.
    return {
      ...bareSkin(
        isClaw ? MATERIAL.KERATIN : MATERIAL.SCALES,
        isClaw ? CLAW : leg,
        isClaw ? 0.7 : 0.4,
        isToe ? boneDirection(bone) : [0, -1, 0],
      ),
      size: isToe ? 0.0045 : isClaw ? 0 : 0.006,
    }
  }
}

export function wingPainter(
  { rig: { J, BONES } }: CoatContext<EagleParams>,
  { body, under, plumage }: Palette,
): Painter {
  const normals = { L: wingNormal(J, 'L'), R: wingNormal(J, 'R') }
  // Keyed by the bone object itself, so the painter must be given the same objects that BONES
  // holds.
  const lays = new Map(
    BONES.filter(({ name }) => /^(humerus|ulna|hand)/.test(name)).map((bone) => [bone, wingLay(J, bone)]),
  )
  // Expects a bone with a side and a name matched above. Both exclamation marks merely silence the
  // compiler, so a new wing bone has to be added to the pattern too.
  return ({ normal, bone }) => {
    const upward = vDot(normal, normals[bone.side!])
    // Golden eagles get paler edges on the upper surface, at most 0.22 of the mix; an upward value
    // of 0.5 gives 0.11. For other plumages 0 leaves the body's colour.
    const edged = plumage === 'golden' ? 0.22 * smoothstep(0.2, 0.8, upward) : 0
    return feathers({
      colour: upward < 0 ? under : mixColor(body, GOLDEN_FEATHERS.covertEdge, edged),
      fur: 0.005,
      size: 0.018,
      gloss: 0.35,
      lay: lays.get(bone)!,
      blotched: upward < 0 ? 1 : 0,
    })
  }
}
