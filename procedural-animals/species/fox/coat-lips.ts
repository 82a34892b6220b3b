import { MATERIAL } from '../../core/coat-kit.ts'
import { evalList } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { carnivoreBare } from '../../kit/carnivore-coat.ts'
import type { FaceFeature } from '../../kit/carnivore-face.ts'
import { mark, shorten } from '../../kit/paint.ts'
import { FIXED } from './palette.ts'

/** Metres from the other half of the mouth. */
interface Lip {
  /** Closer than this, the halves lie in each other. */
  touches: number
  /** Up to here the lip is dark and its hair short: half the line's width, and where the hair begins. */
  within: number
  line: number
  bald: number
}
const UPPER: Lip = { touches: -0.0004, within: 0.006, line: 0.0018, bald: 0.002 }
const LOWER: Lip = { touches: 0, within: 0.005, line: 0.0015, bald: 0.0015 }

/** The mouth's inside, and dark lips around it. */
export function lips({ model }: CoatContext): FaceFeature {
  const lower = model.forPart('jaw')
  const upper = model
    .forPart('body')
    .filter(({ bone, carve, tag }) => bone === 'head' && !carve && tag !== 'canine')
  return (paint, { point, normal: [aside, up], onHead: [x, , z], zone }) => {
    const ofJaw = zone === 'jaw'
    const { touches, within, line, bald } = ofJaw ? LOWER : UPPER
    const toOther = evalList(ofJaw ? upper : lower, ...point)
    if (toOther >= within) return
    // Cheeks have no lips.
    const lip = smoothstep(0.012, 0.03, z)
    mark(paint, lerp(1, Math.abs(toOther) - line, lip))
    if (toOther >= touches) {
      shorten(paint, lerp(paint.fur, 0.003 * smoothstep(bald, within, toOther), lip))
      return
    }
    const outward = x < 0 ? -aside : aside
    const facesMouth = ofJaw
      ? outward < 0.45 || up > 0.35
      : z > 0.025
        ? outward < 0.55 || up > 0.3
        : outward < 0.2 && up > -0.5
    if (facesMouth) carnivoreBare(paint, MATERIAL.MOUTH, FIXED.mouth)
    else shorten(paint, Math.max(0, -toOther - 0.0015))
  }
}
