import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { CheetahParams } from './variation.ts'

export const SPOT_COLOUR: Rgb = [0.016, 0.0105, 0.0075]

const WARMTH_GAINS: Rgb = [0.1, 0.02, -0.12]

export type Palette = ReturnType<typeof palette>

export function palette({ coatWarmth, coatLightness }: CheetahParams) {
  const fur = (rgb: number) => shade(rgb, coatWarmth || 0, coatLightness || 0, WARMTH_GAINS)
  return {
    dorsal: fur(0xae8558),
    flank: fur(0xc29d72),
    lowFlank: fur(0xd2b690),
    white: hexToLinear(0xebe5d9),
    cream: hexToLinear(0xdccbae),
    legOuter: fur(0xc6a479),
    face: fur(0xc19668),
    muzzle: hexToLinear(0xefe9df),
    nose: hexToLinear(0x2c2624),
    mouth: hexToLinear(0x7a3a3a),
    earInner: hexToLinear(0xcbb699),
  }
}
