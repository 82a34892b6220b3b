/*
 * Bundles the cow's rig, shape, coat, eyes and motion into one species definition for the shared
 * animal code. The variants are derived from the breed traits, so a breed added there shows up
 * here as well.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { breedTraits } from './breeds.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { cowRig } from './skeleton.ts'
import { variation, type CowParams } from './variation.ts'

export { EYE_LOOK } from './eyes.ts'

const latin = 'Bos taurus'

/**
 * Checked against the species type without widening the object's own type.
 */
export default {
  id: 'cow',
  name: 'Cattle',
  latin,
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variants: Object.entries(breedTraits).map(([id, { name }]) => ({ id, name, latin })),
  variation,
  rig: cowRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: {
    markColor: hexToLinear(0x1a1616),
    strandDensity: 820,
    clumpDensity: 1,
    shellScale: 1,
    finWidth: 0.45,
    flatMaterial: true,
  },
} satisfies AnimalSpecies<CowParams>
