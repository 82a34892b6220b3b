/*
 * Assembles the rat from its modules into the one object that the rest of the program takes as a
 * species. It holds almost no logic of its own: only the settings for rendering depend on
 * parameters here.
 */
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { ratRig } from './skeleton.ts'
import { RAT_VARIANTS, variation, type RatParams } from './variation.ts'
import { surfaces } from './whiskers.ts'

export { EYE_ALBINO, EYE_LOOK } from './eyes.ts'

/**
 * Parameters may be missing; marks are then dark, as on any rat but an albino.
 */
const render = (params?: RatParams): RenderParameters => ({
  markColor: params?.colour === 'albino' ? [0.5, 0.25, 0.25] : [0.02, 0.015, 0.013],
  strandDensity: 2600,
  clumpDensity: 2.2,
  shellScale: 1,
  fins: false,
  raiseLen: [0.004, 0.009],
})

export default {
  id: 'rat',
  name: 'Brown rat',
  latin: 'Rattus norvegicus',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: RAT_VARIANTS,
  variation,
  rig: ratRig,
  sculpt,
  regions,
  coat,
  surfaces,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<RatParams>
