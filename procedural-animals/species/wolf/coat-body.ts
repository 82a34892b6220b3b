import { mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vectorAt, vScale, vSub } from '../../core/vec.ts'
import {
  carnivoreFur,
  tailUpFinder,
  type CarnivorePaint,
  type CarnivorePlace,
} from '../../kit/carnivore-coat.ts'
import { cover } from '../../kit/paint.ts'
import type { Palette } from './palette.ts'
import type { WolfParams } from './variation.ts'

export type Painter = (place: CarnivorePlace, vertex: number) => CarnivorePaint

/** A soft line: 1 where `x` is `at`. */
export const line = (x: number, at: number, width: number): number => Math.exp(-(((x - at) / width) ** 2))

export function bodyPainter({ params }: CoatContext<WolfParams>, colours: Palette): Painter {
  const seed = params.coatSeed % 997
  /** Around 0, from −0.5 to 0.5: how uneven long fur is. */
  const tufts = (place: CarnivorePlace) => {
    const [x, y, z] = vScale(place.point, 16)
    return valueNoise3(x + seed, y, z) - 0.5
  }
  return (place) => {
    const paint = carnivoreFur(colours.flank, 0, { wool: 0.45 })
    if (place.zone === 'neck') paintNeck(paint, place, colours, params.ruff * (1 + 0.16 * tufts(place)))
    else paintTrunk(paint, place, colours, params, 1 + 0.14 * tufts(place))
    if (place.leg) paintLeg(paint, place, colours, params)
    return paint
  }
}

function paintTrunk(
  paint: CarnivorePaint,
  { point: [, y, z], normal: [, up, nz], noise: { coarse }, belly }: CarnivorePlace,
  colours: Palette,
  { saddle, ruff }: WolfParams,
  tufts: number,
): void {
  const { banded } = colours
  const back = smoothstep(-0.2, 0.55, up + 0.35 * coarse + 0.3 * saddle + 0.15 * smoothstep(0.62, 0.72, y))
  const saddled = back * smoothstep(0.34, 0.24, z) * smoothstep(-0.42, -0.3, z)
  paint.colour = mixColor(colours.lowFlank, colours.flank, smoothstep(-0.3, 0.3, up + 0.2 * coarse))
  paint.banded = lerp(0.7 * banded.flank, banded.flank, smoothstep(-0.3, 0.3, up))
  cover(paint, colours.saddle, 0.92 * saddled)
  paint.banded = lerp(paint.banded, banded.saddle, saddled)

  // A dark cape ends behind the shoulders, and a pale band follows its edge.
  const fromEdge = z - (0.37 + 0.55 * (0.66 - y))
  const cape = line(fromEdge + 0.04 * coarse, 0, 0.045) * smoothstep(0.45, 0.58, y)
  const paleBand = line(fromEdge, 0.075, 0.04) * smoothstep(0.5, 0.6, y) * smoothstep(0.66, 0.6, y)
  cover(paint, colours.capePale, 0.55 * paleBand * (1 - back))
  cover(paint, colours.cape, 0.75 * cape)
  paint.banded = lerp(paint.banded, banded.cape, cape)

  const rump = smoothstep(-0.33, -0.4, z) * smoothstep(-0.2, -0.7, nz) * smoothstep(0.66, 0.55, y)
  cover(paint, colours.rump, 0.85 * rump)
  cover(paint, colours.belly, belly)
  paint.banded *= (1 - 0.7 * rump) * (1 - belly)

  const withers = smoothstep(0.1, 0.3, z) * smoothstep(0.45, 0.9, up)
  const coat = Math.max(lerp(0.03, 0.042, smoothstep(0.2, 0.85, up)) * tufts, 0.058 * ruff * withers)
  paint.fur = lerp(coat, 0.022, smoothstep(0.3, 0.9, belly))
  if (z < -0.3) paint.fur = Math.max(paint.fur, 0.04 * rump)
}

function paintNeck(
  paint: CarnivorePaint,
  { normal: [, up], noise: { coarse }, belly }: CarnivorePlace,
  { banded, mane, maneDark, throat }: Palette,
  long: number,
): void {
  const nape = smoothstep(0.1, 0.85, up + 0.25 * coarse)
  const collar = line(belly + 0.2 * coarse, 0.35, 0.18) * (1 - nape)
  const dark = mixColor(mixColor(mane, maneDark, 0.8 * nape), maneDark, 0.45 * collar)
  paint.colour = mixColor(dark, throat, smoothstep(0.35, 0.8, belly))
  paint.banded = lerp(0.7 * banded.mane, banded.mane, nape) * (1 - smoothstep(0.3, 0.7, belly))
  paint.fur = lerp(0.064, 0.05, belly) * long
}

function paintLeg(
  paint: CarnivorePaint,
  { point: [, y], normal: [nx, , nz], belly, front, foot, leg }: CarnivorePlace,
  colours: Palette,
  { legLine }: WolfParams,
): void {
  const own = mixColor(colours.legOuter, colours.legInner, smoothstep(0.1, 0.7, belly))
  const blended = mixColor(own, paint.colour, 0.6 * smoothstep(0.32, 0.5, y))
  // Down the front of the forelegs.
  const lined =
    front && legLine > 0
      ? legLine *
        smoothstep(0.35, 0.8, nz) *
        smoothstep(0.08, 0.14, y) *
        smoothstep(0.34, 0.26, y) *
        smoothstep(0.3, -0.2, Math.abs(nx))
      : 0
  const colour = foot ? colours.paw : mixColor(blended, colours.legLine, lined)
  const behind = front
    ? 0.02 * smoothstep(-0.2, -0.8, nz) * smoothstep(0.14, 0.3, y)
    : 0.048 * smoothstep(-0.1, -0.7, nz) * smoothstep(0.24, 0.45, y)
  const fur = foot ? 0.004 : Math.max(lerp(0.008, 0.024, smoothstep(0.1, 0.42, y)), behind)
  cover(paint, colour, leg)
  paint.banded = lerp(paint.banded, colours.banded.leg * smoothstep(0.15, 0.45, y), leg)
  paint.fur = lerp(paint.fur, fur, leg)
}

export function tailPainter(context: CoatContext<WolfParams>, colours: Palette): Painter {
  const upOf = tailUpFinder(context)
  return ({ normal, noise: { coarse }, tail }, vertex) => {
    const up = vDot(normal, upOf(vertex))
    const top = smoothstep(-0.15, 0.35, up + 0.25 * coarse)
    const gland = line(tail, 0.3, 0.075) * smoothstep(0.2, 0.75, up)
    const tip = smoothstep(0.76, 0.84, tail + 0.03 * coarse)
    const hair = mixColor(mixColor(colours.tailUnder, colours.tailTop, top), colours.gland, 0.7 * gland)
    const fur = lerp(0.04, 0.05, smoothstep(0.1, 0.5, tail)) + 0.016 * smoothstep(0.7, 1, tail)
    const banded = colours.banded.tail * top * (1 - tip)
    return carnivoreFur(mixColor(hair, colours.tailTip, tip), fur, { wool: 0.45, banded })
  }
}

export function earPainter({ model }: CoatContext<WolfParams>, colours: Palette): Painter {
  // The first plate of each ear, at its base.
  const [left, right] = ['earL', 'earR'].map((group) => {
    const { P } = model.prims.find((prim) => prim.group === group)!
    const [at, across, along, face] = [0, 1, 2, 3].map((row) => vectorAt(P, row))
    return { at, across, along, face }
  })
  return ({ point, normal }) => {
    const { at, across, along, face } = point[0] > 0 ? left : right
    const from = vSub(point, at)
    const up = vDot(from, along) / 0.075
    const aside = Math.abs(vDot(from, across)) / (0.03 * Math.max(0.3, 1 - up))
    const base = 1 - smoothstep(0, 0.4, up)
    const facing = vDot(normal, face)
    const banded = 0.5 * colours.banded.head
    if (facing > 0.3) {
      const inner = mixColor(colours.earBack, colours.earInner, smoothstep(0.3, 0.75, facing))
      const fur = lerp(0.012 * (1 - smoothstep(0.5, 1, up)), 0.02, base)
      return carnivoreFur(mixColor(inner, colours.earRim, 0.6 * smoothstep(0.78, 1, aside)), fur, { banded })
    }
    const rim = Math.max(smoothstep(0.7, 1, aside), smoothstep(0.7, 0.95, up))
    return carnivoreFur(mixColor(colours.earBack, colours.earRim, 0.85 * rim), lerp(0.007, 0.02, base), {
      banded,
    })
  }
}
