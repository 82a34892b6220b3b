/*
 * Gathers the spider's variation, rig, sculpting, regions, coat, eyes, motion and rendering into
 * the one record that describes the species.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { render } from './palette.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { spiderRig } from './skeleton.ts'
import { variation, type SpiderParams } from './variation.ts'

/**
 * The variant ids must stay as they are spelled here: the dimensions, coat, eyes and motion are
 * all chosen by them.
 */
export default {
  id: 'spider',
  name: 'Spider',
  latin: 'Lycosidae / Theraphosidae',
  group: 'others',
  plan: 'spider',
  covering: 'chitin',
  variants: [
    { id: 'wolf', name: 'Wolf spider', latin: 'Lycosidae' },
    { id: 'tarantula', name: 'Tarantula', latin: 'Theraphosidae' },
  ],
  variation,
  rig: spiderRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<SpiderParams>
