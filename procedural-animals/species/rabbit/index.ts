import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { rabbitRig } from './skeleton.ts'
import { variation, type RabbitParams } from './variation.ts'

export { EYE_ALBINO, EYE_LOOK } from './eyes.ts'

export default {
  id: 'rabbit',
  name: 'European rabbit',
  latin: 'Oryctolagus cuniculus',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variation,
  rig: rabbitRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: {
    markColor: [0.018, 0.014, 0.011],
    strandDensity: 1500,
    clumpDensity: 1.2,
    shellScale: 1,
    finWidth: 0.45,
  },
} satisfies AnimalSpecies<RabbitParams>
