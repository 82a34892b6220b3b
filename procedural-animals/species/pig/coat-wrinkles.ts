/*
 * Darkens the skin in narrow repeating folds. The setup reads the pig's measures once and returns
 * a function that picks the folds by zone, takes their depth from 0 up and scales the paint's
 * colour by it. It must run after a zone's painter and before the pattern is mixed in, so that it
 * darkens the skin and a patch covers the folds.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { fract } from '../../core/motion/easing.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vScale, type Vec3 } from '../../core/vec.ts'
import { axialMarks } from '../../kit/anatomy.ts'
import { snoutTip } from './coat-head.ts'
import type { PigPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { isPiglet, type PigParams } from './variation.ts'

/** Folds on neck, snout and legs, darker than the skin. `offset` moves the coat's noise. */
export function wrinkler(
  context: CoatContext<PigParams>,
  [offsetX, offsetY]: Vec3,
): (paint: PigPaint, place: Place) => void {
  const { params, Q } = context
  // Piglets get a function that does nothing, so the caller needs no special case.
  if (isPiglet(params)) return () => undefined
  const { occiput } = axialMarks(context)
  const { J } = context.rig
  // Folds on neck and snout are a few millimetres wide and are dropped on coarser meshes; those on
  // the legs stay.
  const fine = Q.res <= 1.35
  const strength = 0.6 + 0.6 * params.wrinkles
  const tip = snoutTip(params)

  function onNeck({ point: [x, y, z], normal, along }: Place): number {
    const behind = along - occiput
    const wavy = 0.012 * (fbmNoise3(25 * x + offsetY, 25 * y, 25 * z, 2) - 0.5)
    return (
      fold(behind + wavy, 0.03, 0.0045) *
      smoothstep(0.015, 0.035, behind) *
      smoothstep(0.13, 0.08, behind) *
      smoothstep(0.5, -0.1, normal[1]) *
      0.55 *
      strength
    )
  }
  function onSnout({ point: [x, y, z], onHead: [aside, , ahead], facesCrown }: Place): number {
    // The square bends the folds forward at the sides, by 2.4 mm at 0.02 from the middle.
    const behind = tip - ahead + 6 * aside ** 2
    const wavy = 0.003 * (fbmNoise3(40 * x + offsetX, 40 * y, 40 * z, 2) - 0.5)
    return (
      fold(behind + wavy, 0.0095, 0.0018) *
      smoothstep(0.015, 0.025, behind) *
      smoothstep(0.065, 0.04, behind) *
      smoothstep(0.15, 0.55, facesCrown) *
      0.5 *
      strength
    )
  }
  /** Around wrists and hocks. */
  function onLeg({ point, front, legBone }: Place): number {
    const away = Math.abs(point[1] - J[`${front ? 'wrist' : 'hock'}${legBone!.side}`][1])
    const place = fract(away / 0.012)
    // Creases lie 12 mm apart, counted both ways from the joint's height, and fade out between 10
    // and 30 mm from it. With `wrinkles` at 0 there are none.
    return (
      smoothstep(0.2, 0, Math.min(place, 1 - place)) * smoothstep(0.03, 0.01, away) * 0.7 * params.wrinkles
    )
  }

  return (paint, place) => {
    const { zone, leg, legBone } = place
    if (paint.material !== MATERIAL.SKIN || zone === 'tail' || zone === 'ear' || zone === 'jaw') return
    let depth = 0
    if (fine && zone === 'neck') depth = onNeck(place)
    if (fine && (zone === 'head' || zone === 'snout') && !paint.nostril) depth = onSnout(place)
    if (leg > 0.5 && legBone) depth = Math.max(depth, onLeg(place))
    // Depth is capped at 1, so a fold takes away at most 28 % of the colour.
    paint.colour = vScale(paint.colour, 1 - 0.28 * Math.min(1, depth))
  }
}

/** 1 in the middle of folds that repeat after `distance`. */
function fold(at: number, distance: number, width: number): number {
  // Distance to the nearest fold's middle: for 0.034 with folds every 0.03 it is 0.004, and a
  // width of 0.0045 then gives about 0.45.
  const off = at - distance * Math.round(at / distance)
  return Math.exp(-((off / width) ** 2))
}
