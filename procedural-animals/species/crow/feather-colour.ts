/*
 * Gives the feather cards their colour, gloss and iridescence. The palette is read once per bird,
 * and the returned function then answers for a spot on a feather, with a positive face meaning the
 * upper side.
 */
import type { FeatherColour } from '../../core/build/feather-cards.ts'
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { vScale } from '../../core/vec.ts'
import { featherShade } from '../../kit/bird-coat.ts'
import { palette } from './palette.ts'
import type { CrowParams } from './variation.ts'

const UNDERSIDE = hexToLinear(0x2a2a30)

export function featherColour(params: CrowParams): FeatherColour {
  const { body, under, shimmer, isHooded } = palette(params)
  const vaneBelow = mixColor(under, UNDERSIDE, 0.35)
  return (kind, i, side, along, across, face) => {
    const above = face > 0
    const isCovert = kind.endsWith('Covert')
    const ofWing = isCovert && kind !== 'tailCovert'
    // Under a hooded crow's wing the coverts take plain under; its tail coverts and other feathers
    // get the paler mix below.
    const vane = above ? body : isHooded && ofWing ? under : vaneBelow
    const rgb = kind === 'primary' && across > 0.3 ? mixColor(vane, under, 0.3) : vane
    return {
      rgb: vScale(rgb, featherShade(0.06, i, side, along)),
      gloss: above ? 0.5 : 0.1,
      irid: above ? shimmer * (isCovert ? 0.7 : 0.5) : 0,
    }
  }
}
