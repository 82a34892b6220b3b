/*
 * Gathers the lion's variation, rig, shapes, mesh regions, coat, eyes, motion and surfaces into
 * one species object, with the settings for rendering its fur.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { lionRig } from './skeleton.ts'
import { variation, VARIANTS, type LionParams } from './variation.ts'
import { surfaces } from './whiskers.ts'

export { CUB_EYE, EYE_LOOK } from './eyes.ts'

/**
 * With satisfies, a wrong field is a type error, yet importers still see the literal's own
 * narrower type.
 */
export default {
  id: 'lion',
  name: 'Lion',
  latin: 'Panthera leo',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: VARIANTS,
  variation,
  rig: lionRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  surfaces,
  render: {
    markColor: [0.012, 0.009, 0.007],
    strandDensity: 560,
    finMinLen: 0.024,
    strandBlend: 0.35,
    clumpDensity: 0.85,
    leatherTint: 1,
  },
} satisfies AnimalSpecies<LionParams>
