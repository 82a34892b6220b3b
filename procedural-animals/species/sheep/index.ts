/*
 * Gathers the sheep's rig, shapes, colours, motion and render settings into one object checked
 * against AnimalSpecies. The variants are read from BREEDS, so a breed added there is listed here
 * too, under the same Latin name.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { render } from './render.ts'
import { sculpt } from './sculpt.ts'
import { sheepRig } from './skeleton.ts'
import { BREEDS, variation, type SheepParams } from './variation.ts'

const latin = 'Ovis aries'

export default {
  id: 'sheep',
  name: 'Sheep',
  latin,
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(BREEDS).map(([id, { name }]) => ({ id, name, latin })),
  variation,
  rig: sheepRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<SheepParams>
