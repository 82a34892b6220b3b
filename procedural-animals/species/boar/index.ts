/*
 * Gathers the boar's parts into one object that fits the species contract. The rig, the sculpted
 * shapes and the mesh regions are each worked out from the BoarParams that variation draws, so a
 * tusk length, for instance, settles both the shapes and their mesh boxes.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { boarRig } from './skeleton.ts'
import { STAGES, variation, type BoarParams } from './variation.ts'

export default {
  id: 'boar',
  name: 'Wild boar',
  latin: 'Sus scrofa',
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variants: STAGES,
  variation,
  rig: boarRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: {
    markColor: hexToLinear(0x1a1716),
    strandDensity: 520,
    undercoat: 6,
    clumpDensity: 1.6,
    shellScale: 1,
    finWidth: 0.45,
    // The face has none.
    finMask: true,
    // Only the bristles along the back rise.
    raiseLen: [0.06, 0.1],
  },
} satisfies AnimalSpecies<BoarParams>
