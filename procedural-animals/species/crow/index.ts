/*
 * Gathers the crow's rig, shape, skin, feathers, eyes and motion into one definition, checked
 * against AnimalSpecies. The params come from variation and decide the feather colours and the
 * look of the eyes; the rig is built without them.
 */
import { featherCardSurfaces } from '../../core/build/feather-cards.ts'
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { coat } from './coat.ts'
import { EYE, EYE_JUV, EYE_LOOK } from './eyes.ts'
import { featherColour } from './feather-colour.ts'
import { CROW_MOTION } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { crowRig, HEAD_ORIGIN } from './skeleton.ts'
import { CROWS, variation, type CrowParams } from './variation.ts'
import { CROW_FEATHERS, CROW_WING } from './wing.ts'

export { EYE_JUV, EYE_LOOK } from './eyes.ts'

export default {
  id: 'crow',
  name: 'Crow',
  latin: 'Corvus brachyrhynchos',
  group: 'birds',
  plan: 'bird',
  covering: 'feathers',
  variants: CROWS,
  variation,
  rig: crowRig,
  sculpt,
  regions,
  coat,
  // Wing and feathers are the same constants that the skeleton was laid out with, so the cards fit
  // its joints.
  surfaces: ({ rig, params, Q }) =>
    featherCardSurfaces({
      rig,
      Q,
      wing: CROW_WING,
      feathers: CROW_FEATHERS,
      colour: featherColour(params),
    }),
  // Ages other than 'juvenile' get the adult look.
  eyeSpecs: ({ age }) => pairOfEyes(EYE, HEAD_ORIGIN, age === 'juvenile' ? EYE_JUV : EYE_LOOK),
  motion: CROW_MOTION,
  render: {
    markColor: hexToLinear(0x121214),
    strandDensity: 900,
    clumpDensity: 1.4,
    shellScale: 1,
    finWidth: 0.3,
    featherEdge: 0.4,
  },
} satisfies AnimalSpecies<CrowParams>
