/*
 * Gives each place on the head and jaw a colour, a fur length and softened ticking. headPainter
 * finds the eye sockets and fixes the ruff length once, then returns a closure that runs for each
 * place. That closure works out one cheek share and uses it twice, for a faint paler patch and for
 * longer fur. Most shares are measured from the head's origin, but the distances to the eye rim
 * and the neck take the point itself.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { dist, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { mirroredBlob } from '../../kit/paint.ts'
import type { Painter } from './coat-body.ts'
import { catFur } from './coat-paint.ts'
import { chinBand, type Place } from './coat-places.ts'
import { isTabby, type Palette } from './palette.ts'
import { towardHead } from './regions.ts'
import type { CatParams } from './variation.ts'

/** Metres to the rim of the nearer eye. */
export function eyeRimFinder({ prims }: SdfModel): (point: Vec3) => number {
  const sockets = prims.filter(({ tag }) => tag === 'eyesocket')
  // Points just inside and just outside a socket count alike. With no socket the minimum is
  // Infinity, which brings the pale ring around the eye to 0.
  return (point) => Math.min(...sockets.map((socket) => Math.abs(dist(socket, ...point))))
}

export function headPainter(
  model: SdfModel,
  colours: Palette,
  params: CatParams,
  zone: 'head' | 'jaw',
): Painter {
  const toEyeRim = eyeRimFinder(model)
  const tabby = isTabby(params)
  const furOf = faceFur(params)
  return (place) => {
    const { point, normal, onHead } = place
    const [x, y, z] = onHead
    const toRim = toEyeRim(point)
    const cheek =
      smoothstep(0.02, 0.034, Math.abs(x)) *
      smoothstep(0.016, 0, y) *
      smoothstep(0.016, 0, z) *
      smoothstep(0.005, 0.016, toRim)

    const crown = 0.5 * smoothstep(0.3, 0.9, normal[1]) * smoothstep(0, -0.03, z)
    const face = mixColor(colours.ground, colours.dorsal, crown)
    // The ring peaks 1.5 mm from the rim and fades to both sides. Above the eye it is 2.2 mm wide,
    // so at 3.7 mm from the rim it has dropped from 0.26 to about 0.1.
    const aroundEye = 0.26 * Math.exp(-(((toRim - 0.0015) / eyeRingWidth(y)) ** 2))
    const pale = Math.max(0.9 * whiskerPads(onHead), chin(place, zone), aroundEye * (tabby ? 1 : 0.3))
    const paleCheek =
      0.1 *
      cheek *
      smoothstep(0.004, -0.006, y) *
      smoothstep(-0.026, -0.016, y) *
      smoothstep(-0.008, 0.004, z) *
      (tabby ? 1 : 0.4)
    const colour = mixColor(mixColor(face, colours.chin, clamp(pale, 0, 1)), colours.chin, paleCheek)

    const fur = furOf(place, cheek)
    // A cap for the jaw that can only shorten: 3.4 mm where z is 14 mm or more, rising to 12 mm at
    // z of -16 mm.
    const ofJaw = lerp(0.0034, 0.012, smoothstep(0.014, -0.016, z))
    const paint = catFur(colour, zone === 'jaw' ? Math.min(fur, ofJaw) : fur, colours)
    paint.ticking *= 0.7
    return paint
  }
}

/** Wider below the eye. */
const eyeRingWidth = (y: number) => 0.0022 + 0.0014 * smoothstep(0.002, -0.006, y)

const whiskerPads = (onHead: Vec3) =>
  Math.max(
    mirroredBlob(onHead, [0.009, -0.024, 0.027], [0.011, 0.008, 0.012]),
    mirroredBlob(onHead, [0, -0.032, 0.021], [0.012, 0.006, 0.012]),
  )

function chin({ normal, onHead }: Place, zone: 'head' | 'jaw'): number {
  const below = smoothstep(-0.026, -0.036, onHead[1]) * smoothstep(-0.1, -0.6, normal[1])
  const ofJaw = zone === 'jaw' ? 0.9 * smoothstep(0.008, 0.017, onHead[2]) : 0
  return Math.max(below, ofJaw) * chinBand(onHead)
}

/** Short on the face, longer on the cheeks, and toward the neck as long as there. */
function faceFur({ jowl, juv, longhair }: CatParams): (place: Place, cheek: number) => number {
  // With juv set, jowl has no effect. Otherwise jowl from 0.97 to 1.18 spans 11 to 14.5 mm, so
  // 1.075 gives 12.75 mm, and values beyond are clamped.
  const ruff = juv ? 0.0075 : lerp(0.011, 0.0145, clamp((jowl - 0.97) / 0.21, 0, 1))
  return ({ point, onHead: [x, y, z] }, cheek) => {
    const ofFace = lerp(0.0052, 0.003, smoothstep(0.004, 0.024, z))
    const fur = lerp(ofFace, ruff * (0.9 + 0.1 * smoothstep(0.004, -0.012, y)), cheek)
    const aside = smoothstep(0.018, 0.03, Math.abs(x)) * smoothstep(0.012, -0.004, y)
    const towardNeck = lerp(
      smoothstep(longhair ? 0.05 : 0.028, 0.004, towardHead(...point)) * smoothstep(0.016, -0.006, z),
      smoothstep(-0.012, longhair ? -0.055 : -0.04, z),
      aside,
    )
    return lerp(fur, Math.max(0.012, ruff + 0.001), towardNeck)
  }
}
