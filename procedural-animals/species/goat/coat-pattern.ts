/*
 * Tells how far a place lies from the coat's second colour, so that painters and the final coat
 * can draw its edge. The masks in the palette choose the marks; their distances are joined by
 * taking the smallest, which makes overlapping marks one area. Patches or spots are scattered once
 * from the coat seed, then tested for each place. Fine noise is added last, to the joined edge.
 */
import { fbmNoise3, mulberry32, valueNoise3, type Random } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { axialMarks } from '../../kit/anatomy.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { GoatParams } from './variation.ts'

// Distances to the edges of what the coat's second colour marks: metres, negative inside.

interface Pattern {
  at: (place: Place) => number
  /** How many patches or spots it has. */
  patches: number
}

export function coatPattern(context: CoatContext<GoatParams>, { masks }: Palette): Pattern {
  const { rig, params } = context
  const { neckMid, neckBase } = axialMarks(context)
  // The seed fixes the sequence, and patches take their numbers before the head does. Adding,
  // dropping or reordering a draw changes the coats that existing seeds give.
  const random = mulberry32(7331 + params.coatSeed)
  const patches = masks.has('patches')
    ? scatterPatches(random)
    : masks.has('spots')
      ? scatterSpots(random)
      : []
  // Most pied goats also have a coloured head, and neck down to here.
  const headEnd =
    masks.has('patches') && random() < 0.7 ? lerp(neckMid, neckBase, 0.3 + 0.35 * random()) : null

  const at = (place: Place): number => {
    const { zone, tag, point, along, leg, legBone, front } = place
    if (zone === 'horn') return 1
    // A whole metre stands for far outside; the fine noise at the end cannot bring that below 0.
    let edge = 1
    const mark = (distance: number) => {
      if (distance < edge) edge = distance
    }
    const onFace = zone === 'head' || zone === 'jaw'

    if (onFace && masks.has('facialStripes')) mark(facialStripe(place.onHead))
    if (zone === 'head' && masks.has('blaze') && place.onHead[1] > -0.02) mark(blaze(place.onHead))
    if (onFace && tag !== 'beard' && masks.has('muzzle'))
      mark(0.155 - place.onHead[2] + (place.onHead[1] > -0.02 ? 0.01 : 0))
    if (zone === 'ear' && masks.has('earTips') && params.ear !== 'lop') mark(earTip(place))
    if (masks.has('hood')) {
      // Deep enough that the closing noise, at most 2.5 mm on face and ears, leaves these places
      // inside.
      if (onFace || zone === 'ear') mark(-0.02)
      if (zone !== 'ear') {
        // Grows to 0.1 toward the lower leg, which pulls the hood's edge forward there and keeps
        // front legs from being coloured as far back as the trunk.
        const onLeg = 0.1 * smoothstep(0.1, 0.5, leg) * smoothstep(0.44, 0.38, point[1])
        mark(along - (neckMid + neckBase) / 2 + 0.05 * fray(point, 20, 2) + onLeg)
      }
    }
    if (zone === 'trunk' || zone === 'neck') {
      if (masks.has('backStripe')) mark(backStripe(place))
      if (masks.has('belly')) mark(bellyMark(place))
      if (masks.has('rear')) mark(rear(point))
      if (masks.has('underTail')) mark(underTail(point, rig.J.tailBase))
    }
    if (zone === 'tail') {
      if (masks.has('rear') || masks.has('backStripe')) mark(-0.01)
      if (masks.has('underTail')) mark(place.normal[1] < 0 ? -0.01 : 0.01)
    }
    if (legBone && leg > 0.2) {
      if (masks.has('legs')) mark(point[1] - (front ? 0.3 : 0.34))
      if (masks.has('rear') && !front) mark(-0.01)
    }
    if (patches.length) {
      const frayed = 0.08 * fray(point, 9, 3)
      if (headEnd !== null) mark(0.8 * (along - headEnd) + 0.6 * frayed)
      // Patches are wide enough for a waver of up to 7 cm; spots, with radii of 2 to 5 cm, get the
      // smaller one of up to 4 cm.
      const edgeNoise = masks.has('patches') ? patchNoise(point) : frayed
      for (const patch of patches) mark(toPatch(patch, point) + edgeNoise)
    }
    return edge + fray(point, 45, 2) * (onFace || zone === 'ear' ? 0.005 : 0.02)
  }
  return { at, patches: patches.length + (headEnd === null ? 0 : 1) }
}

/** Noise around 0, from −0.5 to 0.5. */
const fray = (point: Vec3, scale: number, octaves: number) =>
  fbmNoise3(...vScale(point, scale), octaves) - 0.5

interface Patch {
  centre: Vec3
  radius: number
  /** How much shorter than high it is, along the body. */
  squeeze: number
}

function scatterSpots(random: Random): Patch[] {
  const count = 10 + Math.floor(10 * random())
  return Array.from({ length: count }, () => ({
    centre: [(2 * random() - 1) * 0.18, 0.55 + 0.25 * random(), -0.35 + 0.55 * random()],
    radius: 0.02 + 0.03 * random(),
    squeeze: 0.85,
  }))
}

function scatterPatches(random: Random): Patch[] {
  const count = 4 + Math.floor(4 * random())
  return Array.from({ length: count }, () => {
    const onBack = random() < 0.35
    const radius = onBack ? 0.1 + 0.05 * random() : 0.07 + 0.06 * random()
    const squeeze = 0.75 + 0.25 * random()
    // Half the patch's extent along the body, since toPatch multiplies z by squeeze. Keeping the
    // centre that far from both limits holds the patch between -0.44 and 0.14 before noise: radius
    // 0.09 and squeeze 0.75 give 0.12, so z falls between -0.32 and 0.02.
    const length = radius / squeeze
    const z = lerp(-0.44 + length, 0.14 - length, random())
    if (onBack) return { centre: [0, 0.72 + 0.05 * random(), z], radius, squeeze }
    const side = random() < 0.5 ? 1 : -1
    return { centre: [side * (0.11 + 0.04 * random()), 0.56 + 0.2 * random(), z], radius, squeeze }
  })
}

function toPatch({ centre, radius, squeeze }: Patch, point: Vec3): number {
  const [x, y, z] = vSub(point, centre)
  return Math.hypot(x, 1.1 * y, z * squeeze) - radius
}

const patchNoise = ([x, y, z]: Vec3) =>
  0.12 * (fbmNoise3(4.5 * x + 3.1, 4.5 * y, 4.5 * z, 3) - 0.5) + 0.02 * fray([x, y, z], 28, 2)

/** From an eye to the muzzle, told by the angle around the face's middle line. */
function facialStripe([x, y, z]: Vec3): number {
  const way = (clamp(z, -0.015, 0.165) + 0.015) / 0.18
  const aside = Math.abs(x)
  const up = y - lerp(-0.018, -0.03, way)
  const offAngle = Math.abs(Math.atan2(aside, up) - lerp(0.95, 0.72, way)) - lerp(0.2, 0.26, way)
  // An angle times the distance from the middle line is an arc length, so the result is in metres
  // like the other marks. At z = -0.015, with 0.04 aside and 0.03 up, the angle is about 0.93,
  // 0.18 inside the stripe's border; times 0.05 that is 9 mm inside.
  const across = offAngle * Math.hypot(aside, up)
  const beyond = Math.max(-0.015 - z, z - 0.165, 0)
  // Past either end, the sideways and lengthwise gaps combine into the distance to the stripe's
  // end, which rounds it off.
  return beyond > 0 ? Math.hypot(Math.max(across, 0), beyond) : across
}

/**
 * The largest of the three distances counts, so a place must be within the width and between both
 * ends. Half the width shrinks from 16 mm at the top to 10.4 mm near the nose.
 */
const blaze = ([x, , z]: Vec3) =>
  Math.max(Math.abs(x) - 0.016 * (1 - 0.35 * clamp(z / 0.16, 0, 1)), -0.03 - z, z - 0.17)

function earTip({ point, bone: { head, tail } }: Place): number {
  const length = vSub(tail, head)
  // The border lies at 0.62 of the ear bone's length. The factor turns shares into a distance: the
  // very tip gives about -0.023.
  return 0.06 * (0.62 - vDot(vSub(point, head), length) / vDot(length, length))
}

const backStripe = ({ point: [x, , z], normal }: Place) =>
  Math.abs(x) - 0.012 - 0.006 * smoothstep(0.3, -0.4, z) + 0.05 * (1 - smoothstep(0.7, 0.95, normal[1]))

/** It reaches higher on the back of the front legs and on the front of the hind legs. */
function bellyMark({ point: [, y], normal, legBone, front, leg }: Place): number {
  const outside = smoothstep(-0.2, 0.7, normal[2] * (front ? 1 : -1))
  // On the trunk the edge is at a height of 0.43. On a leg it moves between 0.5 and 0.38,
  // depending on which way the skin faces.
  return lerp(y - 0.43, legBone ? y - 0.5 + 0.12 * outside : 1, smoothstep(0.1, 0.6, leg))
}

function rear(point: Vec3): number {
  const [, y, z] = point
  const edge = 0.12 * fray(point, 6, 3) + 0.012 * (valueNoise3(...vScale(point, 90)) - 0.5)
  // The border leans backward as it rises: without noise it is at z = -0.02 for a height of 0.6
  // and at -0.064 for 0.8.
  return 0.9 * (z + 0.02 + 0.22 * (y - 0.6)) + edge
}

const underTail = ([x, y, z]: Vec3, tailBase: Vec3) =>
  Math.max(y - 0.72, Math.hypot(1.1 * x, 0.9 * (y - 0.63)) - 0.075, z - (tailBase[2] + 0.07))
