/*
 * Chooses the fur's render settings: the breed sets mark colour and strand density, a fleece above
 * 0.02 raises clump density, and the rest is fixed.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { SheepParams } from './variation.ts'

export const render = ({ variant, fleece }: SheepParams): RenderParameters => ({
  markColor: hexToLinear(variant === 'suffolk' || variant === 'black' ? 0x141212 : 0x5c4a46),
  strandDensity: variant === 'merino' ? 1500 : 1150,
  clumpDensity: fleece > 0.02 ? 1.9 : 1.3,
  shellScale: 1,
  finWidth: 0.35,
  clumpLen: [0.0015, 0.009],
  fins: false,
  shellDepthBias: [0.6, 0.008],
})
