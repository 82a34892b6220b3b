import { mixColor } from '../../core/coat-kit.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp, DEG, lerp, TAU } from '../../core/scalar.ts'
import type { ExtraSurfaces, SurfaceContext } from '../../core/species.ts'
import { mirrorX, vAdd, vCross, vNormalize, vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { lastClear } from '../../kit/last-clear.ts'
import { hornSurfaces, type HornVertex } from '../../kit/tubes.ts'
import { clawColours } from './palette.ts'
import { FRONT_TOES, HIND_TOES, toePoints } from './toes.ts'
import type { BearParams } from './variation.ts'

/** Metres and radians. */
interface Claw {
  root: Vec3
  length: number
  /** How far it points below level at its root and at its tip, and to the left. */
  from: number
  to: number
  yaw: number
  /** Of its cross-section at the root. */
  height: number
  width: number
}

interface ClawForm {
  toes: typeof FRONT_TOES
  /** Of each toe's claw, from the innermost. */
  lengths: readonly number[]
  length: number
  /** From the toe's middle to the claw's root. */
  ahead: number
  from: number
  /** How far above the ground its tip ends. */
  clearance: number
  height: number
  width: number
}

const FRONT: ClawForm = {
  toes: FRONT_TOES,
  lengths: [0.78, 0.94, 1, 0.97, 0.84],
  length: 0.058,
  ahead: 0.012,
  from: 3 * DEG,
  clearance: 0.006,
  height: 0.0175,
  width: 0.012,
}
const HIND: ClawForm = {
  toes: HIND_TOES,
  lengths: [0.8, 0.95, 1, 0.97, 0.85],
  length: 0.026,
  ahead: 0.01,
  from: 10 * DEG,
  clearance: 0.008,
  height: 0.0125,
  width: 0.009,
}

/** The left foot's. */
function clawsOf(joints: Joints, claw: number, form: ClawForm): Claw[] {
  const thick = claw ** 0.75
  return toePoints(joints, form.toes).map((toe, i) => {
    const [across] = form.toes.places[i]
    const share = form.lengths[i]
    const root = vAdd(toe, [0.08 * across, 0.001, form.ahead])
    const length = form.length * claw * share
    const full = thick * (0.85 + 0.15 * share)
    return {
      root,
      length,
      from: form.from,
      to: curlToward(length, root[1] - form.clearance, form.from),
      yaw: 2.4 * across,
      height: form.height * full,
      width: form.width * full,
    }
  })
}

const MOST_CURL = 75 * DEG

/** How steep the tip must point for the claw to come down so far. Short claws don't reach. */
function curlToward(length: number, drop: number, from: number): number {
  const dropAt = (to: number) =>
    to - from < 1e-4 ? length * Math.sin(from) : (length * (Math.cos(from) - Math.cos(to))) / (to - from)
  if (dropAt(MOST_CURL) < drop) return MOST_CURL
  return lastClear(from, MOST_CURL, 30, (to) => dropAt(to) < drop)
}

const STEPS = 16

/** A point of its middle line, `share` of the way to the tip, and the axes there. */
function pointOf({ root, length, from, to, yaw }: Claw, share: number) {
  const heading: Vec3 = [Math.sin(yaw), 0, Math.cos(yaw)]
  const step = (length * share) / STEPS
  let ahead = 0
  let down = 0
  for (let i = 0; i < STEPS; i++) {
    const pitch = lerp(from, to, ((i + 0.5) / STEPS) * share)
    ahead += Math.cos(pitch) * step
    down += Math.sin(pitch) * step
  }
  const pitch = lerp(from, to, share)
  const along = vAdd(vScale(heading, Math.cos(pitch)), [0, -Math.sin(pitch), 0])
  const up = vAdd(vScale(heading, Math.sin(pitch)), [0, Math.cos(pitch), 0])
  const at = [root, vScale(heading, ahead), [0, -down, 0] as const].reduce(vAdd)
  return { at, along, up, across: vCross(up, along) }
}

/** Rings along a claw, and the corners of each. */
function finenessAt(res: number): { rings: number; corners: number } {
  if (res <= 1.05) return { rings: 8, corners: 8 }
  if (res <= 1.5) return { rings: 7, corners: 7 }
  return { rings: 4, corners: res <= 2.5 ? 6 : 5 }
}

/** Long claws that no paw hides. Where fur is drawn without strands they would be specks. */
export function claws({ rig, params, Q }: SurfaceContext<BearParams>): ExtraSurfaces | null {
  if (Q.shells <= 0) return null
  const vertices: HornVertex[] = []
  const triangles: number[] = []
  const colours = clawColours(params)
  for (const side of [1, -1] as const) {
    for (const [foot, form] of [['fpaw', FRONT] as const, ['hpaw', HIND] as const]) {
      const bone = rig.BONE[`${foot}${side > 0 ? 'L' : 'R'}`].index
      for (const claw of clawsOf(rig.J, params.claw, form)) {
        addClaw(vertices, triangles, claw, { side, bone, colours, ...finenessAt(Q.res) })
      }
    }
  }
  return hornSurfaces(vertices, triangles, 0.001)
}

interface Tube {
  side: Side
  bone: number
  colours: { root: Rgb; tip: Rgb }
  rings: number
  corners: number
}

function addClaw(
  vertices: HornVertex[],
  triangles: number[],
  claw: Claw,
  { side, bone, colours, rings, corners }: Tube,
): void {
  const first = vertices.length
  const sided = side > 0 ? (point: Vec3) => point : mirrorX
  const add = (share: number, point: Vec3, normal: Vec3, along: Vec3) => {
    const colour = mixColor(colours.root, colours.tip, clamp((share - 0.3) / 0.7, 0, 1) ** 1.2)
    vertices.push({ point: sided(point), normal: sided(normal), along: sided(along), colour, bone })
  }
  const triangle = (a: number, b: number, c: number) => {
    // A mirror image turns its faces inside out.
    triangles.push(first + a, first + (side > 0 ? b : c), first + (side > 0 ? c : b))
  }
  const ringAt = (ring: number, corner: number) => 1 + ring * corners + (corner % corners)

  const root = pointOf(claw, 0)
  add(0, root.at, vScale(root.along, -1), root.across)
  for (let ring = 0; ring < rings; ring++) {
    // Closer together toward the tip.
    const share = 1 - (1 - ring / rings) ** 1.25
    const { at, up, across } = pointOf(claw, share)
    const taper = (1 - share) ** 0.6
    const halfWidth = Math.max(0.0007, 0.5 * claw.width * taper)
    const halfHeight = Math.max(0.0009, 0.5 * claw.height * taper)
    for (let corner = 0; corner < corners; corner++) {
      const cos = Math.cos((TAU * corner) / corners)
      const sin = Math.sin((TAU * corner) / corners)
      const around = (x: number, y: number) => vAdd(vScale(across, x), vScale(up, y))
      // Flatter below.
      const place = around(halfWidth * cos, halfHeight * sin * (sin < 0 ? 0.9 : 1))
      add(
        share,
        vAdd(at, place),
        vNormalize(around(cos / halfWidth, sin / halfHeight)),
        vNormalize(around(-halfWidth * sin, halfHeight * cos)),
      )
    }
  }
  const tip = pointOf(claw, 1)
  add(1, tip.at, tip.along, tip.across)

  const end = 1 + rings * corners
  for (let corner = 0; corner < corners; corner++) {
    triangle(0, ringAt(0, corner + 1), ringAt(0, corner))
    for (let ring = 0; ring < rings - 1; ring++) {
      triangle(ringAt(ring, corner), ringAt(ring, corner + 1), ringAt(ring + 1, corner))
      triangle(ringAt(ring, corner + 1), ringAt(ring + 1, corner + 1), ringAt(ring + 1, corner))
    }
    triangle(ringAt(rings - 1, corner), ringAt(rings - 1, corner + 1), end)
  }
}
