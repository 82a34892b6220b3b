/*
 * Gathers the horse's parts into the one species object that the shared engine and tests take.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { horseRig } from './skeleton.ts'
import { variation, type HorseParams } from './variation.ts'

export { EYE_LOOK } from './eyes.ts'

/**
 * `satisfies` checks the object against the species type with the horse's own parameters, yet
 * keeps its narrower inferred type for those who import it.
 */
export default {
  id: 'horse',
  name: 'Horse',
  latin: 'Equus caballus',
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variation,
  rig: horseRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: {
    markColor: hexToLinear(0x241f1d),
    strandDensity: 900,
    clumpDensity: 1,
    shellScale: 1,
    finWidth: 0.45,
  },
} satisfies AnimalSpecies<HorseParams>
