/*
 * Gathers the wolf's parts, from skeleton and shape to coat, eyes and motion, into the one object
 * by which the program knows the species.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { wolfRig } from './skeleton.ts'
import type { WolfParams } from './variation.ts'
import { variation } from './variation.ts'
import { VARIANTS } from './variants.ts'

export { EYE_LOOK, PUP_EYE } from './eyes.ts'

/**
 * Variants are listed by id and names only. `satisfies` checks the object without widening its
 * type.
 */
export default {
  id: 'wolf',
  name: 'Grey wolf',
  latin: 'Canis lupus',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(VARIANTS).map(([id, { name, latin }]) => ({ id, name, latin })),
  variation,
  rig: wolfRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<WolfParams>
