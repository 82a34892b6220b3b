/*
 * Supplies two reusable floor patterns, a grid of joints and rows of staggered boards. Both lay
 * themselves out in flat floor units, with depth as a fraction of the floor, and leave the
 * perspective to the geometry helpers. The span from patternFrom to patternTo sets how far
 * sideways they reach.
 */
import { round2 } from '#shared/numbers.ts'
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import { Oval, seriesPath, Shape, sinHash, times } from '../../kit/index.ts'
import { floorDepthY, floorJointPath, floorPoint, floorQuadPath, ROOM_ART_GEOMETRY } from './geometry.ts'

const { width, patternFrom, patternTo } = ROOM_ART_GEOMETRY

interface FloorGridProps {
  rows: number
  cols: number
  stroke: string
  /** The lines' width. */
  w?: number
  /** Their opacity. */
  o?: number
  offset?: number
}

/** The joints of a tiled floor. */
export function FloorGridLines({ rows, cols, stroke, w = 0.6, o = 0.5, offset = 0 }: FloorGridProps) {
  // The grid draws rows - 1 cross lines, leaving out the back and front edges, but cols + 1
  // joints, so both ends of the span get one. With 2 rows and 4 columns that is one line at depth
  // 0.5 and five joints.
  const tile = (patternTo - patternFrom) / cols
  return (
    <g fill="none" stroke={stroke} strokeWidth={w} opacity={o}>
      <Shape d={seriesPath(rows - 1, (row) => `M0 ${round2(floorDepthY((row + 1) / rows))}H${width}`)} />
      <Shape d={seriesPath(cols + 1, (col) => floorJointPath(patternFrom + col * tile + offset))} />
    </g>
  )
}

interface FloorPlanksProps {
  c: VariantColors
  rows: number
  /** A board's length. */
  len: number
  /** Whether some boards have a knot. */
  grain?: boolean
}

/** Boards laid across the room, each row shifted by a third of a board. */
export function FloorPlanks({ c: [wood, darkWood, seam], rows, len, grain = true }: FloorPlanksProps) {
  // Starting a row further left needs more boards, so the count is taken from the shifted start
  // and rounded up to reach patternTo. With len 60, rows 0, 1 and 2 start 0, 20 and 40 units
  // before patternFrom, and row 3 starts level again.
  const boards = times(rows, (row) => {
    const [back, front] = [row / rows, (row + 1) / rows]
    const start = patternFrom - ((row % 3) * len) / 3
    return times(Math.ceil((patternTo - start) / len), (board) => {
      const x = start + board * len
      // The knot is placed in floor units before projection, so it follows its board into the
      // distance; its radii grow with front for the same reason.
      const [knotX, knotY] = floorPoint(x + len * (0.3 + 0.4 * sinHash(row + 3 * board)), (back + front) / 2)
      return (
        <g>
          <Shape d={floorQuadPath(x, x + len, back, front)} fill={(row + board) % 3 ? wood : darkWood} />
          {grain && sinHash(17 * row + board) > 0.55 && (
            <Oval
              x={knotX}
              y={knotY}
              rx={2 + 2 * front}
              ry={0.5 + 0.5 * front}
              fill="none"
              sw={0.35}
              o={0.5}
            />
          )}
        </g>
      )
    })
  })
  return (
    <g stroke={seam} strokeWidth={0.45}>
      {boards}
    </g>
  )
}
