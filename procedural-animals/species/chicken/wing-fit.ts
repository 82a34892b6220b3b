/*
 * Fits the body to the folded wing. The fold is solved first, giving a wrist and the directions
 * back, down and out, and the flank is then padded, flattened and cut into pockets in that frame.
 * The wing's own fold angles and feathers thus shape the room it lies in. The coverts are built
 * apart from this, as two slabs over the forearm that follow the covert plane and layout. Parts
 * marked carve take body away; the others add to it.
 */
import { covertOf, featherCard } from '../../core/build/feather-cards.ts'
import {
  buildFeatherList,
  layWingFeathers,
  type FeatherCovert,
  type LaidFeather,
  type WingFeather,
} from '../../core/rig/feathers.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { newWingFrame, solveWingFrame, wingAnglesRad, wingLengths } from '../../core/rig/wing.ts'
import type { ReadXyz } from '../../core/rig/xyz.ts'
import { clamp, lerp } from '../../core/scalar.ts'
import { vAdd, vCross, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { squareTo } from '../../kit/bird-sculpt.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { covertPlane, type CovertPlane } from './covert-frame.ts'
import { covertSlabs, heightOn, type Slab } from './covert-layout.ts'
import type { ChickenForm } from './form.ts'
import { chickenFeathers, chickenWing } from './wing.ts'

const vector = ({ x, y, z }: ReadXyz): Vec3 => [x, y, z]

/** The left wing as it lies on the flank: where its wrist is, and where back, down and out of the body are. */
function foldedWing({ shoulderL }: Joints, form: ChickenForm) {
  const { lengths, fold } = chickenWing(form)
  const frame = solveWingFrame(newWingFrame(), 1, wingLengths(lengths), wingAnglesRad(fold))
  // The solved frame starts at the shoulder, so the shoulder joint is added to place the wrist on
  // the body.
  const wrist = vAdd(shoulderL, vector(frame.wrist))
  const back = vScale(vector(frame.dU), -1)
  const out = vector(frame.nU)
  const down = vNormalize(vCross(out, vector(frame.dU)))
  return {
    frame: { ...frame, wrist: { x: wrist[0], y: wrist[1], z: wrist[2] } },
    lengths: wingLengths(lengths),
    back,
    out,
    /** Metres from the wrist. */
    at: (backward: number, downward: number, outward: number): Vec3 =>
      [vScale(back, backward), vScale(down, downward), vScale(out, outward)].reduce(vAdd, wrist),
  }
}

/** Cuts the flank along the folded wing, which lies flat on it. Fluffy birds are cut deeper. */
export function flattenFlanks(tools: Sculptor, J: Joints, form: ChickenForm): void {
  const { chick, fluff = 1, wingK = 1 } = form
  const { at, back, out } = foldedWing(J, form)
  const cut = chick
    ? { back: 0.08, down: 0.008, radii: [0.12, 0.03, 0.14], depth: 0.0025, blend: 0.008 }
    : {
        back: 0.09,
        down: 0.022,
        radii: [0.05, 0.03, 0.1],
        depth: 0.001 + 0.035 * Math.max(0, fluff - 1),
        blend: 0.02,
      }
  const [across, outward, along] = cut.radii.map((radius) => radius * wingK)
  // Setting the centre at the outward radius less the depth leaves the ellipsoid's inner face just
  // that depth inside the wrist: for a chick 0.03 - 0.0025, times wingK. An adult of fluff 1.14 is
  // cut 0.0059 deep, one of 1 or less 0.001.
  bothSides(tools, ({ ell }) =>
    ell('flankFlat', 'chest', {
      at: at(cut.back * wingK, cut.down * wingK, outward - cut.depth * wingK),
      radii: [across, outward, along],
      axis: back,
      up: out,
      blend: cut.blend * wingK,
      carve: true,
    }),
  )
}

export function addUnderWing(tools: Sculptor, J: Joints, form: ChickenForm): void {
  const { wingK = 1 } = form
  const { at, back, out } = foldedWing(J, form)
  // The centre lies 0.011 inward of the wrist and the outward radius is 0.014, so the pad stands
  // 0.003 beyond it.
  bothSides(tools, ({ ell }) =>
    ell('flankPad', 'chest', {
      at: at(0.01 * wingK, 0.02 * wingK, -0.011),
      radii: [0.022 * wingK, 0.014, 0.045 * wingK],
      axis: back,
      up: out,
      blend: 0.016,
    }),
  )
}

export function addWingBend(tools: Sculptor, J: Joints, form: ChickenForm): void {
  const { wingK = 1 } = form
  const { at, back, out } = foldedWing(J, form)
  // Negative distances back and down put the bulge just ahead of the wrist and above it.
  bothSides(tools, ({ ell }) =>
    ell('wingBend', 'chest', {
      at: at(-0.009 * wingK, -0.003 * wingK, -0.0015),
      radii: [0.02 * wingK, 0.014, 0.019 * wingK],
      axis: back,
      up: out,
      blend: 0.014,
    }),
  )
}

/** Makes room in the body for each feather of the folded wing. */
export function carveWingPockets(tools: Sculptor, J: Joints, form: ChickenForm): void {
  const feathers = buildFeatherList(chickenFeathers(form))
  const { frame, lengths } = foldedWing(J, form)
  const { pri, sec } = layWingFeathers(feathers, frame, lengths, 0, 0)
  for (const laid of [...pri, ...sec]) {
    carvePocket(tools, laid)
    // As deep as if all coverts were alike, though some are shorter.
    const { skip } = laid.f.cov ?? {}
    const covert = covertOf({ ...laid.f, cov: { skip } }, feathers)
    if (covert) carvePocket(tools, laid, covert)
  }
}

/** How far inside a vane's edge its pocket ends. */
const POCKET_MARGIN = 0.004

function carvePocket(tools: Sculptor, laid: LaidFeather<WingFeather>, covert?: FeatherCovert): void {
  const card = featherCard(laid, 1, covert)
  const { axis, normal, length } = card
  const root = card.point(0, 0)
  const inward = vNormalize(vCross(normal, axis))
  const { droop, arch = 0.12, width, curve } = { ...laid.f, ...covert?.shape }
  const segments = clamp(Math.ceil((droop * length) / 0.002), 2, 7)
  // Droop grows with the square of the distance, so square-root spacing gives the segments nearly
  // equal steps of depth. Two segments, for instance, start at 0.04 and end at 0.72 and 1.
  const station = (segment: number) => 0.04 + 0.96 * Math.sqrt(segment / segments)
  for (let segment = 0; segment < segments; segment++) {
    const ends = station(segment + 1)
    // Taken at the segment's far end, where the droop is greatest, so that one flat pocket is deep
    // enough for the whole segment.
    const depth = droop * length * ends ** 2 + 0.66 * arch * width * (covert?.widthK ?? 1) + 0.00025
    const places = [0, 1, 2, 3, 4].map((i) => lerp(station(segment), ends, i / 4))
    // Both edges follow the feather's curve. The half-width is pared by the margin and held at 0
    // or more, so a narrow vane can't turn its outline inside out.
    const edge = (along: number, across: 1 | -1): [number, number] => [
      along * length,
      curve * length * along ** 2 +
        across * Math.max(0, card.halfWidth(Math.min(along, 0.99), across) - POCKET_MARGIN),
    ]
    // The outline goes out along one edge and back along the other, ten points in a closed round.
    bothSides(tools, ({ fin }) =>
      fin('wingPocket', 'chest', {
        at: vAdd(root, vScale(normal, 0.013 - depth)),
        plane: [axis, inward],
        outline: [
          ...places.map((along) => edge(along, 1)),
          ...places.toReversed().map((along) => edge(along, -1)),
        ],
        thickness: 0.03,
        round: 0.006,
        blend: 0.008,
        carve: true,
      }),
    )
  }
}

/** The shield of small feathers over the forearm, and what joins it to the hand. */
export function addCoverts(tools: Sculptor, J: Joints, form: ChickenForm): void {
  const plane = covertPlane(J, 1)
  const { core, lid } = covertSlabs(form)
  addSlab(tools, plane, core, { above: false, blend: 0.003 })
  addSlab(tools, plane, lid, { above: true, blend: lid.blend })
}

/** A slab below or above its plane. */
function addSlab(
  { fin }: Sculptor,
  { at, normal }: CovertPlane,
  { outline, plane, thickness, round }: Slab,
  { above, blend }: { above: boolean; blend: number },
): void {
  const onPlane = (x: number, y: number) => at(x, y, heightOn(plane, x, y))
  const origin = onPlane(0, 0)
  const u = vNormalize(vSub(onPlane(1, 0), origin))
  // On a tilted plane a step in y need not be square to u, so it is squared before the two span
  // the fin.
  const v = squareTo(vSub(onPlane(0, 1), origin), u)
  const side = vCross(u, v)
  // The cross product may point to either side, so it is flipped to where the plane's normal
  // faces; above and below depend on it.
  const out = vDot(side, normal) < 0 ? vScale(side, -1) : side
  // Thickness and round come in thousandths: a thickness of 6 gives a half of 0.003. The slab's
  // middle sits that far off the plane, so that one face lies on it.
  const half = thickness / 2000
  fin('coverts', 'ulnaL', {
    at: vAdd(origin, vScale(out, above ? half : -half)),
    plane: [u, v],
    outline: outline.map(([x, y]) => {
      // Outline points are raised onto the plane and measured again along u and v, the axes in
      // which the fin takes them.
      const from = vSub(onPlane(x, y), origin)
      return [vDot(from, u), vDot(from, v)]
    }),
    thickness: 2 * half,
    round: Math.min(half, round / 1000),
    blend,
    bias: 0.008,
    thin: true,
  })
}
