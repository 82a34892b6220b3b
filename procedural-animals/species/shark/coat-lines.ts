/*
 * Builds the thin lines that are painted on the skin, gill slits, nostrils and scars, each as
 * points with a half width per point. Points are worked out in shares of the shark on the frame's
 * flank and then projected onto the body, so the lines don't depend on where mesh vertices fall.
 * `toLine` and `toLines` later measure how far a vertex is from them.
 */
import { projectToSurface, taperedPolylineDistance } from '../../core/coat-kit.ts'
import type { Random } from '../../core/noise.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { clamp } from '../../core/scalar.ts'
import { mirrorX, vAdd, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { finestCell, type SharkFrame } from './frame.ts'
import { gillSlits } from './sculpt.ts'
import type { SharkParams } from './variation.ts'

/** A line on the skin, and half its width at each point. */
export interface SkinLine {
  points: Vec3[]
  widths: number[]
}
export interface Scar extends SkinLine {
  side: Side
  strength: number
}

export const toLine = (point: Vec3, { points, widths }: SkinLine): number =>
  taperedPolylineDistance(point, points, widths)

/**
 * An empty list gives Infinity, which leaves a caller's minimum as it was.
 */
export const toLines = (point: Vec3, lines: readonly SkinLine[]): number =>
  lines.reduce((nearest, line) => Math.min(nearest, toLine(point, line)), Infinity)

type Project = (point: Vec3) => Vec3

/** Lays points onto the shark's body, whatever the mesh. */
export function bodyProjection(model: SdfModel): Project {
  // Carved shapes are left out so that a line across a gill slit or nostril stays on the outer
  // skin, and fins so that no point lands on one.
  const body = model
    .forPart('body')
    .filter(({ carve, tag }) => !carve && (tag === 'head' || tag === 'body' || tag === 'keel'))
  return (point) => projectToSurface(body, point, 4)
}

/** On both sides. */
const mirrored = (line: SkinLine): SkinLine[] => [line, { ...line, points: line.points.map(mirrorX) }]

export function gillLines(frame: SharkFrame, project: Project, coarseness: number): SkinLine[] {
  const { TL } = frame
  const { thickness, cells } = frame.kind.gillLine
  // The line never gets thinner than a share of the mesh cell, which grows with coarseness; a
  // thinner one could slip between the vertices that carry the mark.
  const width = Math.max(thickness * TL, cells * finestCell(frame) * coarseness)
  return gillSlits(frame, 7).flatMap((slit) =>
    mirrored({
      points: slit.map(({ u, height }) => project(frame.flank(u, height))),
      widths: slit.map((_, i) => (i === 0 || i === slit.length - 1 ? 0.45 : 1) * width),
    }),
  )
}

export function nostrilLines(frame: SharkFrame, project: Project): SkinLine[] {
  const { kind, TL, flank } = frame
  const { u, height } = kind.head.nostril
  const along = vNormalize([0.5, 0, 1])
  const width = Math.max(0.0007 * TL, 0.3 * finestCell(frame))
  return mirrored({
    points: [-1, -0.5, 0, 0.5, 1].map((at) =>
      project(vAdd(flank(u, height), vScale(along, at * 0.0075 * TL))),
    ),
    widths: [0.3, 0.8, 1, 0.8, 0.3].map((share) => share * width),
  })
}

/** The draws keep their order: the pores follow from the same generator. */
export function drawScars(
  frame: SharkFrame,
  project: Project,
  random: Random,
  { variant, scarK }: SharkParams,
): Scar[] {
  const { kind, TL, halfDepth, flank } = frame
  const white = variant === 'white'
  // With `scarK` 1 a white shark gets 2 to 5 rounds of scarring, and any other one round in 35% of
  // cases. Both branches draw exactly once.
  const count = white ? Math.round(scarK * (1.5 + 3.5 * random())) : Number(random() < 0.35 * scarK)
  const scars: Scar[] = []
  for (let i = 0; i < count; i++) {
    const side = random() < 0.5 ? 1 : -1
    const u = 0.1 + 0.55 * random()
    const height = 0.05 + 0.7 * random()
    const angle = (random() - 0.5) * 1.4
    const width = (0.0011 + 0.0007 * random()) * TL
    const strength = 0.22 + 0.18 * random()
    // `length` is in metres, but `flank` wants shares, so the part along the body is divided by
    // the length of the shark and the part across it by the half depth. The floor on the depth
    // keeps that division sound where the body is thin, and the clamps keep the ends off the
    // snout's tip and the tail fin.
    const add = (at: number, up: number, toward: number, length: number, thick: number) => {
      const depth = Math.max(0.01 * TL, halfDepth(at))
      const points = [-0.5, -0.25, 0, 0.25, 0.5].map((share) => {
        const along = clamp(at + (Math.cos(toward) * share * length) / TL, 0.03, kind.tailBase)
        const above = clamp(up + (Math.sin(toward) * share * length) / depth, -0.6, 0.95)
        return project(flank(along, above, side))
      })
      scars.push({ side, strength, points, widths: [0.35, 1, 1, 1, 0.35].map((share) => share * thick) })
    }
    // Only a white shark draws here, because the test stops at `!white`. About 70% of its rounds
    // are a single slash; the rest are bites.
    if (!white || random() >= 0.3) {
      add(u, height, angle, (0.012 + 0.03 * random()) * TL, width)
      continue
    }
    // The teeth of another shark.
    const teeth = 3 + Math.floor(3 * random())
    const length = (0.008 + 0.006 * random()) * TL
    const depth = Math.max(0.01 * TL, halfDepth(u))
    // The marks stand in a row along `angle`, each turned a right angle to it. Every tooth is
    // pushed as a scar of its own, so one bite adds 3 to 5 entries with the same side and
    // strength.
    for (let tooth = 0; tooth < teeth; tooth++) {
      const aside = (tooth - teeth / 2) * 0.006
      add(
        u + aside * Math.cos(angle),
        height + (aside * TL * Math.sin(angle)) / depth,
        angle + Math.PI / 2,
        length * (0.8 + 0.4 * random()),
        0.9 * width,
      )
    }
  }
  return scars
}
