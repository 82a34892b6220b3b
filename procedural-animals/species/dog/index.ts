/*
 * Gathers the dog's rig, shape, regions, coat, eyes, motion and rendering into one definition
 * checked against AnimalSpecies, and turns the VARIANTS table into a list in which each key
 * becomes the id beside that variant's names.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { dogRig } from './skeleton.ts'
import { variation, type DogParams } from './variation.ts'
import { VARIANTS } from './variants.ts'

export { VARIANTS } from './variants.ts'

export default {
  id: 'dog',
  name: 'Dog',
  latin: 'Canis familiaris',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(VARIANTS).map(([id, names]) => ({ id, ...names })),
  variation,
  rig: dogRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<DogParams>
