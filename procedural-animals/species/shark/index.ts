/*
 * Gathers the shark's variants, parameters, rig, shape, mesh regions, colours, eyes and motion
 * into one species record, which the compiler checks against `AnimalSpecies<SharkParams>`. The
 * variant list comes from the keys of `SHARK_VARIANTS`, so a kind added there shows up here too.
 */
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { SHARK_VARIANTS } from './kinds.ts'
import { SHARK_MOTION } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { sharkRig } from './skeleton.ts'
import { variation, type SharkParams } from './variation.ts'

export default {
  id: 'shark',
  name: 'Shark',
  latin: 'Selachimorpha',
  group: 'swimmers',
  plan: 'swimmer',
  covering: 'scales',
  variants: Object.keys(SHARK_VARIANTS),
  variation,
  rig: sharkRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion: SHARK_MOTION,
  render: { markColor: [0.006, 0.006, 0.007], scaleEdge: 0.18, denticles: 1 },
} satisfies AnimalSpecies<SharkParams>
