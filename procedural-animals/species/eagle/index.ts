import { featherCardSurfaces } from '../../core/build/feather-cards.ts'
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { coat } from './coat.ts'
import { EAGLE_EYE, eyeLook } from './eyes.ts'
import { featherColour } from './feather-colour.ts'
import { EAGLE_MOTION } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { eagleRig, HEAD_ORIGIN } from './skeleton.ts'
import { variation, type EagleParams } from './variation.ts'
import { EAGLE_FEATHERS, EAGLE_WING } from './wing.ts'

export { eyeLook } from './eyes.ts'

export default {
  id: 'eagle',
  name: 'Eagle',
  latin: 'Haliaeetus leucocephalus',
  group: 'birds',
  plan: 'bird',
  covering: 'feathers',
  variants: ['bald', 'golden'],
  variation,
  rig: eagleRig,
  sculpt,
  regions,
  coat,
  surfaces: ({ rig, params, Q }) =>
    featherCardSurfaces({
      rig,
      Q,
      wing: EAGLE_WING,
      feathers: EAGLE_FEATHERS,
      colour: featherColour(params),
      thickness: 0.0009,
    }),
  eyeSpecs: (params) => pairOfEyes(EAGLE_EYE, HEAD_ORIGIN, eyeLook(params)),
  motion: EAGLE_MOTION,
  render: {
    markColor: hexToLinear(0x1a140f),
    strandDensity: 700,
    clumpDensity: 1.2,
    shellScale: 1,
    finWidth: 0.3,
  },
} satisfies AnimalSpecies<EagleParams>
