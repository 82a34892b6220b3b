/*
 * Draws a fern in a swaying wicker basket, back to front: cords and upright fronds, the basket
 * with its weave and rim, then the draping fronds and a few leaves over the rim. One frond path,
 * built when the module loads, serves for all the fronds, which differ only in turn, size, shade
 * and timing.
 */
import {
  At,
  Clip,
  Dot,
  each,
  Line,
  path,
  polar,
  polylinePath,
  seriesPath,
  Shape,
  SIDES,
  times,
  Turning,
  type Point,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** Each frond's side, the direction that it leaves the basket in, and its size. */
const FRONDS = [
  [-1, -52, 0.7],
  [1, -48, 0.72],
  [-1, -22, 0.95],
  [1, -18, 1],
  [-1, 6, 1],
  [1, 10, 0.95],
]
/**
 * Drawn in front of the rim, one side at a time. The first number must equal a value in SIDES, or
 * the filter drops the row.
 */
const DRAPING_FRONDS = [
  [-1, 42, 0.8],
  [1, 48, 0.85],
]
const LEAFLETS = 11

/** A fern's frond, arching to the right from the origin. */
const FROND = seriesPath(LEAFLETS, (leaflet) => {
  // Starts at 1/11 rather than 0, so no leaflet pair sits on the stem's origin, and ends at 1, the
  // tip.
  const share = (leaflet + 1) / LEAFLETS
  // The exact point on the midrib "M0 0Q18-11 27 3" that Fronds draws: share 1 gives (27, 3).
  // Change one and the other must follow, or the leaflets leave the stem.
  const root: Point = [36 * share - 9 * share ** 2, -22 * share + 25 * share ** 2]
  // Follows the midrib's slope closely, from about -32 degrees at the root to 58 at the tip. The
  // leaflets open 58 degrees to either side of it.
  const heading = -32 + 90 * share
  const reach = 5.2 - 3.8 * share
  return polylinePath([polar(reach, heading - 58, ...root), root, polar(reach, heading + 58, ...root)])
})

/**
 * A negative side mirrors the frond together with its turn, so -52 lifts it on either side. The
 * wider, darker line beneath acts as an outline.
 */
function Fronds({ rows, fern, tips }: { rows: number[][]; fern: string; tips: string }) {
  return each(rows, ([side, turn, size], frond) => (
    <At x={2 * side} y={23} scale={[side * size, size]}>
      <Turning v={[turn - 2, turn + 2, turn - 2]} d={4 + 0.4 * frond} b={frond} ease>
        <Line d={FROND} stroke={darker(fern, 0.3)} sw={2.1} />
        <Line d={FROND} stroke={lighter(fern, 0.08 * (frond % 3))} sw={1.5} />
        <Line d="M0 0Q18-11 27 3" stroke={tips} sw={0.35} o={0.7} />
      </Turning>
    </At>
  ))
}

export function CestoSuspensoArt({ c: [wicker, fern, tips], uid }: RoomArtProps) {
  // Serves as both body and clip, since the weave lines run past it to -13 and 13. Their dashes
  // repeat every 4 units, so the offset of 2 per row staggers neighbouring rows like wickerwork.
  const basket = 'M-12 24Q-12 37 0 37T12 24Z'
  return (
    <At {...SLOT_ANCHOR.teto}>
      <Lighting uid={uid} colors={[wicker]} />
      <Shape d="M-3 0a3 2 0 0 0 6 0Z" {...inked(wicker)} />
      <SwayGroup x={0} y={1} deg={2} dur={6}>
        <Line d="M0 2V5L-11 24M0 5V24M0 5L11 24" stroke="#e7d3a8" sw={0.7} />
        <Dot y={5} r={1.3} {...inked(wicker, 0.3)} />
        <Fronds rows={FRONDS} fern={fern} tips={tips} />
        <Shape d="M0 37v3l-1.8 6h3.6L0 40" {...inked('#e7d3a8', 0.4)} />
        <Dot y={39.6} r={1.2} {...inked(wicker, 0.3)} />
        <Shape d={basket} {...lit(uid, wicker)} />
        <Clip id={`${uid}-basket`} shape={basket}>
          {times(5, (row) => (
            <Shape
              d={path`M-13 ${26.4 + 2.2 * row}q13 2 26 0`}
              stroke={lighter(wicker, 0.35)}
              sw={1.3}
              strokeDasharray="2.4 1.6"
              strokeDashoffset={2 * row}
            />
          ))}
        </Clip>
        <Rod d="M-12 24Q0 26 12 24" color={wicker} sw={1.8} />
        {each(SIDES, (side) => (
          <At x={7 * side}>
            <Fronds rows={DRAPING_FRONDS.filter(([towards]) => towards === side)} fern={fern} tips={tips} />
          </At>
        ))}
        {each([-150, -30, -115, -65, -90], (turn) => (
          <Leaf y={24} length={7.4} turn={turn} girth={0.3} color={tips} />
        ))}
      </SwayGroup>
    </At>
  )
}
