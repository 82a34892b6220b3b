/*
 * Gathers the frog's variants, variation, rig, sculpting, mesh regions, coat, eyes and motion into
 * one object, which `satisfies` checks against the species type without widening its literals, and
 * passes two eye constants on.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { frogRig } from './skeleton.ts'
import { FROG_VARIANTS, variation, type FrogParams } from './variation.ts'

export { EYE_BULLFROG, EYE_TEMPORARIA } from './eyes.ts'

export default {
  id: 'frog',
  name: 'True frog',
  latin: 'Lithobates catesbeianus / Rana temporaria',
  group: 'others',
  plan: 'quadruped',
  covering: 'skin',
  variants: FROG_VARIANTS,
  variation,
  rig: frogRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: { markColor: [0.02, 0.018, 0.01] },
} satisfies AnimalSpecies<FrogParams>
