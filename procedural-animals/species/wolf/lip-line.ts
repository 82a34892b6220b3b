import { evalList } from '../../core/rig/sdf.ts'
import type { CoatContext } from '../../core/species.ts'
import type { CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { distancesOverMesh, edgeLength } from './mesh-distance.ts'

// Where the mouth closes: the line in which the skin of the upper and the lower lip cross. Metres.

const REACH = 0.02

interface Lip {
  /** To the other lip's flesh, negative inside it. */
  toOther: number
  /** Along the skin to the line; Infinity beyond `REACH`. */
  toLine: number
  /** The line runs between this vertex and a neighbour. */
  atLine: boolean
}

export const isTooth = ({ tag }: { tag: string }): boolean => tag === 'canine' || tag === 'tooth'

/** Measures to the flesh that a vertex' own lip meets. */
export function otherLipFinder({ model }: CoatContext): (place: CarnivorePlace) => number {
  const lower = model.forPart('jaw').filter((prim) => !isTooth(prim))
  const upper = model.forPart('body').filter((prim) => prim.bone === 'head' && !prim.carve && !isTooth(prim))
  return ({ zone, point }) => evalList(zone === 'jaw' ? upper : lower, ...point)
}

/** Null for vertices far from the mouth. */
export function lipFinder(
  context: CoatContext,
  places: readonly CarnivorePlace[],
  toOtherLip: (place: CarnivorePlace) => number,
): (vertex: number) => Lip | null {
  const { neighbors } = context.weights
  const nearMouth = ({ region, onHead: [, y, z] }: CarnivorePlace) =>
    region !== 'body' && z >= -0.05 && y <= 0.005
  const depths = Float64Array.from(places, (place) => (nearMouth(place) ? toOtherLip(place) : NaN))

  const seeds = new Map<number, number>()
  const seed = (vertex: number, distance: number) =>
    seeds.set(vertex, Math.min(distance, seeds.get(vertex) ?? Infinity))
  depths.forEach((depth, vertex) => {
    for (const other of neighbors[vertex]) {
      if (other < vertex || !(depth < 0 !== depths[other] < 0) || Number.isNaN(depth + depths[other]))
        continue
      const length = edgeLength(context, vertex, other)
      const share = Math.abs(depth) / (Math.abs(depth) + Math.abs(depths[other]))
      seed(vertex, share * length)
      seed(other, (1 - share) * length)
    }
  })
  const distances = distancesOverMesh(
    context,
    seeds,
    REACH,
    (from, to) => !Number.isNaN(depths[to]) && depths[from] < 0 === depths[to] < 0,
  )
  return (vertex) =>
    Number.isNaN(depths[vertex])
      ? null
      : { toOther: depths[vertex], toLine: distances[vertex], atLine: seeds.has(vertex) }
}

/** To the dark rim along the line, which is `width` wide; negative in it. */
export function lipRim(lip: Lip | null, width: number): number {
  // A larger value beyond would fall off so steeply that its edge were drawn as a line.
  if (!lip || lip.toLine === Infinity) return REACH - width
  const { toOther, toLine, atLine } = lip
  if (toOther >= 0) return toLine - width
  return Math.min(atLine ? -toLine - width : toLine - 0.003, -toOther - 0.0015)
}
