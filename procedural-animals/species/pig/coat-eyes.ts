/*
 * Paints the surroundings of the eyes over a paint that already exists. Around each eye, the
 * distance to the rim of the socket picks the band: bare moist margin, lashes and short fur, then
 * flushed skin that fades out. Fine meshes get real lashes as combed fur, while coarse ones get a
 * light rim painted on the upper lid.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { dist } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { tangent } from '../../kit/paint.ts'
import { flush, type PigPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { Palette } from './palette.ts'
import type { PigParams } from './variation.ts'

const PALE_LASHES = hexToLinear(0xf6efe6)

/** Lids, lashes and the creases around them. */
export function eyePainter(
  { model, Q: { res } }: CoatContext<PigParams>,
  colours: Palette,
): (paint: PigPaint, place: Place) => void {
  const { skin, body, flush: blood } = colours
  const fine = res <= 1.35
  // The left one comes first.
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  // Pairs socket and frame by position in the list, so this relies on the left socket being built
  // first.
  const eyes = sockets.map((socket, at) => ({ socket, frame: eyeFrame(EYE, HEAD_ORIGIN, at ? -1 : 1) }))

  return (paint, { point, normal }) => {
    for (const { socket, frame } of eyes) {
      const fromEye = vSub(point, frame.c)
      // A cheap test that skips the socket distance for places far from this eye.
      if (vLength(fromEye) >= 0.03) continue
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim < 0.014) flush(paint, colours, 0.42 * (1 - smoothstep(0.003, 0.014, toRim)))
      if (toRim < 0.003) {
        // Mixes in 80% blood colour up to 0.002 from the rim, falling to 25% at 0.003.
        const margin = 0.55 * (1 - smoothstep(0.002, 0.003, toRim)) + 0.25
        paint.colour = skin === 'black' ? vScale(body, 0.6) : mixColor(paint.colour, blood, margin)
        Object.assign(paint, { fur: 0, gloss: 0.5 })
        continue
      }
      if (toRim >= 0.0115) continue
      // Positive on the upper lid, negative on the lower one, in steps of 0.011.
      const above = vDot(fromEye, frame.y) / 0.011
      const aside = Math.abs(vDot(fromEye, frame.x))
      paint.fur = Math.min(paint.fur, lerp(0.0012, 0.004, smoothstep(0.002, 0.0095, toRim)))

      if (fine && above > 0.15) {
        const lashes = smoothstep(0.15, 0.55, above) * (1 - smoothstep(0.004, 0.0095, aside))
        // Lashes lengthen away from the margin: 0.005 from the rim allows about 0.003, before the
        // fade towards the corners.
        const length = Math.min(0.0075, 0.95 * (toRim - 0.0018)) * lashes
        const beyond = smoothstep(0.0085, 0.0115, toRim)
        const fur = lerp(length, paint.fur, beyond)
        // Lashes may lengthen the fur but not shorten it. Colour share and combing are set just
        // where they win.
        if (fur > paint.fur) {
          paint.fur = fur
          paint.lash = lashes * (1 - beyond)
          const outward = [
            vScale(frame.y, 0.7),
            vScale(vNormalize(fromEye), 0.5),
            vScale(frame.z, 0.3),
          ].reduce(vAdd)
          paint.comb = tangent(outward, normal)
        }
      }

      // A narrow dark line on each lid: 20% darker at 0.0045 above the eye, 10% at 0.0036 below
      // it.
      const crease =
        above > 0
          ? 0.2 * Math.exp(-(((toRim - 0.0045) / 0.0011) ** 2))
          : 0.1 * Math.exp(-(((toRim - 0.0036) / 0.0009) ** 2))
      paint.colour = vScale(paint.colour, 1 - crease * smoothstep(0.0125, 0.006, aside))
      // Coarse meshes show the lashes as a light rim.
      if (!fine && skin !== 'black' && above > 0.2) {
        const rim = smoothstep(0.2, 0.5, above) * (1 - smoothstep(0.0032, 0.0048, toRim))
        paint.colour = mixColor(paint.colour, PALE_LASHES, 0.45 * rim)
      }
    }
  }
}
