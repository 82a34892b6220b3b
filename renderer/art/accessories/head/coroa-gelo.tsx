import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  AnimTransform,
  At,
  Dot,
  each,
  Fade,
  Glow,
  glowStops,
  Line,
  Linear,
  path,
  Radial,
  Shape,
  SIDES,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

const SPIKES = [
  { x: -22, h: 9 },
  { x: -15, h: 14 },
  { x: -8, h: 19 },
  { x: 0, h: 24 },
  { x: 8, h: 19 },
  { x: 15, h: 14 },
  { x: 22, h: 9 },
]
const SNOWFLAKES = [
  { x: -27, y: -30, drift: -3, d: 3.6, begin: 0 },
  { x: 27, y: -26, drift: 3, d: 4.2, begin: 1.2 },
  { x: -6, y: -48, drift: -3, d: 3, begin: 2.1 },
]

function IceSpike({ x, h, light, dark }: { x: number; h: number; light: string; dark: string }) {
  const along = (x + 25) / 50
  const fan = round1((0.85 * Math.asin(x / 28) * 180) / Math.PI)
  const half = 3.6 + 0.11 * h
  return (
    <At x={x} y={-14.5 - 36 * along * (1 - along)} turn={fan}>
      {each(SIDES, (side) => (
        <Shape
          d={path`M0 0H${side * half}L${side * 0.55 * half} ${-0.58 * h}L0 ${-h}Z`}
          fill={url(side < 0 ? light : dark)}
          stroke="#38bdf8"
          sw={0.7}
        />
      ))}
      <Line
        d={path`M${-0.45 * half} ${-0.18 * h}L${-0.2 * half} ${-0.62 * h}`}
        stroke="#fff"
        sw={1}
        o={0.85}
      />
    </At>
  )
}

export function IceCrown(geo: AccessoryGeometry) {
  const [light, dark, glow] = [`${geo.uid}-ic-l`, `${geo.uid}-ic-d`, `${geo.uid}-ic-glow`]
  return (
    <HeadScale {...geo}>
      <Linear id={light} dir="up" stops={['#7dd3fc', '#f0f9ff']} />
      <Linear id={dark} dir="up" stops={['#0ea5e9', '#bae6fd']} />
      <Radial id={glow} stops={glowStops('#e0f2fe', 0.7, '#7dd3fc')} />
      <Glow>
        <Dot y={-32} r={30} fill={url(glow)} />
      </Glow>
      <Dot y={-36} r={14} fill={url(glow)}>
        <AnimAttr a="r" v={[12, 19, 12]} d={3.4} />
      </Dot>
      {each(SPIKES, (spike) => (
        <IceSpike {...spike} light={light} dark={dark} />
      ))}
      <Shape d={bandPath([25, -16, -25], [24, -7.5, -16.5])} fill="#7dd3fc" stroke="#0284c7" sw={1.1} />
      <Line d={edgePath([23, -15, -22.75])} stroke="#f0f9ff" sw={1.2} />
      <Line d={edgePath([23, -9.8, -18])} stroke="#0369a1" sw={0.7} o={0.5} />
      <Shape d="M-4 -23.4L0 -26.4L4 -23.4L0 -19.6Z" fill="#fff" stroke="#38bdf8" sw={0.7}>
        <AnimAttr a="fill" v="#fff;#bae6fd;#fff" d={2.4} />
      </Shape>
      <Line d={edgePath([24, -13.5, -22])} stroke="#fff" sw={2.4} strokeDasharray="6 120" o={0}>
        <Fade v={[0, 0.9, 0]} d={2.6} />
        <AnimAttr a="stroke-dashoffset" v={[0, -126]} d={2.6} />
      </Line>
      <TwinkleSparkle x={0} y={-45} r={3.6} dur={2.2} />
      <TwinkleSparkle x={-14} y={-38} r={3} fill="#e0f2fe" dur={2.4} begin={0.7} />
      <TwinkleSparkle x={16} y={-36} r={3.2} dur={2.3} begin={1.4} />
      {each(SNOWFLAKES, ({ x, y, drift, ...timing }) => (
        <At x={x} y={y}>
          <Line d="M0 -3V3M-2.6 -1.5L2.6 1.5M-2.6 1.5L2.6 -1.5" stroke="#fff" sw={0.9} o={0}>
            <Fade v={[0, 0.95, 0.95, 0]} k={[0, 0.2, 0.7, 1]} {...timing} />
            <AnimTransform type="translate" v={`0 0;${drift} 12`} {...timing} />
            <AnimTransform type="rotate" v={[0, 120]} sum {...timing} />
          </Line>
        </At>
      ))}
    </HeadScale>
  )
}
