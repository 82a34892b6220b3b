import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, vLength, vSub } from '../../core/vec.ts'
import { cover } from '../../kit/paint.ts'
import { noiseAt } from './coat-body.ts'
import { drawLine, type FrogPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { MARBLE, MOUTH, type Palette } from './palette.ts'
import { tympanumSpec } from './tympanum.ts'
import type { FrogParams } from './variation.ts'

/** Greener toward the mouth, with a light lip. */
export function paintFace(paint: FrogPaint, { onHead: [, y, z], up, zone }: Place, colours: Palette): void {
  if (zone === 'limb') return
  const lip = smoothstep(-0.012, -0.018, y) * smoothstep(-0.03, -0.02, y)
  const face = mixColor(colours.head, colours.lip, 0.8 * lip + 0.2 * smoothstep(0.02, 0.035, z))
  const ahead = smoothstep(-0.05, -0.022, z) * smoothstep(-0.5, 0.3, up)
  cover(paint, face, (zone === 'throat' ? 0.4 : 1) * ahead)
  paint.relief = lerp(0.0008, 0.0011, smoothstep(-0.2, 0.6, up))
}

/** A male bullfrog's is yellow. It fades where the throat passes into chest and arms. */
export function paintThroat(
  paint: FrogPaint,
  { zone, up, ofHead }: Place,
  { throatM, throatF }: Palette,
  { sex }: FrogParams,
): void {
  const below = zone === 'throat' ? smoothstep(0.2, -0.4, up) : smoothstep(-0.2, -0.6, up)
  const share = below * (zone === 'jaw' ? 1 : ofHead)
  cover(paint, sex === 'male' ? throatM : throatF, share)
  paint.relief = lerp(paint.relief, 0.0006, share)
  paint.gloss = lerp(paint.gloss, 0.7, share)
}

/** Grey veins under a female bullfrog's chin. */
export function marbleThroat(paint: FrogPaint, { zone, up, point }: Place, params: FrogParams): void {
  if (params.sex === 'male' || params.variant === 'common-frog') return
  if ((zone !== 'throat' && zone !== 'jaw') || up >= -0.2) return
  cover(paint, mixColor(paint.colour, MARBLE, 0.5), 0.6 * smoothstep(0.55, 0.65, noiseAt(point, 260, 3)))
}

/** The ear drums, with the folds over them. */
export function earPainter({ model, params }: CoatContext<FrogParams>, colours: Palette): Painter {
  const male = params.sex === 'male'
  const { radius } = tympanumSpec(params)
  const drums = model.prims.filter(({ tag }) => tag === 'tympanum').map(({ P }) => vectorAt(P, 0))
  const folds = model.prims.filter(({ tag }) => tag === 'stfold')

  function drumColour(away: number) {
    const { tymp, flank, head } = colours
    if (!male) return tymp
    const ring = smoothstep(0.55 * radius, 0.8 * radius, away) * (1 - smoothstep(0.85 * radius, radius, away))
    const ringed = mixColor(tymp, mixColor(tymp, flank, 0.6), ring)
    return mixColor(ringed, mixColor(tymp, head, 0.35), smoothstep(0.3 * radius, 0.1 * radius, away))
  }

  return (paint, { point, zone }) => {
    if (zone !== 'head' && zone !== 'body') return
    for (const drum of drums) {
      const away = vLength(vSub(point, drum))
      if (away >= radius + 0.002) continue
      const inside = smoothstep(radius + 0.0012, radius - 0.0004, away)
      cover(paint, drumColour(away), inside)
      paint.relief = lerp(paint.relief, 0.0005, inside)
      paint.gloss = lerp(paint.gloss, 0.95, inside)
      const toRim = Math.abs(away - radius)
      if (toRim < 0.0012) drawLine(paint, toRim - 0.0004 + (male ? 0.0003 : 0))
    }
    const toFold = Math.min(...folds.map((fold) => dist(fold, ...point)))
    if (toFold < 0.0015) {
      cover(paint, mixColor(paint.colour, colours.lip, 0.4), 0.5 * smoothstep(0.0015, 0, toFold))
    }
  }
}

/** Metres inside the mouth from which its lining shows. */
const LINED = 0.0022

/** Where head and jaw meet: a dark line outside, and the mouth's lining within. */
export function mouthPainter({ model }: CoatContext<FrogParams>, { lipline, belly }: Palette): Painter {
  const jaw = model.forPart('jaw')
  const skull = model.forPart('body').filter(({ bone, carve }) => bone === 'head' && !carve)
  const palate = model.prims.find(({ tag }) => tag === 'palate')!

  /** `lip`: how far out the line reaches. True where the mouth's inside has taken over. */
  function lineMouth(paint: FrogPaint, depth: number, lip: number): boolean {
    // No limit on either side: coarse meshes would tear the line there.
    drawLine(paint, Math.max(depth - lip, -LINED - depth))
    if (depth >= -0.0004) return false
    if (depth < -LINED) Object.assign(paint, { colour: MOUTH, material: MATERIAL.MOUTH })
    else paint.colour = lipline
    return true
  }

  return (paint, { point, up, zone, onSac }) => {
    if (zone === 'head') {
      if (!onSac) lineMouth(paint, evalList(jaw, ...point), 0.0002)
    } else if (zone === 'jaw') {
      // Below the hollowed head the jaw shows its skin.
      const depth = Math.max(evalList(skull, ...point), -dist(palate, ...point))
      if (!lineMouth(paint, depth, 0.0006)) cover(paint, belly, 0.35 * smoothstep(-0.3, 0.2, up))
    }
  }
}

/** Rings around eyes and nostrils. */
export function rimPainter({ model }: CoatContext<FrogParams>, { lip }: Palette): Painter {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  return (paint, { point, zone }) => {
    if (zone === 'eye' || zone === 'head') {
      for (const socket of sockets) {
        const toRim = dist(socket, ...point)
        if (toRim <= -0.003 || toRim >= 0.0018) continue
        cover(paint, lip, 0.35 * smoothstep(0.0018, 0.0003, toRim))
        if (Math.abs(toRim) < 0.0007) drawLine(paint, Math.abs(toRim) - 0.00035)
      }
    }
    for (const nostril of nostrils) {
      const away = dist(nostril, ...point)
      if (away < 0.0009) drawLine(paint, away - 0.0004)
    }
  }
}
