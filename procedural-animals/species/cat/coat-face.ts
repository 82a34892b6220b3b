/*
 * Adds the bare and finely marked parts to a paint that already has its fur: eye rims, nose, lips
 * and soles. Each maker looks up the model's shapes once and returns a function for single places,
 * which changes the paint directly. Distances are signed, so negative means inside a mark. For the
 * mouth, lipFinder measures how deep a place lies and draws the line around it, and bareLips turns
 * that depth into skin.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList, type Primitive, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vAdd, vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { eyeRimFinder } from './coat-head.ts'
import { lineOnSkin, type Line } from './coat-lines.ts'
import { strip, type CatPaint } from './coat-paint.ts'
import { isPaw, type Place } from './coat-places.ts'
import { skullOf } from './head.ts'
import type { Palette } from './palette.ts'
import type { CatParams } from './variation.ts'

type Layer = (paint: CatPaint, place: Place) => void

/** Keeps the hair of a place short, also when its surroundings are evened out. */
function trim(paint: CatPaint, fur: number): void {
  paint.fur = Math.min(paint.fur, fur)
  paint.trimmed = true
}

/**
 * Keeping the smallest distance joins marks that overlap, and a far one changes nothing.
 */
const mark = (paint: CatPaint, distance: number) => (paint.mark = Math.min(paint.mark, distance))

/** Eye rims, third eyelids, the nose, and the lines below nose and eyes. */
export function faceLayer(model: SdfModel, colours: Palette, params: CatParams): Layer {
  const toEyeRim = eyeRimFinder(model)
  const thirdLids = model.prims.filter(({ tag }) => tag === 'nictitans')
  const nose = model.prims.find(({ tag }) => tag === 'nose')!
  const lines = faceLines(skullOf(model))
  const rimmed = params.variant === 'mackerel' || params.variant === 'classic'

  return (paint, { point, normal, onHead, zone }) => {
    const toRim = toEyeRim(point)
    // Hair grows from 0.0008 at the rim to 0.005 at 4 mm from it; at 2 mm the limit is 0.0029.
    if (toRim < 0.004) trim(paint, lerp(0.0008, 0.005, smoothstep(0, 0.004, toRim)))
    if (thirdLids.some((lid) => dist(lid, ...point) < 0.0003)) strip(paint, colours.nictitans)

    const [, , z] = onHead
    if (z > 0.029 && normal[2] > -0.2 && dist(nose, ...point) < 0.0016) {
      const toLeather = noseLeather(onHead)
      if (toLeather < 0) strip(paint, colours.nose)
      else if (rimmed && toLeather < 0.0008) mark(paint, toLeather - 0.0004)
    }
    if (zone === 'head') mark(paint, lines(point, onHead))
  }
}

/** Metres to the bare part of the nose: a triangle on its point, with a round top. */
function noseLeather([x, y]: Vec3): number {
  const halfWidth = 0.0054
  const height = 0.0082
  const aside = Math.abs(x)
  // Signed distance to the slanting side, which starts from the point at y = −0.0232. The larger
  // of side and top counts, so both must be negative inside. On the midline at y = −0.019 they are
  // about −0.0023 and −0.004, which gives −0.0023: bare.
  const toSide = (aside * height - (y + 0.0232) * halfWidth) / Math.hypot(halfWidth, height)
  return Math.max(toSide, y + 0.015 + 0.0015 * (aside / halfWidth) ** 2)
}

/**
 * Points and half-widths are in millimetres, unlike the metres in faceLines: the x of 11.6 in TEAR
 * falls in its band from 0.007 to 0.015.
 */
const PHILTRUM: Line = [
  [[0, -22.6, 34.5], 0.32],
  [[0, -25.8, 33], 0.3],
  [[0, -28.5, 31], 0.26],
]
const TEAR: Line = [
  [[11.6, -1.4, 18.6], 0.34],
  [[11, -4.2, 20.4], 0.28],
  [[10.3, -7, 22], 0.12],
]

/** The groove below the nose and the lines from the inner corners of the eyes. */
function faceLines(skull: readonly Primitive[]): (point: Vec3, onHead: Vec3) => number {
  const toPhiltrum = lineOnSkin(skull, PHILTRUM)
  const toTear = lineOnSkin(skull, TEAR)
  return ([x, ...rest], [, y, z]) => {
    const aside = Math.abs(x)
    if (aside < 0.002 && z > 0.025) return toPhiltrum([x, ...rest])
    // A cheap box around the line spares most places the costly distance. The answer of 1
    // elsewhere is a whole metre, too far to affect the mark.
    const nearTear = aside > 0.007 && aside < 0.015 && y > -0.01 && y < 0.002 && z > 0.014
    return nearTear ? toTear([aside, ...rest]) : 1
  }
}

const MOUTH: Rgb = [0.42, 0.135, 0.13]
/** Below it the chin's fur closes. */
const LIPS_END = -0.0305

/** How deep a place lies between the lips, in metres; far below 0 elsewhere. It also draws their line. */
export function lipFinder(model: SdfModel): (paint: CatPaint, place: Place) => number {
  const jaw = model.forPart('jaw')
  const skull = skullOf(model)
  return (paint, { point, normal, onHead: [, y, z], zone }) => {
    const ofJaw = zone === 'jaw'
    const other = ofJaw ? skull : jaw
    const toOther = evalList(other, ...point)
    if (!ofJaw && toOther >= 0.0025) return -1
    const justOutside = vAdd(point, vScale(normal, 0.0015))
    // Steps 1.5 mm out from the skin and asks whether that spot is inside the other half of the
    // mouth. If so the value is positive, and the place is hidden when the mouth is shut.
    const covered = Math.min(-evalList(other, ...justOutside), y - LIPS_END)
    const depth = Math.min(Math.max(-0.0006 - toOther, covered), z + 0.004, ofJaw ? Infinity : y + 0.04)
    const isLine = ofJaw ? toOther < 0.001 : toOther < 0.0012 && z > 0
    if (depth <= 0 && isLine && y > LIPS_END) {
      mark(paint, toOther - (ofJaw ? 0.0005 : 0.0006))
      trim(paint, 0.0012)
    }
    return depth
  }
}

/** Bares the lips, over a width that the mesh can show. */
export function bareLips(paint: CatPaint, depth: number, { variant }: CatParams, res: number): void {
  // The change from fur to skin is spread over this width with its middle at depth 0, where the
  // material is an even mix. Places that are no longer fur, or lie more than half a width outside,
  // are left alone.
  const width = 0.002 * res
  if (paint.material !== MATERIAL.FUR || depth <= -0.5 * width) return
  const lip: Rgb = variant === 'ginger' ? [0.085, 0.04, 0.03] : [0.035, 0.025, 0.022]
  paint.material = lerp(MATERIAL.FUR, MATERIAL.NOSE, clamp(0.5 + depth / width, 0, 1))
  trim(paint, 0.0007 + 1.2 * Math.max(0, -depth))
  paint.pattern = 1
  paint.colour =
    depth > 0
      ? mixColor(lip, MOUTH, smoothstep(0, 0.0012, depth))
      : mixColor(paint.colour, lip, 0.35 * smoothstep(-0.5 * width, 0, depth))
}

/** The soles. */
export function padLayer(model: SdfModel, { pad }: Palette): Layer {
  const pads = model.prims.filter(({ tag }) => tag === 'pad' || tag === 'toe' || tag === 'carpalpad')
  return (paint, { point, normal, leg, legBone }) => {
    // The quick tests come first, so the distances to the pads are measured only for paw skin that
    // faces down and lies within 12 mm of the ground.
    if (leg <= 0.5 || !isPaw(legBone) || normal[1] >= -0.25 || point[1] >= 0.012) return
    if (pads.some((prim) => dist(prim, ...point) < 0.0007)) strip(paint, pad)
  }
}
