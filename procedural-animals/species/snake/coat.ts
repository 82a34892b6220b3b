/*
 * Turns a snake's mesh into the per-vertex arrays of its coat. The variant picks one coat builder,
 * which shares a single `surface` with the loop. `cover` then sends a vertex by its region to the
 * coat's trunk, to its jaw or to a plain skin for tongue, fangs and rattle, and the loop packs the
 * result. Both coats yield the same `Skin` shape, so the packing need not know the variant.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vDot, vectorAt, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatArrays } from '../../kit/paint.ts'
import { cornCoat } from './coat-corn.ts'
import { snakeSurface, type SnakeSurface } from './coat-places.ts'
import { rattlesnakeCoat } from './coat-rattlesnake.ts'
import { MOUTH_LINING, plainSkin, type Skin, type SnakeCoat } from './skin.ts'
import type { SnakeParams } from './variation.ts'

const FANG = hexToLinear(0xece4d0)
const BACKWARD: Vec3 = [0, 0, -1]

export function coat(context: CoatContext<SnakeParams>): CoatResult {
  const { nV, pos, nrm, regionOf, regionNames, params } = context
  const surface = snakeSurface(context)
  const { coat: own, stats } =
    params.variant === 'rattlesnake' ? rattlesnakeCoat(context, surface) : cornCoat(context, surface)
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const normal = vectorAt(nrm, vertex)
    const region = regionNames[regionOf[vertex]]
    const skin = cover(region, own, surface, vertex, vectorAt(pos, vertex), normal)
    // The part of `BACKWARD` that lies in the surface, so that the comb runs along the skin
    // towards the tail: on a back facing straight up it stays (0, 0, −1).
    arrays.comb.set(vNormalize(vSub(BACKWARD, vScale(normal, vDot(BACKWARD, normal)))), 3 * vertex)
    arrays.tint.set([...skin.colour, skin.material], 4 * vertex)
    arrays.pattern[vertex] = skin.pattern
    arrays.mark[vertex] = skin.mark
    // The fourth number tells whether there is a pattern colour; without one the skin's own colour
    // stands in, with 0.
    arrays.patternColor.set(skin.patternColour ? [...skin.patternColour, 1] : [...skin.colour, 0], 4 * vertex)
    surf.set([skin.gloss, skin.scale, skin.keel, skin.smooth], 4 * vertex)
  }
  return { ...arrays, surf, stats }
}

function cover(
  region: string,
  own: SnakeCoat,
  surface: SnakeSurface,
  vertex: number,
  point: Vec3,
  normal: Vec3,
): Skin {
  if (region === 'jaw') {
    // Outside the lining this is `false`, which spreads to nothing and leaves the jaw's own
    // values.
    const lining = isInsideJaw(point, normal, surface) && { colour: MOUTH_LINING, material: MATERIAL.MOUTH }
    return plainSkin(own.jaw.colour, { ...own.jaw, ...lining })
  }
  const place = surface.place(vertex, region === 'head')
  const scales = own.scales(place.halfWidth)
  switch (region) {
    case 'tongue':
    case 'fork':
      return plainSkin(own[region], { ...scales, material: MATERIAL.SKIN, gloss: 0.85 })
    case 'fang':
      return plainSkin(FANG, { ...scales, material: MATERIAL.KERATIN, gloss: 0.8 })
    case 'rattle':
      // The corn coat sets no `rattle`, so this region must occur only on a body whose coat does.
      return plainSkin(ringed(own.rattle!, point[2]), {
        ...scales,
        material: MATERIAL.KERATIN,
        gloss: 0.55,
      })
    default:
      return own.trunk(place)
  }
}

function isInsideJaw([x, y]: Vec3, [, up]: Vec3, { plan }: SnakeSurface): boolean {
  const { width, height } = plan.head
  return up > 0.6 && y > 0.32 * height && Math.abs(x) < 0.12 * width
}

/** Light and dark rings, 7 mm apart. */
const ringed = (colour: Rgb, z: number): Rgb =>
  mixColor(colour, [0.55 * colour[0], 0.5 * colour[1], 0.45 * colour[2]], 0.5 + 0.5 * Math.sin(-900 * z))
