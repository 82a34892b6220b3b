/*
 * Draws a neon grid on a dark floor, with dashes of light running along some of its lines and
 * bulbs on two of its cross lines. One grid path is stroked three times: wide and blurred for the
 * glow, then in neon, then as a thin white core. The glow's group alone fades in and out, so the
 * crisp lines stay steady.
 */
import {
  AnimAttr,
  Blur,
  Dot,
  each,
  Fade,
  Line,
  Linear,
  seriesPath,
  Shape,
  times,
  url,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { floorJointPath, floorPerspectiveX } from '../geometry.ts'

/**
 * The 19 joints are 20 units apart, from -60 to 300. The running lights use x values from this
 * series, and the bulbs use the heights 124 and 137, so moving the grid means moving those as
 * well.
 */
const GRID =
  [113, 124, 137, 148].map((y) => `M0 ${y}H240`).join('') +
  seriesPath(19, (line) => floorJointPath(20 * line - 60))

export function PisoNeonArt({ c: [ground, neon, haze], uid }: RoomArtProps) {
  // A dash and its gap make 47 units, and the offset runs to -94, exactly two of them, so the loop
  // repeats without a jump. A new dash pattern needs a new multiple here. The bulbs' style sets a
  // delay and no animation, so their blinking depends on the room-bulb class; bulbs with the same
  // number in both rows share a delay.
  return (
    <g>
      <Linear
        id={`${uid}-nf`}
        stops={[
          [0, haze, 0.55],
          [0.5, ground],
          [1, ground],
        ]}
      />
      <Blur id={`${uid}-ng`} by={1.7} margin={0.3} />
      {/* The gradient is partly clear: without this, the page would show through. */}
      <FloorBand fill={ground} />
      <FloorBand fill={url(`${uid}-nf`)} />
      <g>
        <Fade v={[0.55, 1, 0.55]} d={3.2} />
        <Shape d={GRID} stroke={neon} sw={3} filter={url(`${uid}-ng`)} />
      </g>
      <Shape d={GRID} stroke={neon} sw={0.9} />
      <Shape d={GRID} stroke="#fff" sw={0.3} />
      {each([-20, 20, 60, 100, 140], (x, light) => (
        <Line d={floorJointPath(x)} stroke="#fff" sw={1.2} strokeDasharray="5 42">
          <AnimAttr a="stroke-dashoffset" v={[0, -94]} d={2.2 + 0.6 * (light % 3)} b={0.7 * light} />
        </Line>
      ))}
      {each([124, 137], (y, row) =>
        times(6, (bulb) => (
          <g className="room-bulb" style={{ animationDelay: `${0.25 * bulb}s` }}>
            <Dot x={floorPerspectiveX(30 + 36 * bulb + 12 * row, y)} y={y} r={1.3} fill="#fff" />
          </g>
        )),
      )}
    </g>
  )
}
