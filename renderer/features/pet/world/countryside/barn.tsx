import {
  Box,
  Dot,
  each,
  Line,
  Linear,
  path,
  type Point,
  polylinePath,
  seriesPath,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { clamp, lerp } from '#shared/numbers.ts'
import { type Painted, SoftShadow } from '../scenery/index.ts'

/** The point at the fraction `f` of a line's whole length. */
export function pointAlongPolyline(points: readonly Point[], f: number): Point {
  const lengths = points.slice(1).map(([x, y], i) => Math.hypot(x - points[i][0], y - points[i][1]))
  let rest = f * lengths.reduce((sum, length) => sum + length, 0)
  for (const [i, length] of lengths.entries()) {
    if (rest < length) {
      const [[x0, y0], [x1, y1]] = [points[i], points[i + 1]]
      return [lerp(x0, x1, rest / length), lerp(y0, y1, rest / length)]
    }
    rest -= length
  }
  return points[points.length - 1]
}

/** How high a line that runs from left to right is at `x`. */
function heightAt(points: readonly Point[], x: number): number {
  const i = clamp(points.findIndex((point) => point[0] >= x) - 1, 0, points.length - 2)
  const [[x0, y0], [x1, y1]] = [points[i], points[i + 1]]
  return lerp(y0, y1, (x - x0) / (x1 - x0))
}

const GABLE: Point[] = [
  [46, 108],
  [54, 82],
  [81, 66],
  [108, 82],
  [116, 108],
]
const FRONT: Point[] = [...GABLE, [116, 152], [46, 152]]
const EAVES: Point[] = [
  [81, 64],
  [108, 78],
  [122, 108],
]
const FAR_EAVES: Point[] = [
  [116, 67],
  [146, 82],
  [160, 112],
]

export function CampoBarn({ p }: Painted) {
  const hay = url(`${p}hay`)
  return (
    <>
      <SoftShadow p={p} x={104} y={151} w={92} h={7} skew={0.35} />
      <BarnSide p={p} />
      <Shape d={FRONT} fill={url(`${p}barnF`)} />
      <Shape
        d={seriesPath(14, (k) => path`M${48 + 5 * k} ${heightAt(GABLE, 48 + 5 * k)}V152`)}
        stroke="#7a1f14"
        sw={0.6}
        o={0.55}
      />
      <Line d="M48 104V151" stroke="#f3a08e" sw={1.2} o={0.4} />
      <Box x={46} y={108} w={70} h={44} stroke="#ece5d8" sw={1.6} />
      <Line d="M44 108L53 81L81 64L109 81L118 108" stroke="#f4efe6" sw={2.2} />

      <Box x={62} y={118} w={38} h={34} fill="#8e2618" stroke="#f1ebe0" sw={1.8} />
      <Line d="M81 118V152M63 119L80 151M80 119L63 151M82 119L99 151M99 119L82 151" stroke="#fff" sw={1.2} />

      <Box x={72} y={88} w={18} h={16} fill="#3a1c10" />
      <Shape d="M72.6 104Q74 98 78 98.6Q81 95.6 84.4 98.4Q88.4 98.6 89.4 104Z" fill={hay} />
      <Line d="M75 101l-1.6-3M79 99l0.8-3.4M83.6 99.6l2-2.6M87 102l2-1.4" stroke="#e8c45a" sw={0.5} />
      <Box x={72} y={88} w={18} h={16} stroke="#f1ebe0" sw={1.4} />

      <Line d="M81 111.6V114.4" stroke="#3b2a1a" sw={1} />
      <Shape d="M79 115H83L83.6 119H78.4Z" fill="#ffe7a3" stroke="#3b2a1a" sw={0.6} />

      <WeatherVane />
      <Linear
        id={`${p}warm`}
        dir="right"
        stops={[
          [0.6, '#fff1c7', 0.1],
          [1, '#fff1c7', 0],
        ]}
      />
      <Shape d="M46 108L54 82L81 66V152H46Z" fill={url(`${p}warm`)} />
    </>
  )
}

/** The wall and the roof that run into the picture. */
function BarnSide({ p }: Painted) {
  return (
    <>
      <Shape d="M116 108L158 112V146L116 152Z" fill={url(`${p}barnS`)} />
      <Shape
        d={seriesPath(8, (k) => {
          const x = 118 + 5 * k
          const along = (x - 116) / 42
          return path`M${x} ${lerp(108, 112, along)}V${lerp(152, 146, along)}`
        })}
        stroke="#3f0f09"
        sw={0.6}
        o={0.6}
      />
      <Box x={124} y={122} w={12} h={11} fill="#ffe2a0" stroke="#e8e0d0" sw={1.4} />
      <Line d="M130 122V133M124 127.5H136" stroke="#e8e0d0" sw={0.8} />
      {/* Under the roof's edge, or the sky would show between it and the gable. */}
      <Shape d={[...EAVES, ...GABLE.slice(2).toReversed()]} fill="#463834" />
      <Shape d={[...EAVES, ...FAR_EAVES.toReversed()]} fill={url(`${p}roofS`)} />
      <g stroke="#2e2422" strokeWidth={0.6} opacity={0.55}>
        {times(9, (k) => (
          <Line d={polylinePath([EAVES, FAR_EAVES].map((line) => pointAlongPolyline(line, (k + 1) / 10)))} />
        ))}
      </g>
      <Line d="M108 78L146 82" stroke="#2e2422" sw={1} o={0.6} />
      <Line d="M81 64L116 67" stroke="#8a7670" sw={1} o={0.7} />
    </>
  )
}

const WeatherVane = () => (
  <g stroke="#3b3b3b">
    <Line d="M81 64V52M77 55H85" sw={0.8} />
    <Shape
      d="M77 50.6Q75.6 47 78 46.8Q78.6 49 80.6 49.2Q82.4 49.2 82.8 47.2Q83.6 46.2 84.6 47.2L85.8 47.8L84.6 48.4Q84.4 51.6 81 51.8Q78.2 51.8 77 50.6Z"
      fill="#3b3b3b"
      stroke="none"
    />
  </g>
)

const HOOPS = [84, 98, 112, 126, 140]

export function CampoSilo({ p }: Painted) {
  return (
    <>
      <SoftShadow p={p} x={26} y={150} w={30} h={4} />
      <Shape d="M12 70H40V149Q26 153 12 149Z" fill={url(`${p}silo`)} />
      {each(HOOPS, (y) => (
        <>
          <Line d={`M12 ${y}H40`} stroke="#6b7680" sw={0.8} strokeLinecap="butt" />
          <Line d={`M12 ${y + 1}H40`} stroke="#fff" sw={0.4} strokeOpacity={0.6} strokeLinecap="butt" />
        </>
      ))}
      <Box x={25} y={52} w={2} h={10} fill="#8b959d" />
      <Shape d="M10 71Q26 50 42 71Z" fill="#a9b3bb" />
      <Line d="M15 68Q20 62.6 26 62.2" stroke="#fff" sw={1.6} o={0.7} />
      <Dot x={26} y={52.4} r={1.6} fill="#8b959d" />
      <g stroke="#56606a" strokeWidth={0.6}>
        <Line d="M36 74V148M40 74V148" />
        <Line d={seriesPath(12, (k) => `M36 ${78 + 6 * k}H40`)} />
      </g>
    </>
  )
}
