/*
 * Paints the mouth's edge: bare skin inside, a dark rim along the closing line and short fur
 * beside it. Two measures work together: the depth to the other lip's flesh, negative inside it,
 * and the distance along the skin to the line where the lips cross. The jaw goes through `lower`
 * and the rest of the head through `upper`. Both read fur and material that were painted before.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { carnivoreBare, type CarnivorePaint, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { cover, mark, shorten } from '../../kit/paint.ts'
import { visibleWidth, type Feature } from './coat-features.ts'
import { lipFinder, lipRim, otherLipFinder } from './lip-line.ts'
import { FIXED } from './palette.ts'
import { headCellFor } from './regions.ts'

/** At the front of the muzzle the lips' rim is measured along the skin; farther back by depth alone. */
const atFront = (z: number) => smoothstep(0.092, 0.108, z)

export function lips(context: CoatContext, places: readonly CarnivorePlace[]): Feature {
  // One finder serves both measures, so the sign of `depth` agrees with the side that `lipOf`
  // sees.
  const toOtherLip = otherLipFinder(context)
  const lipOf = lipFinder(context, places, toOtherLip)
  const cell = headCellFor(context.Q)
  // Negative inside the rim on either side of the other lip's surface. With cells of 0.004 the
  // inner half is 0.002 wide, so a depth of -0.001 gives -0.001.
  const rim = (depth: number, width: number) =>
    depth >= 0 ? depth - visibleWidth(width, cell) : -depth - visibleWidth(0.0015, cell)

  const upper: Feature = (paint, place, vertex) => {
    const { onHead, point } = place
    const [x, y, z] = onHead
    const aside = Math.abs(x)
    const depth = toOtherLip(place)
    // A point 0.005 further down. If it is closer to the jaw's flesh, the jaw lies beneath, and
    // skin that faces down there is the roof of the mouth.
    const lowerPlace = { ...place, point: [point[0], point[1] - 0.005, point[2]] } as const
    const roof =
      place.normal[1] < -0.35 && aside < 0.017 && y < -0.012 && z > -0.05 && z < 0.075 && depth < 0.02
    if (depth < -0.0005 || (roof && toOtherLip(lowerPlace) < depth)) {
      carnivoreBare(paint, MATERIAL.SKIN, FIXED.mouth)
    } else if (depth < 0.0045 && z > -0.02) {
      const chin =
        smoothstep(0.098, 0.108, z) * smoothstep(0.006, 0.009, aside) * smoothstep(-0.03, -0.033, y)
      shorten(paint, lerp(0.002, 0.0055, chin))
    }
    const lip = lipOf(vertex)
    const underNose = smoothstep(0.016, 0.004, aside) * smoothstep(0.112, 0.12, z)
    const byDepth = rim(depth, lerp(0.0032, 0.0018, smoothstep(0.09, 0.12, z)))
    const bySkin = lipRim(lip, Math.max(0.0016 + 0.0016 * underNose, 0.3 * cell))
    // Up to z 0.092 depth alone counts, from 0.108 on the distance along the skin, with a mix
    // between. Behind z -0.02 the padding ends the rim.
    mark(paint, lerp(byDepth, bySkin, atFront(z)) + 4 * Math.max(0, -0.02 - z))
    if (lip && lip.toOther >= 0 && lip.toLine < 0.02) {
      // Almost bare up to 0.0012 from the line, then longer: 0.0056 at a distance of 0.0112.
      const short = 0.0006 + 0.5 * Math.max(0, lip.toLine - 0.0012)
      shorten(paint, lerp(paint.fur, short, atFront(z)))
    }
    shorten(paint, lerp(paint.fur, 0.004, smoothstep(0.026, 0.01, aside) * smoothstep(0.108, 0.122, z)))
  }

  const lower: Feature = (paint, place, vertex) => {
    const [x, y, z] = place.onHead
    const aside = Math.abs(x)
    const depth = toOtherLip(place)
    const edge = smoothstep(0.1, 0.11, z) * smoothstep(0.005, 0.008, aside) * smoothstep(-0.031, -0.034, y)
    const floor = place.normal[1] > 0.45 && aside < 0.02 && z < 0.075
    if (depth < 0 || floor) paintGums(paint, place, depth)
    else if (depth < 0.0035) shorten(paint, lerp(0.002, 0.004, edge))
    const lip = lipOf(vertex)
    const byDepth = rim(depth, z < 0.06 ? 0.0035 : lerp(0.0026, 0.0016, smoothstep(0.09, 0.12, z)))
    const bySkin = lipRim(lip, Math.max(0.0008, 0.25 * cell))
    // The added distance thins the rim out on the chin's front edge, beside the midline.
    mark(paint, lerp(byDepth, bySkin, atFront(z)) + 0.004 * edge)
    // The gums may have made the skin bare by now, and `lip` is null far from the mouth; the lip's
    // colour is meant for fur outside it.
    if (depth < 0 || paint.material !== MATERIAL.FUR || !lip) return
    const atEdge = smoothstep(0.003, 0.001, lip.toLine) * smoothstep(0.012, 0.006, aside)
    cover(paint, FIXED.lowerLip, 0.7 * smoothstep(0.1, 0.125, z) * atEdge)
  }

  return (paint, place, vertex) => (place.zone === 'jaw' ? lower : upper)(paint, place, vertex)
}

/** What of the jaw lies in the closed mouth. */
function paintGums(
  paint: CarnivorePaint,
  { point, normal: [nx, ny], onHead: [x, , z] }: CarnivorePlace,
  depth: number,
) {
  const aside = Math.abs(x)
  // Turns the normal so that positive points away from the midline on both sides: -0.5 on the left
  // becomes 0.5.
  const outward = point[0] >= 0 ? nx : -nx
  // Skin that faces up or inwards is gum, and so is the middle strip even if it faces up only
  // slightly. Steeper skin keeps its fur, shortened to 0.005 at a depth of -0.007, for example.
  if (ny > 0.45 || outward < -0.3 || (aside < 0.006 && ny > 0.1)) {
    carnivoreBare(paint, aside < 0.0085 && z < 0.108 ? MATERIAL.MOUTH : MATERIAL.SKIN, FIXED.gums)
  } else if (ny > 0.15) carnivoreBare(paint, MATERIAL.DARK_SKIN)
  else shorten(paint, 0.003 + 0.5 * Math.max(0, -depth - 0.003))
}
