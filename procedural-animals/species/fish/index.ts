/*
 * Gathers the fish's parts, from variation and rig to coat, eyes and motion, into one species
 * definition; `satisfies` checks it against `AnimalSpecies` without widening its type.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { FISH_VARIANTS } from './kinds.ts'
import { FISH_MOTION } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { fishRig } from './skeleton.ts'
import { variation, type FishParams } from './variation.ts'

export default {
  id: 'fish',
  name: 'Fish',
  latin: 'Teleostei',
  group: 'swimmers',
  plan: 'swimmer',
  covering: 'scales',
  variants: Object.entries(FISH_VARIANTS).map(([id, { name, latin }]) => ({ id, name, latin })),
  variation,
  rig: fishRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion: FISH_MOTION,
  // Kinds without their own `edge` get 0.15; the goldfish sets 0.075.
  render: ({ variant }) => ({
    markColor: [0.008, 0.008, 0.009],
    scaleEdge: FISH_VARIANTS[variant].scales.edge ?? 0.15,
  }),
} satisfies AnimalSpecies<FishParams>
