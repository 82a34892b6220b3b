/*
 * Draws a carpet hovering over the floor. The carpet, its glow and its tassels ride in one Sliding
 * group that bobs up and down, while the floor shadow, sparkles and falling dust stay outside it.
 * The shadow shares the group's 3.2 cycle, so the two must be retimed together or the shadow stops
 * matching the height.
 */
import {
  AnimAttr,
  At,
  Dot,
  each,
  Fade,
  Line,
  Oval,
  path,
  Shape,
  Sliding,
  times,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { diamondPath, scaleAbout } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The corners 78 124, 164 124, 178 138 and 62 142 are repeated in TASSELS, so reshaping the carpet
 * means moving the tassels too.
 */
const CARPET =
  'M78 124C92 120 104 129 120 124S150 119 164 124L178 138Q156 135 138 139C122 143 110 146 92 140Q80 138 62 142Z'
/** A corner, and the way that its tassel flies. */
const TASSELS = [
  { x: 78, y: 124, dx: -3, dy: -3 },
  { x: 164, y: 124, dx: 3, dy: -3 },
  { x: 178, y: 138, dx: 4, dy: 2 },
  { x: 62, y: 142, dx: -4, dy: 3 },
]

export function TapeteMagicoArt({ c: [cloth, gold, dark] }: RoomArtProps) {
  // With the carpet 3 units up, the shadow has shrunk from 42 to 38 and faded from 0.2 to 0.13.
  // Each tassel fans three strands out of one direction: -3 -3 gives ends at -3 -3, -1.2 -4.8 and
  // -4.5 -1.5. The three grains start 0.8 apart, which spreads them evenly over their 2.4 cycle.
  return (
    <g>
      <Oval x={120} y={145} rx={42} ry={3.4} fill="#000" o={0.2}>
        <AnimAttr a="rx" v={[42, 38, 42]} d={3.2} />
        <Fade v={[0.2, 0.13, 0.2]} d={3.2} />
      </Oval>
      <Sliding v="0 0;0 -3;0 0" d={3.2}>
        <Oval x={120} y={132} rx={56} ry={11} fill={gold} o={0.12}>
          <Fade v={[0.08, 0.2, 0.08]} d={2.6} />
        </Oval>
        <Shape d={CARPET} fill={gold} />
        <Shape d={CARPET} transform={scaleAbout([120, 132], 0.9, 0.74)} fill={cloth} />
        <Shape d={CARPET} transform={scaleAbout([120, 132], 0.8, 0.58)} stroke={dark} sw={0.9} o={0.8} />
        <Shape d="M96 133Q108 129 120 132T144 132" stroke={gold} sw={0.8} o={0.7} />
        <Shape
          d="M120 127.4L121.3 130.6L124.8 130.8L122.1 133L123 136.4L120 134.5L117 136.4L117.9 133L115.2 130.8L118.7 130.6Z"
          fill={gold}
          stroke={dark}
          sw={0.5}
        />
        {each([98.4, 146.4], (x) => (
          <Shape d={diamondPath(x, 132, 2.4, 1.6)} fill={gold} stroke={dark} sw={0.4} />
        ))}
        <Dot x={108} y={130.6} r={1} fill={gold} o={0.9} />
        <Dot x={132} y={133.6} r={1} fill={gold} o={0.9} />
        {each(TASSELS, ({ x, y, dx, dy }) => (
          <At x={x} y={y}>
            <Line
              d={path`M0 0L${dx} ${dy}M0 0L${0.4 * dx} ${1.6 * dy}M0 0L${1.5 * dx} ${0.5 * dy}`}
              stroke={gold}
              sw={0.9}
            />
            <Dot r={1.3} fill={gold} />
          </At>
        ))}
      </Sliding>
      <AnimatedSparkle x={86} y={119} s={1.1} fill={gold} dur={2.2} />
      <AnimatedSparkle x={152} y={118} s={0.9} dur={2.6} begin={0.7} />
      <AnimatedSparkle x={120} y={118.5} s={0.8} fill={gold} dur={1.9} begin={1.2} />
      <AnimatedSparkle x={172} y={130} s={0.8} begin={0.3} />
      <AnimatedSparkle x={68} y={131} s={0.8} dur={2.8} begin={1.5} />
      {times(3, (grain) => (
        <Dot x={104 + 16 * grain} y={143} r={0.9} fill={gold}>
          <AnimAttr a="cy" v={[141, 148]} d={2.4} begin={0.8 * grain} />
          <Fade v={[0.9, 0]} d={2.4} begin={0.8 * grain} />
        </Dot>
      ))}
    </g>
  )
}
