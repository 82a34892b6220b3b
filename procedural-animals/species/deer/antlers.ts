/*
 * Grows both antlers from one set of drawn numbers and turns them into cones on the head. The
 * lines are worked out first, beam before tines, and the sculpting, the bounds and the probes for
 * ground clearance all start from those same lines. Nothing is cached: a generator seeded from the
 * antlers gives the same shape at every call, so the order of random draws is part of the shape.
 */
import { mulberry32, type Random } from '../../core/noise.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { boundsOf } from '../../kit/seam.ts'
import { throughPoints } from '../../kit/curves.ts'
import { sculptor, type Sculptor } from '../../kit/sculptor.ts'
import type { Antlers, Tine } from './antler-traits.ts'
import { HEAD } from './head.ts'

/** One side's antler as middle lines from root to tip, in the body's frame. */
export interface Antler {
  burr: Vec3
  beam: readonly Vec3[]
  /** `at`: where on the beam it stands, as a share. */
  tines: readonly { at: number; line: readonly Vec3[] }[]
}

/** Left, then right. */
export const antlersOf = (antlers: Antlers): Antler[] => ([1, -1] as const).map((side) => grow(antlers, side))

function grow(antlers: Antlers, side: Side): Antler {
  // Each side has its own sequence: seed 2 gives 69 on the left and 75 on the right. A seed of 0
  // counts as 1.
  const random = mulberry32((antlers.seed || 1) * 31 + (side === 1 ? 7 : 13))
  const [x, y, z] = antlers.burr
  const burr = HEAD.point(side * x, y, z)
  const length = antlers.beam * unevenness(random)
  // Only a branched antler draws a second number here, for its spread. An added or moved draw
  // would reshape everything drawn after it.
  const curve = antlers.spike ? SPIKE : branchedCurve(antlers, antlers.spread * unevenness(random))
  const beam = throughPoints(
    curve.map(([out, up, ahead]) => vAdd(burr, vScale([side * out, up, ahead], length))),
    antlers.spike ? 8 : 16,
  )
  const tines = antlers.spike ? [] : antlers.tines
  return { burr, beam, tines: tines.map((tine) => growTine(beam, tine, side, random)) }
}

/** How much one side differs from what both were drawn with. */
const unevenness = (random: Random): number => 1 + (random() - 0.5) * 0.12

// From the root, outward, up and ahead in beam lengths.
const SPIKE: readonly Vec3[] = [
  [0, 0, 0],
  [0.12, 0.5, -0.12],
  [0.2, 0.97, -0.08],
]

const branchedCurve = ({ rise, curl }: Antlers & { spike: false }, spread: number): Vec3[] => [
  [0, 0, 0],
  [0.13 * spread, 0.24 * rise, -0.12],
  [0.38 * spread, 0.33 * rise, -0.08],
  [0.54 * spread, 0.37 * rise, 0.08 * curl],
  [0.5 * spread, 0.4 * rise, 0.28 * curl],
  [0.32 * spread, 0.43 * rise, 0.44 * curl],
]

/** It rises from the beam, bends outward and ends in a hook. */
function growTine(beam: readonly Vec3[], [at, length, bend]: Tine, side: Side, random: Random) {
  const root = pointOn(beam, at)
  // The beam's direction is taken over a short stretch around the tine, clamped so that it stays
  // on the beam near either end.
  const along = vNormalize(vSub(pointOn(beam, Math.min(1, at + 0.03)), pointOn(beam, Math.max(0, at - 0.03))))
  const across = vNormalize(vCross(along, [0, 1, 0]))
  // The cross product may point to either side as the beam curves. On the right, where side is -1,
  // an x of 0.6 gives a negative product, so it is flipped to point away from the middle.
  const outward = across[0] * side < 0 ? -1 : 1
  const height = length * unevenness(random)
  // This and the hook add up to the full height: 0.95 here and 0.05 at the tip. With height 0.12
  // and bend 0.3 it leans out by 0.009.
  const bent = vAdd(vAdd(root, [0, 0.95 * height, 0]), vScale(across, outward * bend * height * 0.25))
  const tip = vAdd(bent, [0, 0.05 * height, 0.12 * height])
  return { at, line: throughPoints([root, vAdd(root, [0, 0.5 * height, 0]), bent, tip], 6) }
}

/** `share`: 0 at the root, 1 at the tip. */
function pointOn(line: readonly Vec3[], share: number): Vec3 {
  const at = share * (line.length - 1)
  // Stops one short of the last point so that share 1 still has a segment: with 5 points, at is 4,
  // before is 3 and the blend is 1. The line needs at least two points.
  const before = Math.min(line.length - 2, Math.floor(at))
  return vLerp(line[before], line[before + 1], at - before)
}

export function sculptAntlers(model: SdfModel, antlers: Antlers): void {
  const tools = sculptor(model, 1, { part: 'antler' })
  for (const antler of antlersOf(antlers)) sculptAntler(tools, antlers, antler)
}

function sculptAntler({ cone }: Sculptor, { base, spike }: Antlers, { burr, beam, tines }: Antler): void {
  // The burr follows the beam's first stretch, starting a little behind the root so that it sinks
  // into the head.
  const way = vNormalize(vSub(beam[1], beam[0]))
  cone('burr', 'head', {
    from: vSub(burr, vScale(way, 0.012)),
    to: vAdd(burr, vScale(way, 0.004)),
    radii: [1.12 * base, 1.1 * base],
    blend: 0.004,
  })
  const segments = beam.length - 1
  // At the tip a branched beam keeps 0.45 of its base radius, and a spike 0.45 of that again,
  // about 0.2.
  const thickness = (share: number) => base * (1 - 0.55 * share ** 1.3) * (spike ? 1 - 0.55 * share : 1)
  for (let i = 0; i < segments; i++) {
    // Only the far end of the last segment is narrowed further, and the floor of 0.0025 keeps thin
    // spikes from vanishing.
    const pointed = i === segments - 1 ? 0.45 : 1
    cone('beam', 'head', {
      from: beam[i],
      to: beam[i + 1],
      radii: [thickness(i / segments), Math.max(0.0025, thickness((i + 1) / segments) * pointed)],
      blend: 0.004,
    })
  }
  for (const { at, line } of tines) {
    // Tines higher on the beam start thinner: 0.37 along, the root radius is 0.602 of the base.
    const root = base * (0.75 - 0.4 * at)
    for (let i = 0; i < line.length - 1; i++) {
      cone('tine', 'head', {
        from: line[i],
        to: line[i + 1],
        radii: [
          Math.max(0.0025, root * (1 - (0.8 * i) / 6)),
          Math.max(0.0022, root * (1 - (0.8 * (i + 1)) / 6)),
        ],
        blend: i ? 0.003 : 0.008,
      })
    }
  }
}

export const antlerBounds = (antlers: Antlers) =>
  boundsOf(
    antlersOf(antlers).flatMap(({ burr, beam, tines }) => [
      burr,
      ...beam,
      ...tines.flatMap(({ line }) => line),
    ]),
    1.6 * antlers.base + 0.01,
  )
