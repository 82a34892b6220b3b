/*
 * Sculpts the head, eyes, jaw and ears. Most places and sizes are given in millimetres from the
 * head's origin and converted by its frame, while blends stay in metres. Paired features are
 * written for the left and repeated on the right. The `jowl` and `ear` parameters widen the cheeks
 * and ears, with 1 as the plain shape. Eyes and ears have frames of their own, so their parts keep
 * together when the eye shape or ear joints change.
 */
import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp } from '../../core/scalar.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { leftEarFrame } from './ear-frame.ts'
import { EYE } from './eye-shape.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { CatParams } from './variation.ts'

/**
 * Both take millimetres. Radii written as plain arrays further down are already metres and mustn't
 * pass through them.
 */
const { point, radii } = HEAD

export function head(tools: Sculptor, { jowl = 1 }: Partial<CatParams>): void {
  const { ell, cone } = tools
  ell('cranium', 'head', { at: point(0, 7, -19), radii: radii(25, 21.5, 29), blend: 0.014 })
  ell('forehead', 'head', { at: point(0, 12, 3), radii: radii(19, 12, 13.5), blend: 0.01 })
  cone('nasal', 'head', {
    from: point(0, -1, 12.5),
    to: point(0, -15.5, 27.5),
    radii: [0.007, 0.0055],
    blend: 0.007,
  })
  bothSides(tools, (left) => {
    browAndCheekbone(left)
    cheek(left, jowl)
    whiskerPad(left)
    jowls(left, jowl)
  })
  // Groups the muzzle with the cheeks, whisker pads and jowls under one name; nose and philtrum
  // stay outside it.
  const lips = tools.within({ group: 'lips' })
  lips.ell('muzzle', 'head', { at: point(0, -19, 17), radii: radii(15, 10.5, 12), blend: 0.007 })
  ell('nose', 'head', {
    at: point(0, -19, 32.5),
    radii: radii(5.9, 4.3, 3.6),
    axis: [0, 0.2, 1],
    blend: 0.003,
  })
  ell('philtrum', 'head', { at: point(0, -23.5, 29.5), radii: radii(3.5, 4, 3), blend: 0.003 })
}

function browAndCheekbone({ ell }: Sculptor): void {
  ell('temple', 'head', { at: point(14, 7, -18), radii: radii(17, 16, 24), blend: 0.012 })
  ell('brow', 'head', { at: point(17, 10, 8.5), radii: radii(11, 5.5, 7.5), blend: 0.006 })
  ell('brow', 'head', { at: point(26, 8, -2), radii: radii(9, 7, 11), blend: 0.008 })
  ell('canthus', 'head', { at: point(26.5, 0.5, 4), radii: radii(8, 9, 10), blend: 0.008 })
  ell('zygomatic', 'head', {
    at: point(25, -5, -4),
    radii: radii(11.5, 8.5, 16),
    axis: [-0.35, 0, 1],
    blend: 0.01,
  })
}

/**
 * `jowl` moves the cheek outward and widens it at once. At 1 its side lies 21 + 12.5 = 33.5 mm
 * from the middle, at 1.1 about 36.9 mm.
 */
function cheek(left: Sculptor, jowl: number): void {
  const lips = left.within({ group: 'lips' })
  lips.ell('cheek', 'head', {
    at: point(21 * jowl, -16, -12),
    radii: radii(12.5 * jowl, 12, 20),
    blend: 0.012,
  })
  lips.ell('malar', 'head', { at: point(16, -13, 8.5), radii: radii(11, 8, 8), blend: 0.008 })
  left.ell('mastoid', 'head', { at: point(19, -12, -31), radii: radii(12, 14, 14), blend: 0.012 })
}

function whiskerPad(left: Sculptor): void {
  const { ell } = left.within({ group: 'lips' })
  ell('whisker', 'head', { at: point(8.5, -22.5, 23.5), radii: radii(9.5, 7, 7.5), blend: 0.005 })
  ell('mystacial', 'head', { at: point(13, -22, 13), radii: radii(8, 7, 9), blend: 0.008 })
  ell('lip', 'head', {
    at: point(11, -28.5, 19),
    radii: radii(6.5, 4, 10),
    axis: [-0.4, -0.1, 1],
    blend: 0.004,
  })
}

/** Toms have them: they reach back to the neck. */
function jowls(left: Sculptor, jowl: number): void {
  // Zero for a plain cat, which still gets all three shapes at their smallest size.
  const more = jowl - 1
  // Grows evenly up to a `jowl` of 1.19 and stays at 1 beyond it, which limits how far the neck's
  // part can swell.
  const full = clamp(more / 0.19, 0, 1)
  left.within({ group: 'lips' }).ell('jowl', 'head', {
    at: point(14, -26, -2),
    radii: radii(9 * jowl, 6.5, 14),
    axis: [-0.38, -0.12, 1],
    blend: 0.008,
  })
  // Bound to the neck, though placed in the head's frame. At a `jowl` of 1.19 it moves from 19 to
  // 22.8 mm sideways and widens from 9.5 to about 12.2 mm.
  left.ell('throat', 'neck2', {
    at: point(19 + 20 * more, -30 - 6 * more, -17),
    radii: radii(9.5 + 14 * more, 9 + 6 * more, 15),
    blend: 0.012,
  })
  left.ell('jowlneck', 'neck2', {
    at: point(19 + 5 * full, -21, -38),
    radii: radii(9 + 3.5 * full, 14, 20),
    blend: 0.014,
  })
}

export function eyesAndNostrils(tools: Sculptor): void {
  const eye = eyeFrame(EYE, HEAD_ORIGIN, 1)
  bothSides(tools, ({ ell, sphere, lens }) => {
    // The lid's bulge is added first, and the socket then carved out of it.
    sphere('eyelid', 'head', { at: eye.c, radius: 0.0112, blend: 0.0035 })
    // Half a millimetre wider than the eye's own radius, which leaves the eyeball some clearance.
    lens('eyesocket', 'head', {
      at: fromEye(eye, [0, EYE.off, 0]),
      frame: eye,
      radius: EYE.R + 0.0005,
      apart: EYE.d,
      reach: [-0.0016, 0.02],
      blend: 0.0009,
      carve: true,
    })
    sphere('nostril', 'head', { at: point(2.7, -20.3, 35.3), radius: 0.0012, blend: 0.0008, carve: true })
    // The third eyelid, in the inner corner.
    ell('nictitans', 'head', {
      at: fromEye(eye, [-0.0076, -0.0012, 0.0058]),
      radii: [0.0012, 0.0026, 0.0017],
      axis: eye.z,
      up: eye.y,
      blend: 0.0005,
    })
  })
}

export function jaw(tools: Sculptor): void {
  // As a part of its own, the jaw can be meshed apart from the body and moved rigidly by its bone.
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  lower.cone('mandible', 'jaw', {
    from: point(0, -27, -8),
    to: point(0, -29.6, 17.5),
    radii: [0.0047, 0.0036],
    blend: 0,
  })
  // The two halves converge toward the chin, from 12.5 mm off the middle at the back to 4.5 mm at
  // the front.
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: point(12.5, -23.5, -12),
      to: point(4.5, -29, 18),
      radii: [0.004, 0.003],
      blend: 0.005,
    })
  })
  lower.ell('chin', 'jaw', { at: point(0, -29.9, 19), radii: [0.0046, 0.0031, 0.0042], blend: 0.005 })
  lower.ell('jawfloor', 'jaw', { at: point(0, -29.6, 7), radii: [0.0145, 0.0037, 0.0135], blend: 0.004 })
}

/**
 * In metres, before the cat's `ear` factor.
 */
export const EAR_HALF_WIDTH = 0.022

export function ears(tools: Sculptor, J: Joints, { ear = 1 }: Partial<CatParams>): void {
  const { base, up, front, outward, height } = leftEarFrame(J)
  // Only the outline below follows `ear`; the back and the hollow keep their width of 16.5 mm to
  // each side.
  const width = EAR_HALF_WIDTH * ear
  // Ratio to an ear of 35.2 mm. One of 44 mm gives 1.25, which raises the ear's back and stretches
  // it to match.
  const taller = height / 0.0352
  // A point at a distance up the ear and toward its opening, both in metres from its base.
  const place = (above: number, ahead: number): Vec3 =>
    vAdd(vAdd(base, vScale(up, above)), vScale(front, ahead))
  bothSides(tools.within({ group: 'earL' }), ({ fin, ell }) => {
    // The outline begins 4 mm below the base, so the ear is rooted in the head instead of resting
    // on it, and it is slightly narrower on its inner side.
    fin('ear', 'earL', {
      at: place(0, -0.0006),
      plane: [outward, up],
      outline: [
        [-0.92 * width, -0.004],
        [width, -0.004],
        [0.55 * width, 0.5 * height],
        [0.16 * width, 0.93 * height],
        [0, 1.02 * height],
        [-0.14 * width, 0.93 * height],
        [-0.5 * width, 0.5 * height],
      ],
      thickness: 0.0034,
      round: 0.0014,
      blend: 0.004,
      thin: true,
    })
    ell('earback', 'earL', {
      at: place(0.009 * taller, -0.0035),
      radii: [0.0165, 0.013 * taller, 0.0045],
      axis: front,
      up,
      blend: 0.005,
      thin: true,
    })
    // Carves the hollow from the front. Its centre lies 10.7 mm ahead and it is 10.5 mm deep, so
    // it stops 0.2 mm in front of the line from base to tip and leaves the back of the ear
    // standing.
    ell('earinner', 'earL', {
      at: place(0.53 * height, 0.0107),
      radii: [0.0165, 0.5 * height, 0.0105],
      axis: front,
      up,
      blend: 0.0015,
      carve: true,
    })
  })
}
