/*
 * Draws a marble floor in layers: a gradient band, translucent dark slabs, gold veins, gold
 * joints, one heavier gold line near the back, then three twinkles. The slab and joint paths are
 * built once at module load from the same corner projection, so slab edges and joints coincide.
 * The veins are worked out at render time from their index.
 */
import {
  Linear,
  path,
  polygonPath,
  polylinePath,
  seriesPath,
  Shape,
  sinHash,
  times,
  TwinkleDot,
  url,
  type Point,
} from '../../kit/index.ts'
import { FloorBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'

const ROW_EDGES = [104, 110, 118, 128, 150]
const COLUMNS = 6

/** Its slabs are larger than other floors' tiles, and lie in a steeper perspective. */
const corner = (joint: number, y: number): Point => [
  120 + (2 * joint - COLUMNS) * (24 + (26 * (y - 104)) / 46),
  y,
]

/**
 * Odd rows start one column further right, which gives the checkerboard: row 0 darkens columns 0,
 * 2 and 4, row 1 darkens 1, 3 and 5. COLUMNS must stay even for the halved count to fit.
 */
const DARK_SLABS = seriesPath(ROW_EDGES.length - 1, (row) => {
  const [back, front] = ROW_EDGES.slice(row)
  return seriesPath(COLUMNS / 2, (slab) => {
    const left = 2 * slab + (row % 2)
    return polygonPath([
      corner(left, back),
      corner(left + 1, back),
      corner(left + 1, front),
      corner(left, front),
    ])
  })
})

const JOINTS =
  ROW_EDGES.map((y) => `M0 ${y}H240`).join('') +
  seriesPath(COLUMNS + 1, (joint) => polylinePath([corner(joint, 104), corner(joint, 150)]))

/**
 * Each salt picks a separate number for one part of the curve. The closing t command mirrors the
 * control point of the q before it, so the vein bends on without a kink.
 */
function veinPath(vein: number): string {
  const hash = (salt: number) => sinHash(vein + salt)
  return (
    path`M${240 * hash(0)} ${106 + 40 * hash(20)}` +
    path`q${8 + 14 * hash(3)} ${6 * hash(4) - 3} ${20 + 22 * hash(5)} ${7 * hash(6) - 3}` +
    path`t${10 + 10 * hash(8)} ${4 * hash(9) - 2}`
  )
}

export function PisoImperialArt({ c: [marble, darkMarble, gold], uid }: RoomArtProps) {
  return (
    <g>
      <Linear id={`${uid}f`} stops={[darkMarble, marble]} />
      <FloorBand fill={url(`${uid}f`)} />
      <Shape d={DARK_SLABS} fill={darkMarble} o={0.55} />
      {times(10, (vein) => (
        <Shape d={veinPath(vein)} stroke={gold} sw={0.4 + 0.4 * sinHash(vein + 1)} o={0.6} />
      ))}
      <Shape d={JOINTS} stroke={gold} sw={0.5} o={0.8} />
      <Shape d="M0 106H240" stroke={gold} sw={1.1} />
      <TwinkleDot x={70} y={118} />
      <TwinkleDot x={176} y={132} r={3.4} begin={1.2} />
      <TwinkleDot x={120} y={110} r={2.2} begin={2} />
    </g>
  )
}
