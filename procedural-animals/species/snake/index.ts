/*
 * Gathers the snake's variants, body, coat, eyes and motion into one species object for the shared
 * core.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { snakeRig } from './skeleton.ts'
import { variation, type SnakeParams } from './variation.ts'

/**
 * The id 'rattlesnake' is also compared in the coat, eyes and palette and is a key in the motion
 * table; renamed here alone, it would get the corn snake's look.
 */
export default {
  id: 'snake',
  name: 'Snake',
  latin: 'Pantherophis guttatus',
  group: 'others',
  plan: 'snake',
  covering: 'scales',
  variants: [
    { id: 'corn', name: 'Corn snake', latin: 'Pantherophis guttatus' },
    { id: 'rattlesnake', name: 'Western diamondback rattlesnake', latin: 'Crotalus atrox' },
  ],
  variation,
  rig: snakeRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<SnakeParams>
