import { fbmNoise3 } from '../../core/noise.ts'
import { dist } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLerp, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { isFrontLeg, isOneOf } from '../../kit/anatomy.ts'
import { upperFace, type Place } from './coat-places.ts'
import { THROAT } from './sculpt-body.ts'
import { hindShift } from './skeleton.ts'

/** Well outside of all white. */
export const NO_WHITE = 1

/** Metres from a place to the white of the coat, negative in it. */
export function whiteFinder({ model }: CoatContext): (place: Place) => number {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const onHead = (place: Place): number => {
    const {
      point,
      zone,
      onHead: [x, up, ahead],
    } = place
    const muzzle = Math.max(Math.abs(ahead - 0.158) - 0.011 - 0.004 * smoothstep(0, -0.03, up), -0.03 - up)
    const chin = up < -0.036 && ahead > 0.12 ? (up + 0.036) * 0.5 - 0.002 : NO_WHITE
    const eyes = sockets.map((socket) => Math.abs(dist(socket, ...point) + 0.0005) - 0.0075)
    const nearest = Math.min(
      // The whole lower jaw is white.
      zone === 'jaw' ? -0.006 : NO_WHITE,
      muzzle,
      chin,
      toThroatPatch(place, 0.034, 0.04),
    )
    // On the cheeks only the rings around the eyes are white.
    const onCheek = Math.abs(x) > 0.05 && ahead < 0.1
    return Math.min(onCheek ? Math.max(nearest, 0.02) : nearest, ...eyes)
  }
  return (place) => {
    switch (place.zone) {
      case 'head':
      case 'jaw':
        return onHead(place) + raggedness(place) / 2
      case 'trunk':
      case 'neck':
        return onBody(place) + raggedness(place)
      case 'tail':
        // Beneath, and along its fringe.
        return (
          Math.min(upperFace(place) + 0.25, 0.012 - 0.02 * Math.abs(place.normal[0])) + raggedness(place) / 2
        )
      default:
        return NO_WHITE
    }
  }
}

/** Metres by which the edge of the white is uneven. */
const raggedness = ({ point }: Place): number => 0.012 * (fbmNoise3(...vScale(point, 70), 2) - 0.5)

/** On the skin of the neck: farther in, the patch wouldn't reach it. */
const PATCH = vAdd(vLerp(THROAT, [0, 0.64, 0.39], 0.45), [0, 0, 0.065])
const PATCH_FACES = vNormalize([0, -0.35, 1])

function toThroatPatch({ point: [x, y, z], normal }: Place, width: number, height: number): number {
  if (vDot(normal, PATCH_FACES) < 0.1) return NO_WHITE
  return 0.03 * (Math.hypot(x / width, (y - PATCH[1]) / height, (z - PATCH[2]) / 0.06) - 1)
}

function onBody(place: Place): number {
  const { zone, point, normal, leg, legBone } = place
  const [x, y, z] = point
  let nearest = toThroatPatch(place, 0.036, 0.045)
  if (zone === 'trunk' && leg < 0.5) nearest = Math.min(nearest, toBelly(point, normal))
  if (zone === 'trunk' && z < -0.6 && y <= 0.72) {
    // Between the thighs.
    nearest = Math.min(nearest, Math.abs(x) - 0.04 * smoothstep(0.72, 0.6, y))
  }
  if (leg > 0 && legBone) {
    nearest = Math.min(nearest, toInsideOfLeg(place, isFrontLeg(legBone)))
    if (isOneOf(legBone, ['metacarpus', 'metatarsus', 'fpaw', 'hpaw']) && y > 0.035 && y < 0.075) {
      nearest = Math.min(nearest, 0.012 - 0.5 * (0.075 - y) * smoothstep(-0.2, 0.3, normal[2]))
    }
  }
  return nearest
}

/** It reaches higher toward the hindquarters, and ends at the brisket. */
function toBelly([, y, z]: Vec3, [, ny]: Vec3): number {
  const edge = 0.5 + 0.05 * smoothstep(0.1, -0.45, z) + 0.06 * smoothstep(hindShift(-0.2), -0.55, z)
  return y - edge + 0.06 * (ny + 0.5) + 0.12 * smoothstep(0.1, 0.24, z)
}

/** Of forearms and gaskins. */
function toInsideOfLeg({ point: [x, y], normal: [nx], leg }: Place, front: boolean): number {
  const [top, bottom] = front ? [0.26, 0.12] : [0.5, 0.36]
  const outward = x >= 0 ? nx : -nx
  const above = 0.5 * Math.max(0, y - top, bottom - y)
  return lerp(NO_WHITE, 0.05 * (outward + 0.35), leg) + above
}
