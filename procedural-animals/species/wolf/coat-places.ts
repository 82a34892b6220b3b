/*
 * Binds the finder shared by carnivores to the wolf's measures, so that each vertex gets its zone,
 * its position on the head, its noise and its pale underside from one call.
 */
import type { CoatContext } from '../../core/species.ts'
import { axisFinder } from '../../kit/anatomy.ts'
import { carnivorePlaceFinder, lightUnderparts, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { headOf } from './head.ts'
import { towardHead } from './regions.ts'
import type { WolfParams } from './variation.ts'

const UNDERPARTS: Parameters<typeof lightUnderparts>[1] = {
  chest: { ahead: 0.25, heights: [0.56, 0.44], widths: [0.08, 0.035] },
  flanks: [0.6, 0.5],
  throat: [0.62, 0.52],
  legs: [0.08, 0.3],
}

export const placeFinder = (context: CoatContext<WolfParams>): ((vertex: number) => CarnivorePlace) =>
  carnivorePlaceFinder(context, {
    toHead: headOf(context.params).local,
    towardHead,
    borders: { tail: 0.02, head: 0.01, seam: 0.02 },
    undersides: [0.5, 0.4],
    // The stronger of the two counts: 0.5 from the underparts and an `underside` of 1 give 0.95.
    belly: (place) => Math.max(lightUnderparts(place, UNDERPARTS), 0.95 * place.underside),
    axisOf: axisFinder(context),
    hair: {
      nose: [0, -0.01, 0.16],
      cheeks: { behind: 0, beside: 0.035, toward: [0.6, -0.5, -0.8] },
      neck: 0.5,
    },
    noise: { coarse: 7, fine: 38, broad: 4 },
  })
