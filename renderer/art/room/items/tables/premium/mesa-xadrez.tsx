/*
 * Draws a marble chess table with a game in progress. The board's perspective comes from
 * boardPoint, which turns columns and rows into drawing coordinates; the squares and the pieces
 * both go through it, so they stay aligned. The square paths are built once when the module loads,
 * while pieces are placed on each render from GAME. The pedestal and slab are painted before the
 * board, and the pieces after it.
 */
import {
  At,
  Dot,
  each,
  GroundShadow,
  Oval,
  polygonPath,
  seriesPath,
  Shape,
  type Point,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'
import type { ReactNode } from 'react'

/** The heights of the board's back and front edge, and their left and right ends. */
const CHESS_BOARD = { yb: 114, yf: 128, xlb: 101, xrb: 139, xlf: 89, xrf: 151 }

/** Columns and rows run from 0 to 8, rows from the back. */
function boardPoint(col: number, row: number): Point {
  // Names end in b for the back edge and f for the front one.
  const { yb, yf, xlb, xrb, xlf, xrf } = CHESS_BOARD
  // 0 at the back edge and 1 at the front. Fractions of a row are fine, which the pieces rely on.
  const near = row / 8
  // The board's ends at this depth, both blended in a straight line. Row 4 gives 95 and 145.
  const [left, right] = [xlb + (xlf - xlb) * near, xrb + (xrf - xrb) * near]
  // Splits that width into eight equal columns. Column 2 of row 4 is 95 + 50 * 2 / 8 = 107.5, at
  // height 114 + 14 / 2 = 121.
  return [left + ((right - left) * col) / 8, yb + (yf - yb) * near]
}

/**
 * Corners go round the square in order; swapping two would give a crossed shape. Column and row
 * run from 0 to 7 here, since the far corners add one.
 */
const squarePath = (col: number, row: number) =>
  polygonPath([
    boardPoint(col, row),
    boardPoint(col + 1, row),
    boardPoint(col + 1, row + 1),
    boardPoint(col, row + 1),
  ])

/**
 * Joins the 32 squares of a colour into one path, so the board takes two shapes and not 64. The
 * remainder shifts alternate rows: in row 0 the light squares are columns 0, 2, 4 and 6, in row 1
 * they are 1, 3, 5 and 7, and the dark set is the reverse.
 */
const [LIGHT_SQUARES, DARK_SQUARES] = [0, 1].map((dark) =>
  seriesPath(8, (row) => seriesPath(4, (pair) => squarePath(2 * pair + ((row + dark) % 2), row))),
)

/**
 * What stands on the common base, drawn about the origin with the foot at y 0. No colours are set,
 * so a head takes those of the group around it. The satisfies check keeps the exact keys, from
 * which the kinds of piece are typed.
 */
const HEADS = {
  P: <Dot y={-4} r={1.5} />,
  R: <Shape d="M-1.7-2.4V-6.4h.6v.9h.8v-.9h.6v.9h.8v-.9h.6V-2.4Z" />,
  N: <Shape d="M-1.7-2.4L-1.3-5L0-7L1.8-5.6L.6-4.8L1.7-2.4Z" />,
  B: (
    <>
      <Oval y={-5} rx={1.3} ry={2.1} />
      <Shape d="M0-7.6V-6.8" />
    </>
  ),
  Q: <Shape d="M-1.7-2.4L-2.2-7L-.9-5.8L0-7.8L.9-5.8L2.2-7L1.7-2.4Z" />,
  K: <Shape d="M-1.6-2.4L-1.3-6.2H1.3L1.6-2.4ZM0-9.2V-6.4M-1-8.2H1" />,
} satisfies Record<string, ReactNode>

/** From the back, so that nearer pieces cover the others. */
const GAME = [
  { kind: 'R', col: 0, row: 0, white: false },
  { kind: 'K', col: 4, row: 0, white: false },
  { kind: 'P', col: 3, row: 1, white: false },
  { kind: 'P', col: 6, row: 1, white: false },
  { kind: 'B', col: 5, row: 2, white: false },
  { kind: 'N', col: 2, row: 3, white: true },
  { kind: 'P', col: 6, row: 4, white: true },
  { kind: 'Q', col: 3, row: 5, white: true },
  { kind: 'P', col: 1, row: 6, white: true },
  { kind: 'R', col: 7, row: 6, white: true },
  { kind: 'K', col: 4, row: 7, white: true },
] as const

/**
 * Position and size are already worked out by the caller; a piece knows nothing of the board.
 */
interface PieceProps {
  /**
   * Tied to the keys of HEADS, so a kind without a drawing fails type checking.
   */
  kind: keyof typeof HEADS
  x: number
  /**
   * Where the foot stands, not the middle of the piece.
   */
  y: number
  /**
   * Scales outline and shape together, from the foot upwards.
   */
  s: number
  white: boolean
  gold: string
}

/**
 * Combines the shared base with the head for its kind.
 */
function ChessPiece({ kind, x, y, s, white, gold }: PieceProps) {
  // Fill and stroke are set on the group so that base and head match.
  return (
    <At
      x={x}
      y={y}
      scale={s}
      fill={white ? '#f8fafc' : '#0f172a'}
      stroke={gold}
      sw={0.5}
      strokeLinejoin="round"
    >
      <Shape d={trapezoidPath([-2.4, -1.7, 1.7], [0, -2.3, 2.3])} />
      {HEADS[kind]}
    </At>
  )
}

export function MesaXadrezArt({ c: [marble, dark, gold] }: RoomArtProps) {
  // Marble with a gold edge, shared by the pedestal and slab; widths are added per shape.
  const stone = { fill: marble, stroke: gold }
  // The slab's side goes before its top, and the squares before the thin gold frame that runs
  // around them.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={26} ry={2.6} o={0.2} />
      <Oval x={120} y={141.4} rx={15} ry={2.4} {...stone} sw={0.8} />
      <Oval x={120} y={140.4} rx={9.5} ry={1.6} {...stone} sw={0.6} />
      <Shape d={trapezoidPath([134, 115.5, 124.5], [140, 117, 123])} {...stone} sw={0.7} />
      <Shape d="M116 137.2H124" stroke={gold} sw={1} />
      <Shape d="M118 135L117.6 139.6" stroke={dark} sw={0.6} o={0.3} />
      <Shape d={trapezoidPath([130, 86, 154], [134.2, 88, 152])} {...stone} sw={0.8} />
      <Shape d="M88 131.8H152" stroke={gold} sw={0.9} />
      <Shape d="M100 133q4-1.2 8 0M124 133q5-1.2 10 0" stroke={dark} sw={0.5} o={0.3} />
      <Shape d={trapezoidPath([112.4, 99, 141], [130, 86, 154])} {...stone} sw={0.9} />
      <Shape d={LIGHT_SQUARES} fill={marble} />
      <Shape d={DARK_SQUARES} fill={dark} />
      <Shape d={trapezoidPath([113.4, 99.6, 140.4], [129, 87.4, 152.6])} stroke={gold} sw={0.5} o={0.8} />
      {each(GAME, ({ col, row, ...piece }) => {
        // Half a column centres the piece, and 0.85 of a row puts its foot near the square's front
        // edge. The knight at column 2, row 3 stands at about (110.7, 120.7).
        const [x, y] = boardPoint(col + 0.5, row + 0.85)
        // Nearer pieces are larger: 0.82 in row 0, 0.94 in row 3 and 1.1 in row 7. Column and row
        // were split off above, so the spread carries just kind and white.
        return <ChessPiece {...piece} x={x} y={y} s={0.82 + (0.28 * row) / 7} gold={gold} />
      })}
      <AnimatedSparkle x={99} y={112.4} s={1.2} fill={gold} dur={2.6} />
      <AnimatedSparkle x={141} y={112.4} dur={2.2} begin={0.9} />
      <AnimatedSparkle x={154} y={130} fill={gold} dur={2.8} begin={1.7} />
      <AnimatedSparkle x={86} y={130} s={0.9} begin={0.4} />
      <AnimatedSparkle x={120} y={107} s={0.8} fill={gold} dur={2.1} begin={1.2} />
    </g>
  )
}
