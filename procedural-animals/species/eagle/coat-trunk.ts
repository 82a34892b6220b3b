/*
 * Makes the painter for body, neck and the tail's root. Colour runs from the under side's to the
 * body's by how far the normal points up, and the same value thins out the blotches on top. The
 * tail's bone is handled first and returns early, since a white-headed bird whitens there along
 * the tail's axis.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { feathers, type Painter } from './covering.ts'
import type { Palette } from './palette.ts'
import type { EagleParams } from './variation.ts'

/** Body, neck and the tail's root. */
export function trunkPainter(
  { rig: { J } }: CoatContext<EagleParams>,
  { body, under, tail, plumage }: Palette,
  offset: number,
): Painter {
  const { tailBase, tailTip } = J
  const tailward = vNormalize(vSub(tailTip, tailBase))
  // Measures along the tail from its base, with noise making the border ragged. Where the noise is
  // 0.5 the white begins at 0.02, is half mixed at 0.028 and complete at 0.036.
  const whitening = (point: Vec3) => {
    const [x, y, z] = vScale(point, 70)
    const along = vDot(vSub(point, tailBase), tailward)
    return smoothstep(0.02, 0.036, along + (fbmNoise3(x + offset, y, z, 2) - 0.5) * 0.012)
  }
  return ({ point, normal, bone, backward }) => {
    const upward = smoothstep(-0.2, 0.5, normal[1])
    const colour = mixColor(under, body, upward)
    if (bone.name === 'tail') {
      const white = plumage === 'whiteHeaded'
      return feathers({
        colour: white ? mixColor(colour, tail, whitening(point)) : colour,
        fur: 0.006,
        size: 0.02,
        gloss: 0.35,
        lay: backward,
        blotched: white ? 0 : 0.6,
      })
    }
    // Feathers on the chest that don't face upward are tilted down from the backward direction, as
    // if hanging.
    const hangs = bone.name === 'chest' && normal[1] < 0.2
    return feathers({
      colour,
      fur: 0.007,
      size: 0.024,
      gloss: 0.35,
      lay: hangs ? vAdd(backward, [0, -0.7, 0]) : backward,
      blotched: 1 - 0.7 * upward,
    })
  }
}
