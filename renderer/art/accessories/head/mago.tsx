/*
 * Draws a tall bent hat with a wide brim, a buckle, a moon and stars, over a soft glow. HeadScale
 * fits the fixed coordinates to the head. The glow lies behind everything, then the brim, then the
 * cone that covers the brim's back half, and the ornaments come last.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  Glow,
  glowStops,
  Line,
  Linear,
  Radial,
  Shape,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

/**
 * Stars on the cone. The begin values are spread over the 2.2 fade cycle, so the three brighten
 * one after another.
 */
const CONE_STARS = [
  { x: -9, y: -33, r: 3.2, begin: 0 },
  { x: -1, y: -38.5, r: 2.4, begin: 0.8 },
  { x: 11, y: -31, r: 1.8, begin: 1.5 },
]

/**
 * Both brim edges end at x 40, y -21, so the band closes to a point at each side while its middle
 * runs from -28.5 to -12. The brim alone is tilted; the cone and its ribbon stay upright. The
 * buckle is a 6 by 6 box turned 45 degrees, and its centre at y -20.3 is where the dot sits, so
 * the two must move together.
 */
export function WizardHat(geo: AccessoryGeometry) {
  // The uid prefix keeps these page-wide ids apart from those of another drawing with a different
  // uid.
  const [cone, glow] = [`${geo.uid}-mg-cone`, `${geo.uid}-mg-glow`]
  return (
    <HeadScale {...geo}>
      <Linear
        id={cone}
        dir={[0, 1, 0.4, 0]}
        stops={[
          [0, '#1e1b4b'],
          [0.6, '#312e81'],
          [1, '#4338ca'],
        ]}
      />
      <Radial id={glow} stops={glowStops('#a5b4fc', 0.55, '#818cf8')} />
      <Glow>
        <Dot x={2} y={-34} r={26} fill={url(glow)} />
      </Glow>
      <At turn={[-5, 0, -21]}>
        <Shape d={bandPath([40, -21, -28.5], [40, -21, -12])} fill="#1e1b4b" stroke="#0f0d2e" sw={1.2} />
        <Line d={edgePath([34, -21.8, -27])} stroke="#4f46e5" sw={1.1} o={0.7} />
        <Line d={edgePath([35, -20.4, -13.6])} stroke="#fcd34d" sw={0.8} o={0.55} />
      </At>
      <Shape
        d="M-19.5 -22C-15 -31 -9 -41 1 -44C8 -47 14.6 -46.4 17.5 -41Q12 -42.4 8.5 -37Q15 -32.4 19.5 -22Q0 -15.5 -19.5 -22Z"
        fill={url(cone)}
        stroke="#0f0d2e"
        sw={1.2}
      />
      <Line d="M-14.4 -27.6Q-9.4 -38 -1 -41.8" stroke="#818cf8" sw={1.4} o={0.6} />
      <Shape
        d={bandPath([17.3, -26.5, -23], [19.6, -21.5, -18.25])}
        fill="#4c1d95"
        stroke="#2e1065"
        sw={0.6}
      />
      <Line d={edgePath([17.8, -24.4, -21.1])} stroke="#fcd34d" sw={0.7} o={0.85} />
      <Box x={-3} y={-23.3} w={6} h={6} r={1} turn={45} stroke="#fcd34d" sw={1.2} />
      <Dot y={-20.3} r={1.1} fill="#fef3c7" />
      <Shape
        d="M3.5 -35.8A5.1 5.1 0 1 0 8.4 -28.3A4.1 4.1 0 0 1 3.5 -35.8Z"
        fill="#fcd34d"
        stroke="#b45309"
        sw={0.5}
      >
        <Fade v={[0.85, 1, 0.85]} d={3} />
      </Shape>
      {each(CONE_STARS, ({ x, y, r, begin }) => (
        <Shape d={fivePointStarPath(x, y, r)} fill="#fcd34d" stroke="#b45309" sw={0.4}>
          <Fade v={[0.65, 1, 0.65]} d={2.2} begin={begin} />
        </Shape>
      ))}
      <TwinkleSparkle x={-30} y={-27} r={3.2} fill="#fef3c7" dur={2.6} />
      <TwinkleSparkle x={28} y={-34} r={2.6} fill="#c7d2fe" dur={2.6} begin={1.2} />
      <TwinkleSparkle x={13} y={-46} r={3} dur={2.4} begin={0.6} />
      <TwinkleSparkle x={-12} y={-43} r={2} fill="#fde68a" dur={2.2} begin={1.7} />
    </HeadScale>
  )
}
