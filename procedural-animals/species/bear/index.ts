/*
 * Gathers the bear's parts into the one record that describes a species to the engine. It holds no
 * behaviour of its own, and `satisfies` checks its shape while keeping the precise types.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { claws } from './claws.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { bearRig } from './skeleton.ts'
import { variation, type BearParams } from './variation.ts'
import { VARIANTS } from './variants.ts'

export { EYE_LOOK } from './eyes.ts'

export default {
  id: 'bear',
  name: 'Brown bear',
  latin: 'Ursus arctos',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(VARIANTS).map(([id, { name, latin }]) => ({ id, name, latin })),
  variation,
  rig: bearRig,
  sculpt,
  regions,
  coat,
  surfaces: claws,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<BearParams>
