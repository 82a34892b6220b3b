import {
  AnimAttr,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  Fade,
  Glow,
  Line,
  Linear,
  path,
  Shape,
  Sliding,
  Turning,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { lensRadius, NEON_CYCLE } from '../kit/head.tsx'

const NEON = '#22d3ee'
const HUD = '#67e8f9'
const FRAME = '#0f172a'

export function CyberVisor({ hx, R, ex, ey, uid }: AccessoryGeometry) {
  const half = ex + lensRadius(ex, 9.5) + 3
  const bar = { x: -half, y: -7.2, w: 2 * half, h: 14.4, r: 6.5 }
  const [tint, band] = [`${uid}-visor-tint`, `${uid}-visor-band`]
  return (
    <At x={hx} y={ey}>
      <Linear
        id={tint}
        dir="diagonal"
        stops={[
          [0, '#0891b2', 0.62],
          [0.55, '#164e63', 0.5],
          [1, '#6d28d9', 0.55],
        ]}
      />
      <Linear
        id={band}
        dir="right"
        stops={[
          [0, HUD, 0],
          [0.5, '#ecfeff', 0.95],
          [1, HUD, 0],
        ]}
      />
      <BothSides>
        {(side) => (
          <>
            <Line d={path`M${half - 1} -1L${0.98 * R} -3`} stroke={FRAME} sw={3} />
            <Dot x={0.93 * R} y={-2.7} r={1.1} fill={side < 0 ? NEON : '#e879f9'}>
              <Fade v={side < 0 ? [1, 0.2, 1] : [0.2, 1, 0.2]} d={1.2} />
            </Dot>
          </>
        )}
      </BothSides>
      <Glow>
        <Box x={-half - 1} y={-8.2} w={2 * half + 2} h={16.4} r={7.5} stroke={NEON} sw={4} o={0.3} />
      </Glow>
      <Box {...bar} fill="#0b1220" />
      <Box {...bar} fill={url(tint)} />
      <Clip id={`${uid}-visor`} shape={<Box {...bar} />}>
        <Line d={path`M${-half} 3.8H${half}`} stroke={NEON} sw={0.5} o={0.35} />
        <Sliding
          v={[
            [-half - 8, 0],
            [half + 8, 0],
            [half + 8, 0],
          ]}
          k={[0, 0.7, 1]}
          d={2.6}
        >
          <Shape d="M0 -9h8l-8 18h-8z" fill={url(band)} />
        </Sliding>
        <At x={3.4 - half} fill={HUD}>
          <Box y={-3.6} w={5} h={1}>
            <AnimAttr a="width" v={[5, 2.6, 5]} d={1.8} />
          </Box>
          <Box y={-1.2} w={3.4} h={1}>
            <AnimAttr a="width" v={[3.4, 5.2, 3.4]} d={2.2} />
          </Box>
          <Box y={1.2} w={4.4} h={1}>
            <Fade v={[1, 0.3, 1]} d={1.4} />
          </Box>
        </At>
        <At x={half - 6} y={-0.4}>
          <Turning v={[0, 360]} d={6}>
            <Dot r={3} stroke={HUD} sw={0.7} strokeDasharray="2.2 1.6" />
          </Turning>
          <Dot r={0.8} fill="#f0abfc">
            <Fade v={[1, 0.2, 1]} d={1} />
          </Dot>
        </At>
      </Clip>
      <Box {...bar} stroke={FRAME} sw={2.2} />
      <Box {...bar} stroke={NEON} sw={0.9}>
        <AnimAttr a="stroke" v={NEON_CYCLE} d={5} />
      </Box>
      <Line d={path`M${6 - half} -5.4H${half - 6}`} stroke="#fff" sw={0.7} o={0.55} />
      <TwinkleSparkle x={half - 3} y={-7.7} r={3.2} fill="#cffafe" dur={2.8} begin={1} />
    </At>
  )
}
