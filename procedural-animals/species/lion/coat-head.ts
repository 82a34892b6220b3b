import { MATERIAL, mixColor, taperedPolylineDistance } from '../../core/coat-kit.ts'
import { dist, evalList, type Primitive } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { mirrorX, vLength, vSub, type Vec3 } from '../../core/vec.ts'
import { carnivoreBare, carnivoreFur, type CarnivorePaint } from '../../kit/carnivore-coat.ts'
import { eyeRims, paintTeeth } from '../../kit/carnivore-face.ts'
import { cover, mark, mirroredBlob, shorten } from '../../kit/paint.ts'
import type { Painter } from './coat-body.ts'
import type { Place } from './coat-places.ts'
import { GRID_STEP } from './head.ts'
import type { Palette } from './palette.ts'
import type { LionParams } from './variation.ts'
import { muzzleSurface, whiskerRoots } from './whiskers.ts'

type Feature = (paint: CarnivorePaint, place: Place) => void

export function headPainter(context: CoatContext<LionParams>, colours: Palette): Painter {
  const { params } = context
  const features: Feature[] = [
    eyeRims(context, {
      bare: 0.0024,
      within: 0.0065,
      fur: 0.002,
      line: 0.0034,
      material: MATERIAL.DARK_SKIN,
    }),
    nose(context, colours),
    whiskerDots(context),
    mouth(context, colours),
    paintTeeth(context, 0.0012, colours.tooth),
  ]
  return (place) => {
    const { onFace, normal, region, noise } = place
    const [, , z] = onFace
    const paint = carnivoreFur(colours.face, faceFur(onFace))
    cover(paint, colours.crown, smoothstep(-0.3, -0.9, z) * smoothstep(0, 0.6, normal[1]))
    cover(paint, colours.eyePatch, 0.55 * aroundEyes(onFace))
    cover(paint, colours.browMark, 0.4 * mirroredBlob(onFace, [0.3, 0.42, 0], [0.1, 0.2, 0.3]))
    cover(paint, colours.muzzle, clamp(muzzlePale(onFace) + 0.1 * noise.coarse, 0, 1))
    const below = smoothstep(-1.1, -1.5, onFace[1]) * smoothstep(-0.1, -0.7, normal[1])
    const chin = region === 'jaw' ? 1 : below * (params.mane ? smoothstep(-0.6, 0.2, z) : 1)
    cover(paint, colours.chin, chin)
    cover(paint, colours.tear, 0.75 * smoothstep(0.05, -0.03, toTear(onFace)))
    for (const feature of features) feature(paint, place)
    return paint
  }
}

// The face's places are told on the head's grid.

const aroundEyes = (onFace: Vec3) =>
  Math.max(
    mirroredBlob(onFace, [0.6, -0.34, 0], [0.36, 0.17, 0.32]),
    0.35 * mirroredBlob(onFace, [0.55, 0.36, -0.05], [0.25, 0.12, 0.3]),
  )

const muzzlePale = (onFace: Vec3) =>
  Math.max(
    mirroredBlob(onFace, [0.36, -1.2, 0.55], [0.34, 0.32, 0.6]),
    mirroredBlob(onFace, [0, -1.25, 0.95], [0.35, 0.2, 0.4]),
  )

/** From the inner corner of the left eye. */
const TEAR: readonly Vec3[] = [
  [0.31, -0.1, 0.1],
  [0.29, -0.26, 0.2],
  [0.31, -0.45, 0.26],
]
const TEAR_WIDTHS = [0.05, 0.04, 0.01]

const toTear = ([x, ...rest]: Vec3) => taperedPolylineDistance([Math.abs(x), ...rest], TEAR, TEAR_WIDTHS)

/** Short in front, longer on the cheeks and toward the neck. */
function faceFur([x, y, z]: Vec3): number {
  const cheeks = smoothstep(0.55, 0.95, Math.abs(x)) * smoothstep(0, -0.5, y) * smoothstep(-0.3, -0.9, z)
  return Math.max(
    lerp(0.005, 0.003, smoothstep(0, 0.7, z)),
    0.012 * cheeks,
    0.011 * smoothstep(-0.8, -1.6, z),
  )
}

/** Where the nose's leather is widest and ends: its edges, from below upward. */
const LEATHER = { foot: -1.16, wings: -0.86, top: -0.7, halfWidths: [0.05, 0.37] } as const

/** Metres to the bare part of the nose: broad at the nostrils' wings, narrow at the lip. */
function toLeather([x, y]: Vec3): number {
  const aside = Math.abs(x)
  const halfWidth = lerp(...LEATHER.halfWidths, smoothstep(LEATHER.foot, LEATHER.wings, y))
  const top = LEATHER.top - 0.8 * aside * aside
  return GRID_STEP * Math.max(aside - halfWidth, y - top, LEATHER.foot - y)
}

/** Pink leather with a dark rim. */
function nose({ model, Q }: CoatContext<LionParams>, colours: Palette): Feature {
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  // The border runs smoothly through triangles whose corners are partly leather.
  const border = 0.0025 * Q.res
  return (paint, { point, onFace }) => {
    if (onFace[2] < 0.8) return
    const outside = toLeather(onFace)
    const leather = clamp(0.5 - outside / border, 0, 1)
    if (outside < 0.01) shorten(paint, 0.002)
    if (!leather) return
    const inNostril = smoothstep(0.004, 0.001, Math.min(...nostrils.map((prim) => dist(prim, ...point))))
    const rimmed = mixColor(colours.nosePink, colours.noseDark, 0.8 * smoothstep(-0.006, 0, outside))
    const colour = mixColor(rimmed, colours.nostril, inNostril)
    carnivoreBare(paint, lerp(MATERIAL.FUR, MATERIAL.NOSE, leather), mixColor(paint.colour, colour, leather))
    paint.gloss = 0.4 * leather
  }
}

/** A dark dot at each whisker's root. Coarse meshes would smear them. */
function whiskerDots(context: CoatContext<LionParams>): Feature {
  const { params, Q } = context
  if (Q.res > 1.35) return () => {}
  const rootOf = muzzleSurface(context)
  const dots = whiskerRoots(params.coatSeed).map((root) => ({
    at: root.side === 1 ? rootOf(root) : mirrorX(rootOf(root)),
    radius: root.radius,
  }))
  return (paint, { point, onFace: [, y, z] }) => {
    if (z < 0.5 || y > -0.8) return
    for (const { at, radius } of dots) mark(paint, vLength(vSub(point, at)) - radius)
  }
}

/** Its inside, the tongue, and dark lips. Metres. */
function mouth({ model }: CoatContext<LionParams>, colours: Palette): Feature {
  const flesh = ({ tag, carve }: Primitive) => !carve && tag !== 'mane'
  const lower = model.forPart('jaw').filter(flesh)
  const upper = model
    .forPart('body')
    .filter((prim) => (prim.bone === 'head' || prim.bone.startsWith('lip')) && flesh(prim))
  const tagged = (tag: string) => model.forPart('jaw').find((prim) => prim.tag === tag)!
  const tongue = tagged('tongue')
  const floor = tagged('mouth')
  return (paint, { point, onFace: [, , z], region }) => {
    const ofJaw = region === 'jaw'
    const toOther = evalList(ofJaw ? upper : lower, ...point)
    // The hollow around the tongue is deeper than the muzzle reaches.
    const inside = ofJaw ? toOther < 0 || dist(floor, ...point) < 0.004 : toOther < 0.002
    if (inside) {
      const isTongue = ofJaw && dist(tongue, ...point) < 0.002
      carnivoreBare(paint, MATERIAL.MOUTH, isTongue ? colours.tongue : colours.mouth)
      // The lips' line goes on over their edge, or pale fur would show between it and the mouth.
      if (!isTongue) mark(paint, Math.max(toOther - 0.0045, -toOther - 0.008))
      return
    }
    // Cheeks have no lips.
    const lip = ofJaw ? 1 : smoothstep(-0.4, -0.1, z)
    mark(paint, lerp(1, toOther - 0.0045, lip))
    if (toOther < 0.008) shorten(paint, lerp(paint.fur, 0.003, lip))
  }
}
