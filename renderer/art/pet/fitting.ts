import { accessorySlot } from '#shared/pet/accessories.ts'
import type { AccessoryGeometry } from '../accessories/geometry.ts'
import { BODY_RX, BODY_RY } from './model.ts'
import type { SpeciesDrawInput, SpeciesParts } from './model.ts'

const HAT_SHRINK = 0.5

export function figureGeometry(
  { stage, R, hx, hy, uid }: SpeciesDrawInput,
  parts: SpeciesParts,
): AccessoryGeometry {
  const { faceY = 0, bodyRx: brx = BODY_RX[stage], bodyRy: bry = BODY_RY[stage] } = parts
  const by = parts.bodyY ?? hy + 0.95 * R + 0.45 * bry
  return { hx, hy: hy + faceY, R, ex: 0.38 * R, ey: hy + faceY + 4, bx: hx, by, brx, bry, uid }
}

/** On a low blob a hat would float. It gets a lower head, and a smaller one, so that brims spare the eyes. */
function hatGeometry(geo: AccessoryGeometry, { hatY }: SpeciesParts): AccessoryGeometry {
  if (hatY === undefined) return geo
  const gap = hatY - (geo.hy - geo.R)
  const R = geo.R - HAT_SHRINK * gap
  return { ...geo, R, hy: hatY + R }
}

/** A band over a low blob keeps its width, and sinks until it lies on it. */
export const headbandGeometry = (geo: AccessoryGeometry, { hatY }: SpeciesParts): AccessoryGeometry =>
  hatY === undefined ? geo : { ...geo, hy: hatY + geo.R }

/** The figure as one accessory sees it. Only blobs differ from slot to slot. */
export function wornGeometry(id: string, geo: AccessoryGeometry, parts: SpeciesParts): AccessoryGeometry {
  switch (accessorySlot(id)) {
    case 'cabeca':
      return hatGeometry(geo, parts)
    case 'ouvidos':
      return headbandGeometry(geo, parts)
    case 'costas':
      // The fairy's wings grow from the face, and nothing hides them.
      return id === 'fada' ? geo : { ...geo, ...parts.girth }
    default:
      return geo
  }
}
