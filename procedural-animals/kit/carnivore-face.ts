import { MATERIAL } from '../core/coat-kit.ts'
import { dist } from '../core/rig/sdf.ts'
import type { CoatContext } from '../core/species.ts'
import type { Rgb } from '../core/vec.ts'
import { carnivoreBare, type CarnivorePaint, type CarnivorePlace } from './carnivore-coat.ts'
import { mark, shorten } from './paint.ts'

// Bare skin in the faces of dogs, foxes and lions, and the dark lines around it. Metres.

export type FaceFeature = (paint: CarnivorePaint, place: CarnivorePlace) => void

interface BareSkin {
  /** How far from the shape skin is bare, and how far fur is short. */
  bare: number
  within: number
  fur: number
  /** Half the dark line's width around it. */
  line: number
  material: number
  colour?: Rgb
}

/** The lids' rims. */
export function eyeRims(
  { model }: CoatContext,
  { bare, within, fur, line, material, colour }: BareSkin,
): FaceFeature {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  return (paint, { point }) => {
    for (const socket of sockets) {
      const toRim = Math.abs(dist(socket, ...point))
      // Also where it is far: a coarse mesh would break the line up between a vertex inside and one that knows none.
      mark(paint, toRim - line)
      if (toRim < bare) carnivoreBare(paint, material, colour)
      else if (toRim < within) shorten(paint, fur)
    }
  }
}

/** `ahead`: on the head, from where the nose may be bare. */
export function noseLeather(
  { model }: CoatContext,
  { bare, within, fur, line, material, colour, ahead }: BareSkin & { ahead: number },
): FaceFeature {
  const nose = model.prims.find(({ tag }) => tag === 'nose')!
  return (paint, { point, onHead: [, , z] }) => {
    if (z <= 0.13) return
    const toNose = dist(nose, ...point)
    // Black leather hides the line, which a coarse mesh then can't break up; other leather lies within it.
    const inner = material === MATERIAL.NOSE ? -1 : bare - toNose
    mark(paint, Math.max(toNose - line, inner))
    if (toNose < bare && z > ahead) {
      carnivoreBare(paint, material, colour)
      paint.gloss = 0.55
    } else if (toNose < within) shorten(paint, fur)
  }
}

export function paintTeeth({ model }: CoatContext, within: number, colour: Rgb): FaceFeature {
  const teeth = model.prims.filter(({ tag }) => tag === 'canine' || tag === 'lowercanine')
  return (paint, { point }) => {
    if (!teeth.some((tooth) => dist(tooth, ...point) < within)) return
    carnivoreBare(paint, MATERIAL.KERATIN, colour)
    paint.mark = 1
  }
}
