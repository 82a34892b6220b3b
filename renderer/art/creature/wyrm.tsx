import { BothSides, cubicPoint, Dot, Line, path, Shape, times, type Point } from '../kit/index.ts'
import type { PlanProps } from './creature-art.tsx'
import { IVORY } from './pieces.tsx'

const LAST = 26
const spine = (t: number) => cubicPoint([92, 352], [20, 250], [360, 300], [214, 128], t)
const radiusAt = (t: number) => 6 + 36 * Math.sin(Math.min(1, 1.15 * t) * 0.8 * Math.PI)

/** Points around the disc at `t`, by their angle from the back's direction and their distance. */
function around(t: number, ...places: Point[]): Point[] {
  const [x, y] = spine(t)
  const [nextX, nextY] = spine(t + 0.02)
  const back = Math.atan2(nextY - y, nextX - x) - Math.PI / 2
  return places.map(([angle, reach]) => [
    x + reach * Math.cos(back + angle),
    y + reach * Math.sin(back + angle),
  ])
}

const dorsalSpike = (t: number) => around(t, [-0.5, radiusAt(t)], [0, radiusAt(t) + 22], [0.5, radiusAt(t)])

function bellyScale(t: number): string {
  const r = radiusAt(t)
  const [[x1, y1], [x2, y2], [x3, y3]] = around(
    t,
    [Math.PI - 0.7, 0.8 * r],
    [Math.PI, 0.4 * r],
    [Math.PI + 0.7, 0.8 * r],
  )
  return path`M${x1} ${y1}Q${x2} ${y2} ${x3} ${y3}`
}

/** A winged serpent that rears up. */
export function Wyrm({ colors, armour }: PlanProps) {
  const { dark, glow, paint } = colors
  return (
    <>
      <BothSides x={214}>
        <Shape
          d="M226 206C250 138 306 76 386 56C374 96 384 128 396 172C368 158 350 170 344 200C322 186 304 196 294 224C274 210 250 214 226 236Z"
          fill={paint('wing')}
          stroke={dark}
          sw={4}
        />
        <Line
          d="M226 212C256 144 310 84 386 56M262 150Q330 132 396 172M250 172Q306 160 344 200M242 192Q272 190 294 224"
          stroke={dark}
          sw={4}
          o={0.75}
        />
        <Shape d="M376 60L388 36L394 62Z" fill={IVORY} stroke={dark} sw={2} />
      </BothSides>
      {times(LAST + 1, (at) => {
        const t = at / LAST
        const [x, y] = spine(t)
        const r = radiusAt(t)
        return (
          <>
            {at % 3 === 1 && at < 25 && (
              <Shape d={dorsalSpike(t)} fill={armour ? glow : dark} stroke={dark} sw={2} />
            )}
            <Dot x={x} y={y} r={r + 2.5} fill={dark} />
            <Dot x={x} y={y} r={r} fill={paint('body')} />
          </>
        )
      })}
      {/* On each disc, the next one would cover its scale. */}
      <Line
        d={Array.from({ length: LAST + 1 }, (_, at) =>
          at >= 4 && at % 2 === 0 ? bellyScale(at / LAST) : '',
        ).join('')}
        stroke={glow}
        sw={3}
        o={0.45}
      />
      <Shape d="M184 132Q214 122 244 132L238 166Q214 184 190 166Z" fill={dark} stroke={dark} sw={3} />
      <Shape d="M200 158Q214 146 228 158Q222 170 214 170T200 158Z" fill="#e11d48" o={0.8} />
      <Shape
        d="M214 60C246 60 262 80 264 102C266 122 250 134 240 140Q228 132 214 136Q200 132 188 140C178 134 162 122 164 102C166 80 182 60 214 60Z"
        fill={paint('body')}
        stroke={dark}
        sw={4}
      />
      <BothSides x={214}>
        <Shape d="M254 84L286 74L266 104Z" fill={paint('wing')} stroke={dark} sw={3} />
        <Shape d="M226 134L231 156L238 138Z" fill="#fff" stroke={dark} sw={1.5} />
        <Dot x={221} y={127} r={2.2} fill={dark} />
      </BothSides>
      <Shape d="M204 68Q214 64 224 68L218 92Q214 96 210 92Z" fill={glow} o={0.35} />
    </>
  )
}
