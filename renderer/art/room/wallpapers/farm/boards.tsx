/*
 * Paints two farmhouse walls on a surface 240 wide and 104 high, back to front, so later shapes
 * cover earlier ones. Both divide the width into 16 boards of 15 units and take their
 * irregularities from sinHash of an index, so no random state is kept between drawings. Details
 * that need no palette colour are built once as module paths, while the rest is drawn from the
 * three colours passed in.
 */
import {
  At,
  Box,
  cyclePick,
  Dot,
  each,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
  sinHash,
  times,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Each board is drawn in its own coordinates and shifted by 15 * board, so the last one spans 225
 * to 240. The grain runs in two 52-unit curves to fill the height of 104; with both hashes at 0.5
 * it starts at x 6.5 and stays straight. A knot appears where the hash of 3 * board passes 0.62,
 * and its height uses another seed so that it doesn't follow that test. The skirting comes last to
 * cover the board ends.
 */
export function ParedeTabuaRocaArt({ c: [wood, darkWood, seam] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={wood} />
      {times(16, (board) => (
        <At x={15 * board}>
          <Box w={15} h={104} fill={cyclePick([darkWood, wood, '#d2ab7a'], board)} />
          <Shape d="M0 0V104" stroke={seam} />
          <Shape
            d={path`M${4 + 5 * sinHash(board)} 0q${3 * sinHash(board + 1) - 1.5} 26 0 52t0 52`}
            stroke={seam}
            sw={0.35}
            o={0.5}
          />
          <Dot x={4.5} y={6} r={0.8} fill="#44403c" />
          <Dot x={10.5} y={96} r={0.8} fill="#44403c" />
          {sinHash(3 * board) > 0.62 && (
            <Oval x={7.5} y={18 + 70 * sinHash(7 * board)} rx={1.6} ry={2.6} stroke={seam} sw={0.45} />
          )}
        </At>
      ))}
      <Box y={97} w={240} h={7} fill={seam} o={0.55} />
      <Shape d="M0 97H240" stroke="#5c3a1c" sw={0.7} />
    </g>
  )
}

/**
 * For hashes from 0 to 1 a streak starts 5 to 11 units into its board, clear of the seams. With
 * all hashes at 0.5, board 2 gets x 38, top 35 and length 21.
 */
const SHEEN_STREAKS = seriesPath(
  16,
  (board) =>
    path`M${15 * board + 5 + 6 * sinHash(board)} ${70 * sinHash(board + 2)}v${10 + 22 * sinHash(board + 4)}`,
)
/**
 * Stalks root at the bottom edge and rise 4 to 10 units for hashes from 0 to 1, so their tips stay
 * within the dark floor strip that starts at y 94.
 */
const STRAW = seriesPath(
  40,
  (stalk) =>
    path`M${6 * stalk + 4 * sinHash(stalk)} 104l${5 * sinHash(stalk + 8) - 2.5} ${-4 - 6 * sinHash(stalk + 3)}`,
)

/**
 * Each barred shutter is drawn around its own centre line, so 40 covers x 20 to 60. The lantern
 * hangs at 34 to 40 from that centre, outside the frame. The straw must follow the floor strip,
 * which would otherwise hide it.
 */
export function ParedeCeleiroArt({ c: [paint, trim, seam] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paint} />
      <Shape d={seriesPath(16, (board) => `M${15 * board} 0V104`)} stroke={seam} sw={0.9} />
      <Shape d={SHEEN_STREAKS} stroke="#fff" sw={0.6} o={0.12} />
      <Shape d="M0 8H240M0 90H240" stroke={trim} sw={3} />
      {each([40, 120, 200], (x) => (
        <At x={x}>
          <Box x={-20} y={24} w={40} h={46} fill={paint} stroke={trim} sw={2.4} />
          <Shape d="M-19 25L19 69M19 25L-19 69" stroke={trim} sw={2.2} />
          <Shape d="M0 24V70" stroke={trim} />
          <Shape d="M34 26H40V29H37" stroke="#27272a" sw={0.8} />
          <Shape d="M37 29L40 33V39H34V33Z" fill="#fde68a" stroke="#27272a" sw={0.7} />
        </At>
      ))}
      <Box y={94} w={240} h={10} fill="#3f2a16" />
      <Line d={STRAW} stroke="#e8c15a" sw={0.7} />
    </g>
  )
}
