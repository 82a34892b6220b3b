import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { cheetahRig } from './skeleton.ts'
import { variation, type CheetahParams } from './variation.ts'

export { EYE_LOOK } from './eyes.ts'

export default {
  id: 'cheetah',
  name: 'Cheetah',
  latin: 'Acinonyx jubatus',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variation,
  rig: cheetahRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
} satisfies AnimalSpecies<CheetahParams>
