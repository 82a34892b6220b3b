/*
 * Draws a throne of ice crystals, with pulsing glows behind it and glints, rising motes and
 * sparkles in front. The solid parts are flat outlines with see-through facets laid over them,
 * dark on the left and white on the right, which gives the look of light from one side. The facets
 * reuse corner points of the outlines, so a moved corner has to be moved in both.
 */
import { AnimAttr, each, Fade, Line, Oval, Shape } from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The field names are the ones Speck takes, since each entry is spread straight into it. The
 * delays differ and stay below the 3.4 duration, so the motes are spread over the first cycle.
 */
const MOTES = [
  { x: 18, y: 128, begin: 0 },
  { x: 82, y: 122, begin: 0.9 },
  { x: 30, y: 110, begin: 1.7 },
  { x: 70, y: 106, begin: 0.4 },
  { x: 50, y: 126, begin: 1.3 },
  { x: 10, y: 100, begin: 2.1 },
  { x: 90, y: 98, begin: 1.1 },
]

export function TronoCristalArt({ c: [ice, frost, deep] }: RoomArtProps) {
  const crystal = { fill: ice, stroke: frost, sw: 1 }
  // The outer glow grows from 43 to 46 in the same period of 3 as its brightening, so it seems to
  // breathe. The side crystals are written out twice because their facets differ in shade. The
  // seat and the two slabs under it share their edges at y 122 and 134; change the width at one
  // and its neighbour must follow. The two small glints start at opacity 0, which keeps them
  // hidden until their delayed fades begin.
  return (
    <g>
      <Oval x={50} y={144} rx={42} ry={3.6} fill={ice} o={0.3}>
        <Fade v={[0.2, 0.45, 0.2]} d={3} />
      </Oval>
      <Oval x={50} y={100} rx={47} ry={43} fill={frost} o={0.12}>
        <Fade v={[0.07, 0.22, 0.07]} d={3} />
        <AnimAttr a="ry" v={[43, 46, 43]} d={3} />
      </Oval>
      <Oval x={50} y={102} rx={34} ry={32} fill="#fff" o={0.1}>
        <Fade v={[0.05, 0.18, 0.05]} d={2.2} />
      </Oval>
      <Shape
        d="M14 132L9 100L19 108L24 80L32 96L38 70L44 90L50 62L56 90L62 70L68 96L76 80L81 108L91 100L86 132Z"
        fill={ice}
        o={0.3}
      />

      <Shape
        d="M26 122L24 96L30 84L34 98L38 76L44 92L50 62L56 92L62 76L66 98L70 84L76 96L74 122Z"
        {...crystal}
      />
      <Shape d="M50 62L44 92L50 122L56 92Z" fill={frost} o={0.75} />
      <Shape d="M38 76L44 92L50 122H26L24 96L30 84Z" fill={deep} o={0.35} />
      <Shape d="M62 76L56 92L50 122H74L76 96L70 84Z" fill="#fff" o={0.22} />
      <Shape d="M44 92L38 76L34 98L40 108Z" fill="#fff" o={0.3} />
      <Shape d="M50 62L56 92L50 122" stroke="#fff" sw={0.8} o={0.7} />
      <Shape d="M20 104L12 96L8 118L16 132L24 126Z" {...crystal} />
      <Shape d="M12 96L16 132L8 118Z" fill={deep} o={0.4} />
      <Shape d="M80 104L88 96L92 118L84 132L76 126Z" {...crystal} />
      <Shape d="M88 96L84 132L92 118Z" fill="#fff" o={0.25} />

      <Shape d={trapezoidPath([112, 28, 72], [122, 20, 80])} fill={frost} stroke={ice} sw={0.8} />
      <Shape d={trapezoidPath([113.5, 32, 68], [118.5, 28, 72])} fill={deep} o={0.85} />
      <Line d="M36 114.4Q50 112 64 114.4" stroke="#fff" sw={1} o={0.6} />
      <Shape d={trapezoidPath([122, 20, 80], [134, 14, 86])} {...crystal} />
      <Shape d="M20 122L14 134H34L40 122Z" fill={deep} o={0.35} />
      <Shape d="M60 122L66 134H86L80 122Z" fill="#fff" o={0.2} />
      <Shape d={trapezoidPath([134, 14, 86], [142, 18, 82])} fill={deep} stroke={ice} sw={0.8} o={0.9} />
      <Shape d="M18 142l6-4l6 4M70 142l6-4l6 4" fill={frost} stroke={ice} sw={0.8} />

      <Shape d="M50 66L53 74L50 80L47 74Z" fill="#fff" o={0.9}>
        <Fade v={[0.5, 1, 0.5]} d={1.8} />
      </Shape>
      {each(
        [
          [38, 0.6],
          [62, 1.4],
        ],
        ([x, begin]) => (
          <Shape d={`M${x} 76l3 8h-6Z`} fill="#fff" o={0}>
            <Fade v={[0, 0.8, 0]} d={2.4} begin={begin} />
          </Shape>
        ),
      )}
      {each(MOTES, (mote) => (
        <Speck
          {...mote}
          r={1.1}
          fill="#fff"
          o={1}
          peak={0.95}
          way={[
            [0, 0],
            [0, -26],
          ]}
          dur={3.4}
        />
      ))}
      <AnimatedSparkle x={50} y={62} s={1.6} dur={2} />
      <AnimatedSparkle x={24} y={82} s={1.1} fill={frost} dur={2.6} begin={0.8} />
      <AnimatedSparkle x={78} y={80} s={1.1} fill={frost} dur={2.3} begin={1.5} />
      <AnimatedSparkle x={10} y={112} s={0.9} dur={2.8} begin={0.3} />
      <AnimatedSparkle x={90} y={114} s={0.9} dur={2.5} begin={1.1} />
      <AnimatedSparkle x={50} y={104} dur={3} begin={1.9} />
    </g>
  )
}
