/*
 * Gathers the chicken's rig, sculpting, coat, eyes and motion into one species record, which the
 * compiler checks against AnimalSpecies. Labels, render settings and the edge strength per breed
 * are set here.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { CHICKEN_MOTION } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { chickenRig } from './skeleton.ts'
import { surfaces } from './surfaces.ts'
import { CHICKEN_BREEDS, variation, type ChickenParams } from './variation.ts'

export { EYE_JUV, EYE_LOOK } from './eyes.ts'

/** How clearly the edges of single feathers show. */
const FEATHER_EDGES = { red: 0.55, leghorn: 0.35, australorp: 1, barred: 0.4, buff: 0.4, speckled: 0.6 }

export default {
  id: 'chicken',
  name: 'Chicken',
  latin: 'Gallus gallus domesticus',
  group: 'birds',
  plan: 'bird',
  covering: 'feathers',
  variants: CHICKEN_BREEDS,
  variation,
  // Breed, sex and age can act on the skeleton only through form, as nothing else is passed on.
  rig: ({ form }) => chickenRig(form),
  sculpt,
  regions,
  coat,
  surfaces,
  eyeSpecs,
  motion: CHICKEN_MOTION,
  // FEATHER_EDGES is looked up by breed, so a new breed needs an entry there too.
  render: ({ breed }) => ({
    markColor: hexToLinear(0x2a1a12),
    strandDensity: 700,
    clumpDensity: 1.2,
    shellScale: 1,
    finWidth: 0.3,
    featherEdge: FEATHER_EDGES[breed],
  }),
} satisfies AnimalSpecies<ChickenParams>
