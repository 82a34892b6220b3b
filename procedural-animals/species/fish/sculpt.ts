/*
 * Builds the fish's solid shape from blended ellipsoids strung along the body, then carves the
 * mouth and adds the fins. Head and lower jaw are two parts made from the same slices; each has
 * the other's share cut away along one common mouth line, so their outer surfaces agree where they
 * meet. Positions come from the frame, and bone names have to match those of the rig. Each carving
 * comes after the slices of its part.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, sculptor, type Sculptor } from '../../kit/sculptor.ts'
import { offsetPolygon } from '../../kit/swimmer-body.ts'
import { fishFrame, type FishForm, type FishFrame } from './frame.ts'
import { sculptFins } from './sculpt-fins.ts'
import { boneAt } from './skeleton.ts'

export function sculpt(model: SdfModel, rig: RigRecord, form: FishForm): void {
  const frame = fishFrame(form)
  const tools = sculptor(model)
  const { mouth } = frame.kind.head
  // Slices stand 0.018 apart; for an end of 1 that makes 55, the last at 0.984, and the tail stem
  // takes over from there. The tag changes at the gill cover but the bone at the occiput, so the
  // two borders need not coincide.
  for (const u of slices(1)) {
    slice(tools, frame, u, u < frame.kind.head.gillCover ? 'head' : 'body', boneAt(frame, u))
  }
  tailStem(tools, frame)
  bothSides(tools, (side) => gillCover(side, frame))
  lip(tools, frame)
  mouthCut(tools, frame)
  mouthCavity(tools, frame, 'head')

  const jaw = tools.within({ part: 'jaw', group: 'jaw' })
  // Goes on past the end of the mouth line, at corner + 0.075, so that the jaw has flesh right up
  // to its cut.
  for (const u of slices(mouth.corner + 0.1)) slice(jaw, frame, u, 'jaw', 'jaw')
  jawCut(jaw, frame)
  mouthCavity(jaw, frame, 'jaw')
  sculptFins(model, rig, frame)
}

/** From the snout backward, `end` included. */
const slices = (end: number) =>
  Array.from({ length: Math.floor((end - 0.012 + 1e-4) / 0.018) + 1 }, (_, i) => 0.012 + 0.018 * i)

function slice(
  { ell }: Sculptor,
  { SL, z, middle, halfWidth, halfDepth }: FishFrame,
  u: number,
  tag: string,
  bone: string,
): void {
  // The half length is 0.0154 SL at the first slice and reaches its full 0.05 near u = 0.048,
  // which keeps the foremost ellipsoids from jutting out of the snout. Being longer than the
  // spacing, slices overlap into one smooth trunk.
  ell(tag, bone, {
    at: [0, middle(u), z(u)],
    radii: [halfWidth(u), halfDepth(u), Math.min(0.05, 0.95 * u + 0.004) * SL],
    blend: 0.007 * SL,
  })
}

/** Where the body passes into the tail fin. */
function tailStem({ ell }: Sculptor, { SL, z, middle, halfWidth, halfDepth }: FishFrame): void {
  ell('body', 'caudal0', {
    at: [0, middle(1), z(1.025)],
    radii: [0.8 * halfWidth(1), 0.92 * halfDepth(1), 0.035 * SL],
    blend: 0.008 * SL,
  })
}

/**
 * Written with left-hand names and places; the other side is up to bothSides.
 */
function gillCover(tools: Sculptor, { kind, SL, flank, halfDepth }: FishFrame): void {
  const { gillCover: end, earFlap } = kind.head
  const { ell } = tools.within({ group: 'operculumL' })
  const u = end - 0.055
  ell('operculum', 'operculumL', {
    // So deep in the flank that it hardly rises above it.
    at: vSub(flank(u, 0.02), vScale(vNormalize([1, 0, 0.12]), 0.0205 * SL)),
    radii: [0.0225 * SL, 0.78 * halfDepth(u), 0.062 * SL],
    blend: 0.014 * SL,
  })
  if (!earFlap) return
  // The flap starts behind the cover's edge but hangs on the cover's bone, so it swings along when
  // the gills open.
  const [x, y, z] = flank(end + 0.03, 0.2)
  ell('earflap', 'operculumL', {
    at: [x + 0.0035 * SL, y, z],
    radii: [0.0065 * SL, 0.5 * earFlap * SL, 0.8 * earFlap * SL],
    blend: 0.004 * SL,
  })
}

function lip(tools: Sculptor, { SL, mouthY, z, halfWidth }: FishFrame): void {
  tools.within({ group: 'upperJaw' }).ell('lip', 'upperJaw', {
    at: [0, mouthY + 0.01 * SL, z(0.02)],
    radii: [0.95 * halfWidth(0.03), 0.012 * SL, 0.022 * SL],
    blend: 0.006 * SL,
  })
}

type SidePoint = readonly [z: number, y: number]

/** The line along which head and lower jaw part, from the front to below the throat. */
function mouthLine({ kind, SL, mouthY, z, snoutZ }: FishFrame): SidePoint[] {
  // Callers rely on the order: point 0 is the front and point 4 the rearmost, under the throat.
  // The upturn lifts the front by its full rise, the halfway point by 0.4 of it and the corner not
  // at all.
  const { corner, jawDepth, upturn } = kind.head.mouth
  const front = snoutZ + 0.03 * SL
  const rise = 0.012 * upturn * SL
  return [
    [front, mouthY + rise],
    [(front + z(corner)) / 2, mouthY + 0.4 * rise],
    [z(corner), mouthY],
    [z(corner + 0.03), mouthY - 0.55 * jawDepth * SL],
    [z(corner + 0.075), -0.05 * SL],
  ]
}

/** Takes the lower jaw from the head … */
function mouthCut(tools: Sculptor, frame: FishFrame): void {
  const line = mouthLine(frame)
  // The added corner lies below the front point at the height of the last one, which closes the
  // outline beneath the mouth line.
  cut(tools, frame, 'mouthcut', 'head', [...line, [line[0][0], line[4][1]]])
}

/** … and the head from the lower jaw. Both reach a little past their common line. */
function jawCut(tools: Sculptor, frame: FishFrame): void {
  const line = mouthLine(frame)
  const { SL, mouthY } = frame
  // Far enough back and up, by a whole SL, to take in whatever the jaw's slices have above the
  // line. The outline then returns to the front along the line in reverse, so that its edges do
  // not cross.
  const behind = line[4][0] - SL
  cut(tools, frame, 'jawcut', 'jaw', [
    line[0],
    [line[0][0], mouthY + SL],
    [behind, mouthY + SL],
    [behind, line[4][1]],
    ...line.slice(1).reverse(),
  ])
}

function cut({ fin }: Sculptor, { SL }: FishFrame, tag: string, bone: string, outline: SidePoint[]): void {
  // First z, then y, the same order as in a SidePoint.
  const plane: [Vec3, Vec3] = [
    [0, 0, 1],
    [0, 1, 0],
  ]
  fin(tag, bone, {
    at: [0, 0, 0],
    plane,
    outline: offsetPolygon(outline, 0.00065 * SL),
    thickness: 0.5 * SL,
    round: 0,
    blend: 0.004 * SL,
    carve: true,
  })
}

function mouthCavity({ ell }: Sculptor, { kind, SL, mouthY, z, halfWidth }: FishFrame, bone: string): void {
  const { corner, jawDepth } = kind.head.mouth
  // Carved alike into head and jaw, so the hollow runs through both. For a corner at 0.1 it
  // reaches from 0.022 to 0.135, a little past the corner.
  const [from, to] = [0.022, corner + 0.035]
  const between = (from + to) / 2
  ell('mouth', bone, {
    at: [0, mouthY - 0.003 * SL, z(between)],
    radii: [0.55 * halfWidth(between), Math.min(0.024, 0.45 * jawDepth) * SL, ((to - from) / 2) * SL],
    blend: 0.003 * SL,
    carve: true,
  })
}
