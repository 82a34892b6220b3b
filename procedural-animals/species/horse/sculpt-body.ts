/*
 * Builds the trunk and neck from blended ellipsoids and cones, each tied to the bone it belongs
 * to. Trunk shapes sit at fixed places in metres, with x to the left, y up and z toward the head,
 * so they do not follow a changed joint. Neck shapes are placed by shares along the lines of
 * neck-line.ts instead, and the throat ends at a point given in the head's coordinates.
 */
import { vAdd, vLerp, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import {
  ABOVE_NECK,
  ABOVE_THROAT,
  alongCrest,
  alongNeck,
  CREST_AXIS,
  NECK_AXIS,
  THROAT_END,
  THROAT_START,
} from './neck-line.ts'

export function trunk(tools: Sculptor, male: boolean): void {
  const { ell } = tools
  ell('ribcage', 'spine3', { at: [0, 1.26, 0.14], radii: [0.285, 0.345, 0.56], axis: [0, 0.06, 1], blend: 0 })
  ell('girth', 'chest', { at: [0, 1.22, 0.46], radii: [0.24, 0.29, 0.2], blend: 0.08 })
  ell('abdomen', 'spine2', {
    at: [0, 1.25, -0.16],
    radii: [0.29, 0.29, 0.32],
    axis: [0, 0.16, -1],
    blend: 0.1,
  })
  ell('flank', 'spine1', { at: [0, 1.32, -0.38], radii: [0.26, 0.22, 0.22], blend: 0.1 })
  ell('withers', 'chest', {
    at: [0, 1.5, 0.44],
    radii: [0.075, 0.12, 0.22],
    axis: [0, -0.2, 1],
    blend: 0.1,
  })
  ell('back', 'spine3', { at: [0, 1.46, 0.08], radii: [0.17, 0.085, 0.36], blend: 0.1 })
  ell('loin', 'spine1', { at: [0, 1.48, -0.3], radii: [0.2, 0.08, 0.22], blend: 0.1 })
  ell('pelvis', 'pelvis', { at: [0, 1.41, -0.6], radii: [0.27, 0.21, 0.26], blend: 0.08 })
  ell('croup', 'pelvis', {
    at: [0, 1.5, -0.58],
    radii: [0.2, 0.09, 0.27],
    axis: [0, -0.12, 1],
    blend: 0.08,
  })
  // Paired shapes are written once, for the left side at positive x, and bothSides supplies the
  // other.
  bothSides(tools, (left) => {
    left.sphere('hippoint', 'pelvis', { at: [0.235, 1.44, -0.43], radius: 0.065, blend: 0.08 })
    left.ell('rump', 'pelvis', { at: [0.13, 1.33, -0.72], radii: [0.13, 0.19, 0.12], blend: 0.08 })
  })
  ell('brisket', 'chest', { at: [0, 1.08, 0.64], radii: [0.17, 0.16, 0.17], blend: 0.08 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.105, 1.07, 0.75], radii: [0.1, 0.14, 0.09], blend: 0.07 })
  })
  if (!male) return
  ell('sheath', 'spine1', { at: [0, 0.94, -0.2], radii: [0.045, 0.055, 0.1], axis: [0, 0.3, 1], blend: 0.05 })
}

/** Places along the neck, with the radii there. */
const NECK = [
  { at: 0.12, radii: [0.2, 0.27, 0.2], bone: 'neck1' },
  { at: 0.38, radii: [0.155, 0.215, 0.2], bone: 'neck1' },
  { at: 0.62, radii: [0.12, 0.17, 0.18], bone: 'neck2' },
  { at: 0.84, radii: [0.095, 0.13, 0.14], bone: 'neck2' },
] as const

const CREST = [
  { at: 0.3, thick: 0.075, bone: 'neck1' },
  { at: 0.62, thick: 0.06, bone: 'neck2' },
  { at: 0.86, thick: 0.05, bone: 'neck2' },
] as const

export function neck({ ell, cone }: Sculptor, crest: number): void {
  for (const { at, radii, bone } of NECK) {
    ell('neck', bone, { at: alongNeck(at), radii, axis: NECK_AXIS, up: ABOVE_NECK, blend: 0.09 })
  }
  // Each crest ellipsoid is sunk 0.012 deeper than its thickness, so with a crest of 0 its top
  // stays just under the crest line. The parameter swells it in place: at share 0.3 the centre
  // lies 0.087 down, and a crest of 1 makes the height 0.075 + 0.025 = 0.1, which rises about
  // 0.013 above the line.
  for (const { at, thick, bone } of CREST) {
    ell('crest', bone, {
      at: vSub(alongCrest(at), vScale(ABOVE_NECK, thick + 0.012)),
      radii: [thick + 0.035 * crest, thick + 0.025 * crest, 0.2],
      axis: CREST_AXIS,
      up: ABOVE_NECK,
      blend: 0.08,
    })
  }
  // Gives the point at a share of the throat line, raised into the neck by the second number.
  const alongThroat = (share: number, above: number) =>
    vAdd(vLerp(THROAT_START, THROAT_END, share), vScale(ABOVE_THROAT, above))
  // Both throat cones use this point and the radius 0.06 there, so the throat has no step where it
  // passes from neck1 to neck2. Change them together.
  const middle = alongThroat(0.55, 0.06)
  cone('throat', 'neck1', { from: alongThroat(0.08, 0.08), to: middle, radii: [0.08, 0.06], blend: 0.08 })
  cone('throat', 'neck2', {
    from: middle,
    to: HEAD.point(0, -0.13, -0.03),
    radii: [0.06, 0.045],
    blend: 0.07,
  })
}
