/*
 * Paints eye rims, nose, lips, mouth and teeth over fur that is already there. Each exported
 * function gathers its shapes once and returns a `Feature`, which changes the paint in place by
 * its distance to them. The features depend on their order: the philtrum skips what the nose has
 * made bare, and the canines must come last to lie over the mouth. Distances below zero are inside
 * a shape.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList, type Primitive } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Rgb, Vec3 } from '../../core/vec.ts'
import { cover, mark, shorten } from '../../kit/paint.ts'
import { NO_MARK, type BearPaint } from './bear-paint.ts'
import type { BearPlace } from './coat-places.ts'
import type { FaceParts } from './face.ts'
import type { BearPalette } from './palette.ts'
import { hasFineFace, headCellFor } from './regions.ts'
import type { BearParams } from './variation.ts'

// What is bare on a bear's head, and the dark lines around it. Metres.

type Feature = (paint: BearPaint, place: BearPlace, parts: FaceParts) => void

const EYE_RIM = hexToLinear(0x0b0908)
const LEATHER = hexToLinear(0x25242a)
const NOSTRIL_DEPTH = hexToLinear(0x040303)
const NOSTRIL_LINING = hexToLinear(0x030202)
const NOSTRIL_EDGE = hexToLinear(0x1a1512)
const GROOVE = hexToLinear(0x2a201a)
const MOUTH = hexToLinear(0x5e2e30)
const LIPS = hexToLinear(0x1a1614)
const TEETH = hexToLinear(0xe4dac4)

const strip = (paint: BearPaint, material: number, colour: Rgb): void => {
  paint.material = material
  paint.colour = colour
  paint.fur = 0
}
/** Skin that is drawn as fur without length. */
const stripAmongFur = (paint: BearPaint, colour: Rgb): void => {
  // The material stays fur, so later steps that test only for fur would still paint here. `bare`
  // tells them apart, and has to be set after `strip`.
  strip(paint, MATERIAL.FUR, colour)
  paint.banded = 0
  paint.bare = true
}

const nearest = (shapes: readonly Primitive[], point: Vec3): number => {
  // An empty list gives 1, which is beyond every threshold used here, so a missing shape paints
  // nothing.
  let least = 1
  for (const shape of shapes) least = Math.min(least, dist(shape, ...point))
  return least
}
const tagged = ({ model }: CoatContext, tag: string) => model.prims.filter((prim) => prim.tag === tag)

export function eyeRims(context: CoatContext): Feature {
  const { Q } = context
  const sockets = tagged(context, 'eyesocket')
  // A coarse mesh would lose a thin rim.
  const rim = hasFineFace(Q) ? 0.0018 : Math.max(0.0018, 0.5 * headCellFor(Q))
  return (paint, { point }) => {
    for (const socket of sockets) {
      const toRim = dist(socket, ...point)
      // Without its sign, so the rim lies on both sides of the socket's surface.
      const away = Math.abs(toRim)
      mark(paint, away - Math.max(0.002, rim))
      if (away < rim) stripAmongFur(paint, EYE_RIM)
      else if (away < rim + 0.0015) shorten(paint, 0.003)
      else if (toRim < rim + 0.0085) {
        // With a rim of 0.0018, fur is held to 0.005 at a distance of 0.0033 and is free again at
        // 0.0103.
        shorten(paint, lerp(0.005, paint.fur, smoothstep(rim + 0.0015, rim + 0.0085, toRim)))
      }
    }
  }
}

export function nose(context: CoatContext): Feature {
  const shapes = tagged(context, 'nose')
  const nostrils = tagged(context, 'nostril')
  return (paint, { point, onHead: [x, y, z], zone }) => {
    const toNose = nearest(shapes, point)
    // Zero or less from 0.0012 to 0.0045 off the nose, which draws a line around it. Behind z 0.17
    // the distance grows, so the line fades there.
    mark(paint, Math.max(toNose - 0.0045 + Math.max(0, 0.17 - z), 0.0012 - toNose))
    const atFront = z > 0.185 && zone !== 'jaw'
    const toNostril = atFront ? nearest(nostrils, point) : 1
    if ((toNose < 0.0035 || (toNostril < 0.0028 && toNose < 0.007)) && z > 0.19) {
      leather(paint, toNose, toNostril)
      // The dark line down the middle, 0.0011 to each side. Above y -0.012 each millimetre adds
      // two to the distance, which ends it.
      mark(paint, Math.abs(x) - 0.0011 + 2 * Math.max(0, y + 0.012))
    } else if (toNose < 0.008 && z > 0.18) shorten(paint, 0.003)

    if (paint.material === MATERIAL.FUR && toNostril < 0.008) {
      const edge = smoothstep(0.008, 0.003, toNostril)
      shorten(paint, lerp(paint.fur, 0.002, edge))
      cover(paint, NOSTRIL_EDGE, 0.8 * edge)
    }
    // The edge colour above also covers lining that `leather` laid, since that counts as fur. This
    // puts the lining back: `leather` lays it only within 0.0016 of a nostril.
    if (paint.material !== MATERIAL.NOSE && toNostril < 0.0025) stripAmongFur(paint, NOSTRIL_LINING)
  }
}

function leather(paint: BearPaint, toNose: number, toNostril: number): void {
  const inside = smoothstep(0.0026, 0.0006, toNostril) * smoothstep(0.007, 0, toNose)
  if (inside > 0.5) return stripAmongFur(paint, NOSTRIL_LINING)
  strip(paint, MATERIAL.NOSE, mixColor(LEATHER, NOSTRIL_DEPTH, inside))
  // It reaches further out than the dark colour, from 0.0045 instead of 0.0026.
  paint.inNostril = Math.max(inside, smoothstep(0.0045, 0.001, toNostril))
}

/** The groove below the nose, and the middle of the upper lip. */
export function philtrum({ face, belly }: BearPalette): Feature {
  const lip = mixColor(face, belly, 0.5)
  return (paint, { onHead: [x, y, z], zone }) => {
    if (z <= 0.17 || zone === 'jaw' || paint.material !== MATERIAL.FUR || paint.bare) return
    const aside = Math.abs(x)
    const groove =
      smoothstep(0.0045, 0.0015, aside) * smoothstep(-0.046, -0.034, y) * smoothstep(-0.016, -0.026, y)
    cover(paint, GROOVE, 0.7 * groove)
    cover(paint, lip, 0.6 * smoothstep(-0.052, -0.034, y) * smoothstep(0.02, 0.006, aside))
  }
}

/** Skin that lies in the other half of the mouth is inside it. */
export function mouth({ model, Q }: CoatContext<BearParams>): Feature {
  // Teeth and carved-out shapes are no flesh, so touching them doesn't count as touching the other
  // half.
  const flesh = ({ tag, carve }: Primitive) => tag !== 'canine' && !carve
  const lower = model.forPart('jaw').filter(flesh)
  const upper = model.forPart('body').filter((prim) => prim.bone === 'head' && flesh(prim))
  // At least 1.3 mesh cells, so that a coarse mesh still has a band of lip between fur and mouth.
  const depth = Math.max(0.004, 1.3 * headCellFor(Q))
  return (paint, { point, zone }, { lips }) => {
    const ofJaw = zone === 'jaw'
    const toOther = evalList(ofJaw ? upper : lower, ...point)
    const closed = 0.0015 * lips
    // Deep inside the other half is mouth, and near its surface is lip. Outside, fur may fill 85%
    // of the gap: with `lips` at 1, a place 0.01 beyond the lip keeps at most 0.0115.
    if (toOther < -depth) strip(paint, MATERIAL.MOUTH, MOUTH)
    else if (toOther < closed) strip(paint, MATERIAL.DARK_SKIN, LIPS)
    else shorten(paint, lerp(ofJaw ? 0.005 : 0.006, 0.003, lips) + 0.85 * Math.max(0, toOther - closed))
    // With `lips` at 1 the line reaches 0.003 outside the other half. At 0 it starts only 0.004
    // inside it.
    mark(paint, toOther - 0.003 * lips + 0.004 * (1 - lips))
  }
}

export function canines(context: CoatContext): Feature {
  const teeth = tagged(context, 'canine')
  return (paint, { point }) => {
    if (nearest(teeth, point) >= 0.0015) return
    strip(paint, MATERIAL.KERATIN, TEETH)
    // The mouth has left its dark line here, which would otherwise run across the teeth.
    paint.mark = NO_MARK
  }
}
