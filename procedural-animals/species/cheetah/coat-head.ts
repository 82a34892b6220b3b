/*
 * Paints the cheetah's face and ears vertex by vertex. Each painter first gathers the shapes it
 * needs from the model and returns a function that maps a place to its paint. On the face, a base
 * of colour and fur is laid down first, and the eye rims, nose, mouth and nape then change that
 * same paint in turn, so later steps win where they overlap.
 */
import { MATERIAL, mixColor, projectToSurface, taperedPolylineDistance } from '../../core/coat-kit.ts'
import { dist, evalList, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { mirrorX, vDot, vSub, type Vec3 } from '../../core/vec.ts'
import { mirroredBlob, paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import { onHead as fromHead } from './head.ts'
import type { Palette } from './palette.ts'

/** From the inner corner of the left eye to the mouth, on the head; with half the line's width. */
const TEAR_LINE: readonly (readonly [point: Vec3, halfWidth: number])[] = [
  [[0.018, 0.0219, 0.0335], 0.0022],
  [[0.0191, 0.0111, 0.0357], 0.0031],
  [[0.0222, 0.0011, 0.0395], 0.0037],
  [[0.0262, -0.0086, 0.0426], 0.0041],
  [[0.0285, -0.0198, 0.0441], 0.0043],
  [[0.0305, -0.028, 0.043], 0.0043],
  [[0.0335, -0.0355, 0.0425], 0.004],
  [[0.0355, -0.0435, 0.0415], 0.0034],
]
const TEAR_WIDTHS = TEAR_LINE.map(([, halfWidth]) => halfWidth)

type Painter = (place: Place) => Paint

export function headPainter(model: SdfModel, colours: Palette): Painter {
  const body = model.forPart('body')
  const jaw = model.forPart('jaw')
  // Carving shapes are left out, so distances to the skull ignore the hollows cut into it.
  const skull = body.filter(({ bone, carve }) => bone === 'head' && !carve)
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  // The model must have a shape tagged `nose`; it is first needed at vertices with z above 0.085.
  const nose = model.prims.find(({ tag }) => tag === 'nose')!
  // Each point is mirrored before it is projected, so both lines lie on the actual skin. Doing
  // this once here leaves only distances to compute per vertex.
  const tears = [(point: Vec3) => point, mirrorX].map((side) =>
    TEAR_LINE.map(([point]) => projectToSurface(body, fromHead(...side(point)))),
  )

  return (place) => {
    const { point, normal, onHead, zone, region } = place
    const z = onHead[2]
    const paint = paintFur(mixColor(colours.face, colours.muzzle, muzzleWhite(place)), faceFur(onHead))
    // Changes the shared paint in place and keeps its mark, so a dark line drawn earlier survives
    // on bare skin.
    const bare = (material: number, colour = paint.colour) =>
      Object.assign(paint, { material, colour, fur: 0 })
    // Marks are signed distances, negative inside a line. Taking the smallest joins all lines into
    // one.
    const line = (distance: number) => (paint.mark = Math.min(paint.mark, distance))

    for (const tear of tears) line(taperedPolylineDistance(point, tear, TEAR_WIDTHS))
    for (const socket of sockets) {
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim >= 0.004) continue
      // At 1.8 mm from the rim the mark is −0.3 mm, inside the line, and the fur is cut to 1.5 mm;
      // below 1.6 mm the skin is bare.
      line(toRim - 0.0021)
      if (toRim < 0.0016) bare(MATERIAL.DARK_SKIN)
      else paint.fur = Math.min(paint.fur, 0.0015)
    }
    if (z > 0.085 && dist(nose, ...point) < 0.0022) bare(MATERIAL.NOSE, colours.nose)

    const ofJaw = region === 'jaw'
    // Each lip is measured against the other one's shape. A jaw vertex 2 mm from the skull is not
    // mouth, but gets a mark of −1 mm and fur of at most 2 mm.
    const toOtherLip = evalList(ofJaw ? skull : jaw, ...point)
    if (toOtherLip < (ofJaw ? 0 : 0.0015)) {
      bare(MATERIAL.MOUTH, colours.mouth)
    } else if (ofJaw ? toOtherLip < 0.0035 : toOtherLip < 0.004 && z > 0) {
      line(toOtherLip - (ofJaw ? 0.003 : 0.0038))
      paint.fur = Math.min(paint.fur, 0.002)
    }
    if (zone === 'head' && z < -0.04) {
      const back = 0.6 * smoothstep(-0.04, -0.09, z) * smoothstep(0, 0.6, normal[1])
      paint.colour = mixColor(paint.colour, colours.dorsal, back)
    }
    return paint
  }
}

function faceFur([x, y, z]: Vec3): number {
  if (y > 0.04) return 0.005
  // The ruff of the cheeks.
  if (Math.abs(x) > 0.035 && y < 0) return 0.009
  return lerp(0.0045, 0.003, smoothstep(0.03, 0.07, z))
}

function muzzleWhite({ onHead, normal, region }: Place): number {
  const whiskerPads = 0.5 * mirroredBlob(onHead, [0.015, -0.035, 0.08], [0.02, 0.016, 0.024])
  const upperLips = mirroredBlob(onHead, [0.017, -0.047, 0.07], [0.024, 0.0085, 0.034])
  const lipCentre = mirroredBlob(onHead, [0, -0.042, 0.088], [0.014, 0.01, 0.016])
  const underEyes = 0.8 * mirroredBlob(onHead, [0.031, 0.009, 0.033], [0.011, 0.0075, 0.016])
  const aboveEyes = 0.45 * mirroredBlob(onHead, [0.03, 0.044, 0.025], [0.012, 0.006, 0.015])
  const chin =
    region === 'jaw' ? 0.9 * smoothstep(-0.02, 0.03, onHead[2]) + 0.6 * smoothstep(-0.2, -0.7, normal[1]) : 0
  const throat = 0.9 * smoothstep(-0.045, -0.065, onHead[1]) * smoothstep(-0.3, -0.8, normal[1])
  // The strongest patch wins, so overlaps do not add up. The clamp is needed because the chin
  // alone can reach 1.5.
  return clamp(Math.max(whiskerPads, upperLips, lipCentre, underEyes, aboveEyes, chin, throat), 0, 1)
}

/** Pale inside, with a dark back. */
export function earPainter(model: SdfModel, colours: Palette): Painter {
  const ears = model.prims.filter(({ tag }) => tag === 'ear')
  return ({ point, normal }) => {
    // Relies on the model listing the left ear, at positive x, before the right.
    const { P } = ears[point[0] > 0 ? 0 : 1]
    const facesOpening = vDot(normal, [P[9], P[10], P[11]])
    const towardTip = vDot(vSub(point, [P[0], P[1], P[2]]), [P[6], P[7], P[8]]) / 0.02
    if (facesOpening > 0.35) {
      return paintFur(mixColor(colours.face, colours.earInner, smoothstep(0.35, 0.8, facesOpening)), 0.007)
    }
    // On skin facing straight away from the opening (−1), the mark crosses zero at `towardTip`
    // 0.65: negative toward the base, positive toward the tip.
    const toBack = 0.01 * (towardTip - 0.25) + 0.01 * (facesOpening + 0.6)
    return { ...paintFur(colours.face, 0.004), mark: Math.min(1, toBack) }
  }
}
