/*
 * Paints the parts of the face where fur gives way to bare skin: eye rims, nose leather and the
 * groove below the nose. `eyeRims` and `noseLeather` gather the matching shapes of the model once
 * and return a function to run for each vertex. That function changes the paint it is handed,
 * whose material and fur length must already be set. Distances to the shapes decide what is bare,
 * where fur is short and where a dark line runs.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { dist } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { carnivoreBare, type CarnivorePaint, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { cover, mark, shorten } from '../../kit/paint.ts'
import { line } from './coat-body.ts'
import { HEAD_SCALE } from './head.ts'
import { fromNoseFront, nosePadPoint, toNostril } from './nose.ts'
import { FIXED } from './palette.ts'
import { eyePatchFor, headCellFor } from './regions.ts'

/** Bare skin of the face, and the dark lines around it. */
export type Feature = (paint: CarnivorePaint, place: CarnivorePlace, vertex: number) => void

/** A line's width that a mesh with cells of this size can still show. */
export const visibleWidth = (width: number, cell: number): number => Math.max(width, 0.5 * cell)

export function eyeRims({ model, Q }: CoatContext): Feature {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const width = visibleWidth(0.0019, eyePatchFor(Q)?.h ?? headCellFor(Q))
  return (paint, { point }) => {
    for (const socket of sockets) {
      const toRim = Math.abs(dist(socket, ...point))
      // Negative within the line. With cells of 0.005 it reaches 0.0025 to either side of the rim
      // instead of 0.0019.
      mark(paint, toRim - width)
      // Beyond the bare rim the length handed to `shorten` starts at 0.0015 and grows from a
      // distance of 0.0045 on: at 0.0145 it is 0.0095.
      if (toRim < 0.0016) carnivoreBare(paint, MATERIAL.DARK_SKIN)
      else shorten(paint, 0.0015 + 0.8 * Math.max(0, toRim - 0.0045))
    }
  }
}

/** On the head, the lower end of the nose's leather. */
const NOSE_BOTTOM = nosePadPoint(0, -0.0122, 0.0005)[1] - 0.0019

export function noseLeather({ model, Q }: CoatContext): Feature {
  const pads = model.prims.filter(({ tag }) => tag === 'nose' || tag === 'nosetop')
  const cell = headCellFor(Q)
  const rimWidth = visibleWidth(0.0012, cell)
  /** Coarse meshes round the nostrils off. */
  const rounded = cell ** 2 / 0.0304

  const leather = (paint: CarnivorePaint, { onHead }: CarnivorePlace) => {
    carnivoreBare(paint, MATERIAL.NOSE, FIXED.nose)
    paint.gloss = 0.55
    const [x, y] = fromNoseFront(onHead)
    // Taking `rounded` off widens the opening: cells of 0.004 move its edge out by about 0.0005.
    const nostril = toNostril(x, y) * HEAD_SCALE - rounded
    mark(paint, nostril)
    // Full from 0.0008 to 0.0012 outside the nostril and gone by 0.0032. A `smoothstep` with its
    // larger edge first falls instead of rising.
    const rim =
      smoothstep(0, 0.0008, nostril) * smoothstep(0.0032, 0.0012, nostril) * smoothstep(-0.0076, -0.0026, y)
    const groove =
      smoothstep(0.0045, 0.002, Math.abs(x)) *
      smoothstep(-0.0101, -0.0066, y) *
      smoothstep(0.0024, -0.0016, y)
    cover(paint, FIXED.noseRim, 0.9 * Math.max(rim, 0.7 * groove))
  }

  /** The groove from the nose to the lip. */
  const philtrum = (paint: CarnivorePaint, { onHead: [x, y, z] }: CarnivorePlace) => {
    if (z <= 0.125) return
    const aside = Math.abs(x)
    const above = y - NOSE_BOTTOM
    if (above > 0) {
      if (Q.res > 1.3) return
      // Widest at the leather's lower end and closed 0.0035 above it; with cells of 0.004 it
      // starts at 0.0025.
      const width = 0.0009 * smoothstep(0.0035, 0, above) + 0.4 * cell * smoothstep(0.0035, 0.0015, above)
      mark(paint, aside - width)
      return
    }
    const groove = line(aside, 0, 0.0016) * smoothstep(-0.008, -0.0015, above)
    // Leaves alone what is already bare, which is why the leather is painted before this.
    if (groove <= 0.01 || paint.material !== MATERIAL.FUR) return
    cover(paint, FIXED.philtrum, 0.85 * groove)
    shorten(paint, lerp(paint.fur, 0.0025, groove))
  }

  return (paint, place) => {
    const z = place.onHead[2]
    const toNose = Math.min(...pads.map((pad) => dist(pad, ...place.point)))
    if (toNose < 0.0022 && z > 0.135) leather(paint, place)
    else {
      if (toNose < 0.005 && z > 0.13) shorten(paint, 0.0035)
      // Ahead of z 0.13 this is the plain distance to the rim. Behind it the distance is padded so
      // that the line runs out: at 0.12 it is 0.04 larger.
      mark(paint, toNose - rimWidth + 4 * Math.max(0, 0.13 - z))
    }
    philtrum(paint, place)
  }
}
