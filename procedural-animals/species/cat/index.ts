/*
 * Gathers the cat's parts into the one species record that the rest of the program reads:
 * variation, rig, sculpture, mesh regions, coat, eyes and motion. Besides that it only derives the
 * rendering settings from the variant and build.
 */
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { catRig } from './skeleton.ts'
import { variation, type CatParams } from './variation.ts'
import { CAT_VARIANTS } from './variants.ts'
import { surfaces } from './whiskers.ts'

export { eyeLook } from './eyes.ts'

/**
 * Variants missing here get the near-black default in `render`.
 */
const MARKS: Partial<Record<string, RenderParameters['markColor']>> = {
  ginger: [0.04, 0.016, 0.008],
  grey: [0.03, 0.028, 0.03],
}

/**
 * Works without parameters too. Long hair fixes the clump density at 0.8 whatever the `cob`; a
 * short coat with `cob` 0.5 gets 1.1 * 1.5 = 1.65.
 */
const render = ({ variant, longhair, cob = 0 }: Partial<CatParams> = {}): RenderParameters => ({
  markColor: MARKS[variant ?? ''] ?? [0.012, 0.009, 0.008],
  strandDensity: 1200,
  clumpDensity: longhair ? 0.8 : 1.1 * (1 + cob),
  raiseLen: [0.006, 0.014],
  leatherTint: 1,
  leatherRelief: 0.25,
  finMask: true,
})

export default {
  id: 'cat',
  name: 'Domestic cat',
  latin: 'Felis catus',
  group: 'paws',
  plan: 'quadruped',
  covering: 'fur',
  variants: CAT_VARIANTS,
  variation,
  rig: catRig,
  sculpt,
  regions,
  surfaces,
  eyeSpecs,
  coat,
  motion,
  render,
} satisfies AnimalSpecies<CatParams>
