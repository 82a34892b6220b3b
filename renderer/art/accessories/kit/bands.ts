import { path, type Side } from '../../kit/index.ts'

/** A curved edge between two ends at the height `y`; `middle` is its height half-way. */
export type Edge = readonly [halfWidth: number, y: number, middle: number]

const across = ([half, y, middle]: Edge, toward: Side) => path`Q0 ${2 * middle - y} ${toward * half} ${y}`

/** The edge, centred on x = 0. */
export const edgePath = (edge: Edge) => path`M${-edge[0]} ${edge[1]}${across(edge, 1)}`

/** What lies between two edges: a hatband, a cuff. */
export const bandPath = (upper: Edge, lower: Edge) =>
  path`${edgePath(upper)}L${lower[0]} ${lower[1]}${across(lower, -1)}Z`
