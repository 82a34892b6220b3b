/*
 * Joins the deer's rig, shapes, mesh regions, coat, eyes and motion into the one object that
 * describes the species, with two variants that differ in name and id.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { deerRig } from './skeleton.ts'
import { variation, type DeerParams } from './variation.ts'

export { EYE_LOOK } from './eyes.ts'

const name = 'White-tailed deer'
const latin = 'Odocoileus virginianus'

/**
 * `satisfies` checks the object against the species type but keeps its own narrower type for
 * importers.
 */
export default {
  id: 'deer',
  name,
  latin,
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variants: [
    { id: 'summer', name: `${name} (summer coat)`, latin },
    { id: 'winter', name: `${name} (winter coat)`, latin },
  ],
  variation,
  rig: deerRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render: {
    markColor: hexToLinear(0x1c1816),
    strandDensity: 1000,
    clumpDensity: 1,
    shellScale: 1,
    finWidth: 0.45,
  },
} satisfies AnimalSpecies<DeerParams>
