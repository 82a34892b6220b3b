/*
 * Recolours head and neck after another painter has covered them, so that the pattern runs across
 * the border between the two parts. The covering is changed in place and nothing is returned.
 * Height between the neck's base and the occiput, roughened by noise, decides how far the pattern
 * reaches, and the plumage decides which pattern it is.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vScale, vSub } from '../../core/vec.ts'
import type { BirdSkin } from '../../kit/bird-coat.ts'
import { cover } from '../../kit/paint.ts'
import type { Covering } from './covering.ts'
import type { Palette } from './palette.ts'
import { HEAD_ORIGIN } from './skeleton.ts'
import type { EagleParams } from './variation.ts'

const SHADED_WHITE = hexToLinear(0xd4d2cc)
const PALE_GOLD = hexToLinear(0xc08a3e)
const RICH_GOLD = hexToLinear(0xd9a650)

/** Colours head and neck as one: a white hood, a golden nape, or the dark head of a young bald eagle. */
export function hoodPainter(
  { rig: { J }, params: { hood, goldK } }: CoatContext<EagleParams>,
  { plumage, head }: Palette,
  offset: number,
): (skin: BirdSkin, covering: Covering) => void {
  const { neckBase, occiput } = J
  const neck = vSub(occiput, neckBase)
  const middle = vAdd(occiput, [0, -0.008, 0.01])
  // A higher hood value starts farther up the neck, so the white ball around the head shrinks:
  // 0.26 gives a radius of 0.1, and 0.36 gives 0.085.
  const radius = 0.1 - 0.15 * (hood - 0.26)
  const gold = mixColor(PALE_GOLD, RICH_GOLD, goldK)

  return ({ point, normal, part, bone }, covering) => {
    const onHead = part === 'head'
    const onNeck = part === 'trunk' && /^(neck|chest)/.test(bone.name)
    // Leaves bill, cere, gape and eye ring alone, since those are not feathers.
    if (covering.material !== MATERIAL.FEATHER || !(onHead || onNeck)) return
    // From the neck's base (0) to the head (1).
    const up = vDot(vSub(point, neckBase), neck) / vDot(neck, neck)
    const [x, y, z] = vScale(point, 60)
    // Taking off 0.5 lets the noise move the edge both up and down; the offset gives birds
    // different edges.
    const ragged = 0.35 * (fbmNoise3(x + offset, y, z, 3) - 0.5)
    let hooded = smoothstep(hood, hood + 0.1, up + ragged)
    if (plumage === 'whiteHeaded') {
      const away = vLength(vSub(point, middle)) + 0.05 * ragged
      // The edges are reversed, so this falls with distance: with a radius of 0.1 and no noise, it
      // is 1 up to 0.096 and 0 from 0.108.
      hooded = smoothstep(radius + 0.008, radius - 0.004, away)
      const shaded = 0.3 * smoothstep(-0.1, -0.7, normal[1]) * smoothstep(0.9, 1.2, up)
      cover(covering, mixColor(head, SHADED_WHITE, shaded), hooded)
    } else if (plumage === 'golden') {
      // Favours normals that point back and up: straight back gives 1, straight ahead 0.
      const behind = smoothstep(-0.25, 0.45, 0.6 * normal[1] - 0.8 * normal[2])
      const onNape =
        smoothstep(0.45, 0.8, up + 0.5 * ragged) * smoothstep(0.035, 0, point[2] - HEAD_ORIGIN[2])
      cover(covering, gold, onNape * behind)
    } else if (onNeck) {
      cover(covering, head, 0.7 * hooded)
    }
    // Halves the feather size of 0.024 that the trunk's painter gave, so the neck matches the
    // finer head better.
    if (onNeck && hooded > 0.5) Object.assign(covering, { fur: 0.008, size: 0.012 })
    // Fades the blotches out up the neck, leaving half at 0.35. This has to happen before coat
    // reads the value.
    covering.blotched *= 1 - smoothstep(0.2, 0.5, up)
  }
}
