/*
 * Draws a hammock swinging gently between two fixed posts. The cloth hangs between two curves with
 * the same ends and different sag, and stripes, edge lines and tassels are all worked out from
 * those curves, so they stay joined when the sag changes.
 */
import {
  BothSides,
  Dot,
  GroundShadow,
  Line,
  Oval,
  seriesPath,
  Shape,
  times,
  Turning,
  type Point,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/** The heights of the control points of the cloth's two edges. */
const UPPER = 122
const LOWER = 146
const STRIPES = 9

const edgePath = (sag: number) => `M15 98Q50 ${sag} 85 98`
/**
 * A point on the curve that edgePath draws, with along running from 0 to 1. The curve drops only
 * half as far as its control point: for LOWER at 0.5 it gives (50, 122), not 146. The ends 15, 85
 * and 98 are written in both helpers and must agree.
 */
const edgePoint = (sag: number, along: number): Point => [
  15 + 70 * along,
  98 + 2 * along * (1 - along) * (sag - 98),
]

export function RedeArt({ c: [stripe, paleStripe, wood] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={50} cy={144} rx={42} ry={3.4} o={0.2} />
      <BothSides x={50}>
        <Line d="M95 145L92 90" stroke={wood} sw={5} />
        <Shape d="M93.5 128L92 90" stroke="#fff" sw={1} o={0.18} />
        <Oval x={95} y={145} rx={7} ry={2} fill={wood} />
        <Dot x={91.5} y={91} r={2} stroke="#e5e7eb" sw={1} />
      </BothSides>
      <Turning v={[-1.6, 1.6, -1.6]} about={[50, 94]} d={5}>
        <BothSides x={50}>
          <Shape d="M90 92L85 98" stroke={wood} sw={1} />
          <Shape d="M90 92L86 96.5M90 92L84 99.5" stroke={wood} sw={0.7} o={0.8} />
        </BothSides>
        {times(STRIPES, (at) => {
          const [from, to] = [at / STRIPES, (at + 1) / STRIPES]
          // Ordered round the stripe so the outline doesn't cross itself. At the cloth's two ends
          // the edges meet, so the outer stripes narrow to triangles. The short sides are
          // straight, and the edge lines drawn afterwards cover the small gap to the curve.
          const corners = [
            edgePoint(UPPER, from),
            edgePoint(LOWER, from),
            edgePoint(LOWER, to),
            edgePoint(UPPER, to),
          ]
          return <Shape d={corners} fill={at % 2 ? paleStripe : stripe} />
        })}
        <Shape d={edgePath(LOWER)} stroke={wood} sw={1.1} />
        <Shape d={edgePath(UPPER)} stroke={wood} sw={0.8} />
        <Line
          d={seriesPath(7, (tassel) => `M${edgePoint(LOWER, (tassel + 1) / 8).join(' ')}v4.5`)}
          stroke={stripe}
          sw={1}
        />
        <Oval x={29} y={112} rx={9} ry={4.6} turn={32} fill={paleStripe} stroke={wood} sw={0.8} />
        <Shape d="M24 111.5L32 114.5" stroke={wood} sw={0.6} o={0.6} />
      </Turning>
    </g>
  )
}
