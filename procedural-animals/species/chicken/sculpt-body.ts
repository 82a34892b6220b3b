/*
 * Builds trunk, tail, neck and hackles from ellipsoids that blend into one another, with a simpler
 * body for chicks. The adult trunk is written in the coordinates of a level hen and turned by the
 * form's pivot, whereas tail, neck and hackles are placed from the rig's joints. Cocks get a
 * saddle, a thicker neck and more hackle.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { sculptNeck } from '../../kit/bird-sculpt.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { ChickenForm } from './form.ts'
import { bodyPivot } from './skeleton.ts'

/** Told for a hen who stands level, and turned with the body of others. */
export function trunk(tools: Sculptor, form: ChickenForm, isCock: boolean): void {
  const { fluff = 1 } = form
  const place = bodyPivot(form)
  const pivoted = tools.within({
    frame: {
      // Points take the whole pivot. A direction must take the turn without the shift, so the
      // image of the origin is subtracted; otherwise the axes would be bent by the offset.
      point: (x, y, z) => place([x, y, z]),
      direction: (x, y, z) => vSub(place([x, y, z]), place([0, 0, 0])),
    },
  })
  const { ell } = pivoted
  // Starts the trunk with no blend; the shapes that follow melt into it.
  ell('breast', 'chest', {
    at: [0, 0.184, 0.06],
    radii: [0.066, 0.078, 0.074],
    axis: [0, 0.3, 1],
    blend: 0,
  })
  ell('keel', 'chest', { at: [0, 0.142, 0.036], radii: [0.054, 0.054, 0.064], blend: 0.03 })
  ell('mantle', 'chest', {
    at: [0, 0.236, -0.012],
    radii: [0.064, 0.048, 0.108],
    axis: [0, 0.03, 1],
    blend: 0.03,
  })
  // Fluff widens and deepens the belly and lowers it a little. At 1.2 the half-width goes from
  // 0.064 to 0.0768 and the centre drops by 0.0012.
  ell('belly', 'pelvis', {
    at: [0, 0.136 - 0.006 * (fluff - 1), -0.055],
    radii: [0.064 * fluff, 0.066 * fluff, 0.086],
    blend: 0.035,
  })
  ell('cushion', 'pelvis', {
    at: [0, 0.246, -0.108],
    radii: [0.052, 0.052, 0.062],
    axis: [0, 0.5, -1],
    blend: 0.035,
  })
  ell('vent', 'pelvis', {
    at: [0, 0.165, -0.128],
    radii: [0.052 * fluff, 0.062, 0.052],
    blend: 0.03,
  })
  ell('crop', 'chest', { at: [0, 0.222, 0.092], radii: [0.034, 0.034, 0.03], blend: 0.03 })
  // Uses the pivoted tools, or the sides would stay level while the trunk turns.
  bothSides(pivoted, (side) => sideOfTrunk(side, fluff))
  if (isCock) bothSides(pivoted, saddle)
}

/**
 * Flank and lower fluff move outward as they grow, which keeps them at the edge of a wider belly.
 * The scapular ignores the factor, since the mantle it lies on does too.
 */
function sideOfTrunk({ ell }: Sculptor, fluff: number): void {
  ell('flankfold', 'pelvis', {
    at: [0.048 * fluff, 0.15, -0.025],
    radii: [0.03, 0.058, 0.08],
    blend: 0.03,
  })
  ell('scapular', 'chest', {
    at: [0.04, 0.25, 0.008],
    radii: [0.026, 0.018, 0.06],
    axis: [0, 0.08, 1],
    blend: 0.025,
  })
  ell('fluff', 'pelvis', {
    at: [0.034 * fluff, 0.1, -0.062],
    radii: [0.03 * fluff, 0.034, 0.058],
    blend: 0.03,
  })
}

function saddle({ ell }: Sculptor): void {
  ell('saddle', 'pelvis', {
    at: [0.034, 0.22, -0.09],
    radii: [0.028, 0.052, 0.055],
    axis: [0, -0.6, -1],
    blend: 0.03,
  })
}

export function tail({ ell }: Sculptor, { tailBase, tailTip }: Joints): void {
  // At unit length, the 0.012 below is a true distance: the upper mass sits 60 percent of the way
  // to the tip and then that much further.
  const backward = vNormalize(vSub(tailTip, tailBase))
  ell('uppertail', 'tail', {
    at: vAdd(vLerp(tailBase, tailTip, 0.6), vScale(backward, 0.012)),
    radii: [0.024, 0.034, 0.03],
    axis: backward,
    blend: 0.025,
  })
  ell('undertail', 'tail', {
    at: vAdd(vLerp(tailBase, tailTip, 0.3), [0, -0.022, -0.01]),
    radii: [0.028, 0.03, 0.03],
    blend: 0.025,
  })
}

/**
 * Heights hang on the hip, so the whole ball rises and sinks with the legs. The tail tuft is the
 * exception and follows its own joints.
 */
export function chickBody(tools: Sculptor, { hipL, tailBase, tailTip }: Joints): void {
  const [, hip] = hipL
  const { ell } = tools
  ell('breast', 'chest', { at: [0, hip + 0.03, 0.03], radii: [0.07, 0.07, 0.07], blend: 0 })
  ell('belly', 'pelvis', { at: [0, hip - 0.005, -0.025], radii: [0.072, 0.065, 0.08], blend: 0.04 })
  ell('cushion', 'pelvis', { at: [0, hip + 0.035, -0.06], radii: [0.055, 0.05, 0.05], blend: 0.04 })
  ell('uppertail', 'tail', { at: vLerp(tailBase, tailTip, 0.6), radii: [0.02, 0.02, 0.02], blend: 0.03 })
  bothSides(tools, (side) => {
    side.ell('flankfold', 'pelvis', {
      at: [0.05, hip - 0.01, -0.02],
      radii: [0.03, 0.05, 0.06],
      blend: 0.035,
    })
    side.ell('scapular', 'chest', {
      at: [0.045, hip + 0.045, 0.01],
      radii: [0.028, 0.022, 0.045],
      blend: 0.03,
    })
    side.ell('fluff', 'pelvis', {
      at: [0.035, hip - 0.045, -0.035],
      radii: [0.03, 0.03, 0.045],
      blend: 0.03,
    })
  })
}

/**
 * The lower end depends on age and sex, the upper on headK, so the neck still fits a larger or
 * smaller head. A cock's starts at 0.036 * 1.08 = 0.03888.
 */
export function neck(tools: Sculptor, J: Joints, { chick, headK = 1 }: ChickenForm, isCock: boolean): void {
  sculptNeck(tools, J, {
    from: (chick ? 0.03 : 0.036) * (isCock ? 1.08 : 1),
    to: 0.0175 * headK,
    power: 0.75,
    blend: 0.02,
  })
}

export function hackles({ ell }: Sculptor, { neckBase, neck1, neck2 }: Joints, isCock: boolean): void {
  ell('hackle', 'neck0', {
    at: vAdd(vLerp(neckBase, neck1, 0.4), [0, 0.004, -0.018]),
    radii: [isCock ? 0.04704 : 0.042, 0.04, 0.036],
    blend: 0.025,
  })
  ell('hackle', 'neck1', {
    at: vAdd(vLerp(neck1, neck2, 0.5), [0, 0, -0.01]),
    radii: [isCock ? 0.033 : 0.03, 0.03, 0.028],
    blend: 0.02,
  })
  // What follows is a third mass, low behind the base of the neck, for cocks.
  if (!isCock) return
  ell('hackle', 'neck0', {
    at: vAdd(neckBase, [0, -0.01, -0.03]),
    radii: [0.05, 0.04, 0.04],
    blend: 0.03,
  })
}
