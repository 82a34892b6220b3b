/*
 * Gathers the goat's modules into the single species record that the core consumes. Nothing is
 * computed here except the render settings, which are worked out from a goat's parameters.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { AnimalSpecies } from '../../core/species.ts'
import { coat } from './coat.ts'
import { eyeSpecs } from './eyes.ts'
import { motion } from './motion.ts'
import { regions } from './regions.ts'
import { sculpt } from './sculpt.ts'
import { goatRig } from './skeleton.ts'
import { GOAT_BREEDS, hasPaleCoat, isBuck, variation, type GoatParams } from './variation.ts'

/**
 * Shagginess is tested before sex, so a buck with `shaggy` 0.5 gets a clump density of 1.1, not
 * 1.5.
 */
const render = (params: GoatParams): RenderParameters => ({
  markColor: hexToLinear(hasPaleCoat(params) ? 0x4a3934 : 0x241f1d),
  strandDensity: 1400,
  clumpDensity: params.shaggy > 0.3 ? 1.1 : isBuck(params) ? 1.5 : 1.6,
  shellScale: 0.9,
  finWidth: 0.3,
  matBorders: true,
})

export default {
  id: 'goat',
  name: 'Goat',
  latin: 'Capra hircus',
  group: 'hooves',
  plan: 'quadruped',
  covering: 'fur',
  variants: GOAT_BREEDS,
  variation,
  rig: goatRig,
  sculpt,
  regions,
  coat,
  eyeSpecs,
  motion,
  render,
} satisfies AnimalSpecies<GoatParams>
