import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { axialMarks, type Zone } from '../../kit/anatomy.ts'
import type { CoatNoise } from './coat-noise.ts'
import { CRISP, type CatPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { headLines } from './coat-head-lines.ts'
import { isSolid } from './palette.ts'
import type { CatParams } from './variation.ts'

type Marks = ReturnType<typeof axialMarks>
/** Metres to the edge of a pattern, negative inside. */
type Pattern = (place: Place) => number

/** From a line across the stripes' middle, for a coordinate that counts stripes. */
const fromMiddle = (count: number) => Math.abs(count - Math.round(count))

/** Metres from the line of the spine, measured around the body. */
const fromSpine = ({ around }: Place) => 0.048 * around

export function stripeLayer(
  context: CoatContext<CatParams>,
  noise: CoatNoise,
): (paint: CatPaint, place: Place, zone: Zone) => void {
  const { model, Q } = context
  // A coarse mesh without fur would smear stripes that are no wider than its cells.
  const room = Q.shells ? 1 : 1.7
  const { stripeP, stripeW } = context.params
  const params = { ...context.params, stripeP: room * stripeP, stripeW: room * stripeW }
  const marks = axialMarks(context)
  const blotched = params.variant === 'classic' || (params.variant === 'ginger' && params.classic)
  const onFlank = (blotched ? blotches : stripes)(params, marks, noise)
  const onBody = bodyPattern(params, marks, noise, onFlank)
  const onTail = tailRings(marks, noise)
  const onLegs = legBars(noise)
  const onHead = headLines(model)
  const solid = isSolid(params)

  return (paint, place, zone) => {
    const { leg, normal, point } = place
    let toEdge = 1
    if (zone === 'trunk' || zone === 'neck') toEdge = onBody(place)
    else if (zone === 'tail') toEdge = onTail(place)
    else if (zone === 'head') toEdge = 2 * onHead(point)
    if (leg > 0) toEdge = lerp(toEdge, onLegs(place), leg)
    paint.pattern = CRISP * toEdge
    const contrast = solid ? params.ghost : params.stripeC
    paint.patternStrength = Math.min(1, paint.patternStrength * contrast)
    if (solid) paint.patternStrength *= 0.6 + 0.4 * smoothstep(0.4, 0.9, normal[1])
  }
}

const periodOf = ({ stripeP }: CatParams) => 0.019 * stripeP
const widthOf = ({ stripeW }: CatParams) => 0.0085 * stripeW
/** Where the first stripe lies, in stripes. */
const startOf = ({ offset }: CoatNoise) => (0.617 * offset) % 1

/** A mackerel tabby's run around the body. Low on the flank they break up. */
function stripes(params: CatParams, { neckBase }: Marks, noise: CoatNoise): Pattern {
  const { flat } = noise
  const period = periodOf(params)
  const width = widthOf(params)
  return (place) => {
    const { along } = place
    const down = fromSpine(place)
    const wobble =
      0.9 * (noise.at([1.2 * along, down, 0], 26, 1.7) - 0.5) + 0.25 * (flat(90 * along, 40 * down) - 0.5)
    const count = (along - neckBase) / period + (0.28 * down) / period + wobble + startOf(noise)
    const stripe = Math.round(count)
    const own = width * (0.8 + 0.5 * flat(3.1 * stripe, 30 * down))
    const broken =
      0.01 * smoothstep(0.045, 0.09, down) * smoothstep(0.4, 0.8, flat(160 * along + 7 * stripe, 70 * down))
    const spine = down - (0.0065 + 0.0025 * flat(60 * along, 1.3))
    return Math.min(fromMiddle(count) * period - own / 2 + broken, spine)
  }
}

/** A classic tabby's: lines along the spine, a ringed blotch on the flank, a ring on the shoulder. */
function blotches(params: CatParams, { neckBase, chestMid, lumbarMid }: Marks, noise: CoatNoise): Pattern {
  const { offset } = noise
  const period = periodOf(params)
  const width = widthOf(params)
  return (place) => {
    const { along, point } = place
    const down = fromSpine(place)
    const spine = Math.min(down - 0.0028, Math.abs(down - 0.0105) - 0.0026)

    const behind = along - (lumbarMid + 0.01)
    const below = down - 0.07
    const angle = Math.atan2(below, behind)
    const uneven =
      1 +
      0.16 * Math.sin(angle + offset) +
      0.1 * Math.sin(2 * angle + 1.3 * offset) +
      0.45 * (noise.at(point, 32, 2.2) - 0.5)
    const fromEye =
      Math.hypot(0.95 * behind, 1.1 * below) * uneven +
      (0.0045 * angle) / Math.PI +
      0.008 * (noise.at(point, 80, 6.1) - 0.5)
    const bullseye = Math.min(
      fromEye - 0.02,
      Math.abs(fromEye - 0.045) - 0.0058,
      Math.abs(fromEye - 0.07) - 0.0062,
    )

    const fromShoulder = Math.hypot(1.4 * (along - (chestMid - 0.005)), 1.1 * (down - 0.028))
    const shoulder = Math.min(Math.abs(fromShoulder - 0.014) - 0.0035, fromShoulder - 0.004)

    const count =
      (along - neckBase) / period + 0.6 * (noise.at([along, down, 0], 30, 4.4) - 0.5) + startOf(noise)
    const between =
      fromMiddle(count) * period -
      0.6 * width +
      0.02 * smoothstep(0.07, 0.04, down) * smoothstep(neckBase + 0.03, neckBase + 0.06, along)
    const outsideEye = Math.max(between, 0.0035 * smoothstep(0.092, 0.078, fromEye))
    return Math.min(spine, bullseye, shoulder, outsideEye)
  }
}

/** Adds bands on the back of the thighs, spots on the belly and necklaces on the chest. */
function bodyPattern(
  params: CatParams,
  { chestMid, lumbosacral, tailBase }: Marks,
  { flat }: CoatNoise,
  onFlank: Pattern,
): Pattern {
  const period = 0.95 * periodOf(params)
  const width = widthOf(params)
  return (place) => {
    const { along, around, normal, point } = place
    const [x, y, z] = point
    // The skin around the tail's root has one place on the axis: a stripe there would be a square.
    let toEdge = onFlank(place) + 0.01 * smoothstep(tailBase - 0.004, tailBase, along)

    const onRump =
      smoothstep(-0.25, -0.65, normal[2]) * smoothstep(lumbosacral - 0.012, tailBase - 0.002, along)
    if (onRump > 0.001) {
      const count = y / period + 0.35 * (flat(60 * x, 60 * y) - 0.5)
      toEdge = lerp(toEdge, fromMiddle(count) * period - 0.42 * width, onRump)
    }

    const below = smoothstep(1.9, 2.5, around)
    if (along > chestMid + 0.02) {
      const spot = below > 0.5 && flat(300 * x, 300 * z) > 0.82 ? -0.001 : 1
      return Math.min(toEdge + 0.02 * below, spot)
    }
    const height = y + 0.25 * (z - 0.12)
    const necklaces = Math.min(
      Math.abs(height - 0.177) - 0.0022,
      Math.abs(height - 0.152) - 0.0025,
      Math.abs(height - 0.129) - 0.002 + 0.004 * flat(200 * x, 3.3),
    )
    const onChest =
      smoothstep(1.2, 2, around) *
      smoothstep(-0.15, 0.4, normal[2]) *
      smoothstep(chestMid + 0.02, chestMid - 0.02, along)
    return lerp(toEdge + 0.02 * below * (1 - onChest), necklaces, onChest)
  }
}

/** Wider toward the dark tip, and none at the root. */
function tailRings({ tailLength }: Marks, { flat }: CoatNoise): Pattern {
  const period = 0.024
  return ({ tail, belly }) => {
    const along = tail * tailLength
    const count = along / period + 0.25 * (flat(40 * along, 2.2) - 0.5)
    const ring = fromMiddle(count) * period - 0.0045 * (0.9 + 0.3 * tail) + 0.004 * belly
    return Math.min(Math.max(ring, 0.02 - along), tailLength - 0.038 - along)
  }
}

/** On the outer sides of the legs, down to the feet. */
const legBars =
  ({ flat }: CoatNoise): Pattern =>
  ({ point: [x, y, z], normal }) => {
    const period = 0.019
    const outer = smoothstep(-0.5, 0.2, normal[0] * Math.sign(x) + 0.6 * normal[2])
    const count = y / period + 0.3 * (flat(80 * y, 80 * z) - 0.5) + (z > 0 ? 0.25 : -0.25)
    return fromMiddle(count) * period - 0.0038 + 0.012 * (1 - outer) + 0.02 * smoothstep(0.03, 0.015, y)
  }
