/*
 * Gathers the fox's parts into the one `AnimalSpecies` object that the rest of the program uses,
 * and passes on the two eye looks.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { foxRig } from './skeleton.ts'
import { variation, type FoxParams } from './variation.ts'
import { VARIANTS } from './variants.ts'

export { EYE_LOOK, KIT_EYE } from './eyes.ts'

const latin = 'Vulpes vulpes'

/**
 * The keys of `VARIANTS` become the ids, and all variants share one Latin name.
 */
export default {
  id: 'fox',
  name: 'Red fox',
  latin,
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(VARIANTS).map(([id, { name }]) => ({ id, name, latin })),
  variation,
  rig: foxRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<FoxParams>
