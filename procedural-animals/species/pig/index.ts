/*
 * Gathers the pig's breeds, shape, coat, eyes and motion into the one `AnimalSpecies` record that
 * it exports, and adds the render settings, which depend on age and breed.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { BREEDS } from './breeds.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { pigRig } from './skeleton.ts'
import { isPiglet, variation, type PigParams } from './variation.ts'

const latin = 'Sus scrofa domesticus'

/**
 * Age is asked before breed: a duroc piglet gets 13000 strands, and just the grown duroc the
 * sparse 3400.
 */
const render = (params: PigParams): RenderParameters => ({
  markColor: hexToLinear(0x3a2a28),
  strandDensity: isPiglet(params) ? 13000 : params.variant === 'duroc' ? 3400 : 12000,
  skinScatter: [0.86, 0.58, 0.52, 0.42],
  skinTrans: [0, 1],
  clumpDensity: 1,
  shellScale: 1,
  finWidth: 0.35,
  raiseLen: [0.02, 0.04],
})

/**
 * Each key of `BREEDS` becomes a variant's id, so renaming a key renames the variant.
 */
export default {
  id: 'pig',
  name: 'Pig',
  latin,
  group: 'hooves',
  plan: 'quadruped',
  covering: 'skin',
  variants: Object.entries(BREEDS).map(([id, { name }]) => ({ id, name, latin })),
  variation,
  rig: pigRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<PigParams>
