import { memo, useId } from 'react'
import { AnimTransform, Box, Dot, each, Fade, Line, Oval, path, Shape, times, url } from '#art/kit/index.ts'
import {
  Birds2D,
  blobPath,
  Cloud2D,
  MapDrawing,
  openCurvePath,
  type Painted,
  parkMiller,
  Pine2D,
  ridgeFillPath,
  ridgePoints,
  Sparkle2D,
} from '../scenery/index.ts'
import { CAMPO_SUN, CampoDefs } from './defs.tsx'

const FIELD_COLORS = ['#d2c46a', '#a6c35e', '#e0bd62', '#8fb45a']
const MILL = { x: 206, y: 97, hub: 82 }

/** All scatter of the distance comes from one generator: the order of these lists is the order of its draws. */
function scatterDistance() {
  const next = parkMiller(12)
  const list = <Thing,>(count: number, make: (k: number) => Thing) =>
    Array.from({ length: count }, (_, k) => make(k))
  return {
    fields: list(9, (k) => ({ x: 150 + 32 * k + 6 * next(), w: 26 + 8 * next(), y: 103 + 5 * next() })),
    bushes: list(14, (k) => ({
      x: 186 + 22 * k + 8 * next(),
      y: 116 + 4 * next(),
      rx: 5 + 3 * next(),
      ry: 4 + 2 * next(),
    })),
    glints: list(16, () => ({ x: 316 + 160 * next(), y: 134 + 18 * next(), rx: 4 + 10 * next() })),
    pines: list(12, (k) => ({ x: 300 + 16 * k + 6 * next(), y: 128 + 2 * next(), h: 14 + 8 * next() })),
  }
}
const DISTANCE = scatterDistance()

const ridge = (...[y, amplitude, step, seed, bottom]: number[]) =>
  ridgeFillPath(ridgePoints(-10, 490, y, amplitude, step, seed), bottom)
const LAKE = `${openCurvePath([[296, 132], ...ridgePoints(300, 486, 126, 2, 30, 7)])}L486 156Q400 160 330 154Q296 148 296 132Z`

/** Sky, hills and lake. */
export const CampoBackdrop = memo(function CampoBackdrop() {
  const p = `fd${useId()}`
  return (
    <>
      {/* The sun fades at dusk; apart from the rest, it alone is painted again. */}
      <MapDrawing box={[0, 0, 480, 160]}>
        <CampoDefs p={p} />
        <Box w={480} h={160} fill={url(`${p}sky`)} />
        <g className="wld-day">
          <Dot {...CAMPO_SUN} r={64} fill={url(`${p}sun`)} />
          <Dot {...CAMPO_SUN} r={10} fill="#fffdf2" />
        </g>
      </MapDrawing>
      <MapDrawing box={[0, 0, 480, 170]}>
        <CampoSky p={p} />
      </MapDrawing>
      <MapDrawing box={[205, 34, 70, 24]} moves>
        <Birds2D x={214} y={48} />
      </MapDrawing>
      <MapDrawing box={[MILL.x - 11, MILL.hub - 11, 22, 22]} moves>
        <g transform={`translate(${MILL.x} ${MILL.hub})`}>
          <g>
            <AnimTransform type="rotate" v={[0, 360]} d={14} />
            {times(4, (sail) => (
              <Shape d="M0 0L10-1V1Z" turn={90 * sail} fill="#f1ece2" />
            ))}
          </g>
        </g>
      </MapDrawing>
      <MapDrawing box={[296, 130, 190, 30]} moves>
        <LakeSurface />
      </MapDrawing>
    </>
  )
})

/** From the clouds down to the lake, but for what moves. */
export function CampoSky({ p }: Painted) {
  return (
    <>
      <Cloud2D p={p} x={176} y={26} w={74} seed={21} />
      <Cloud2D p={p} x={300} y={16} w={50} seed={22} opacity={0.8} />
      <Cloud2D p={p} x={420} y={40} w={66} seed={23} opacity={0.88} />
      <Shape d={ridge(86, 7, 40, 2, 160)} fill={url(`${p}hill1`)} />
      <Shape d={ridge(100, 6, 34, 4, 160)} fill={url(`${p}hill2`)} />
      <g opacity={0.55}>{each(DISTANCE.fields, DistantField)}</g>
      <Windmill />
      <Shape d={ridge(118, 5, 30, 6, 170)} fill={url(`${p}hill3`)} />
      {each(DISTANCE.bushes, ({ x, y, rx, ry }, k) => (
        <Shape d={blobPath(x, y - 4, rx, ry, 40 + k, 0.25, 7)} fill={k % 2 ? '#4f7f38' : '#5e8f40'} />
      ))}
      <Shape d={LAKE} fill={url(`${p}lake`)} />
      {each(DISTANCE.pines, (pine, k) => (
        <Pine2D {...pine} color={k % 2 ? '#3f6b47' : '#477852'} light="#78a07a" />
      ))}
    </>
  )
}

function DistantField({ x, y, w }: { x: number; y: number; w: number }, k: number) {
  return (
    <>
      <Shape
        d={path`M${x} ${y + 1}Q${x + w / 2} ${y - 0.8} ${x + w} ${y}Q${x + w + 0.8} ${y + 4} ${x + w} ${y + 8}Q${x + w / 2} ${y + 9.6} ${x - 1} ${y + 9}Q${x - 1.2} ${y + 5} ${x} ${y + 1}Z`}
        fill={FIELD_COLORS[k % 4]}
      />
      {k % 2 === 0 &&
        each([2, 4.6, 7], (down) => (
          <Line d={path`M${x} ${y + down + 0.6}L${x + w} ${y + down}`} stroke="#000" sw={0.4} o={0.12} />
        ))}
      {times(5, (j) => (
        <Dot x={x + w + 1} y={y + 2 * j} r={1.6} fill="#4e7a36" />
      ))}
    </>
  )
}

const Windmill = () => (
  <g transform={`translate(${MILL.x} ${MILL.y})`}>
    <Shape d="M-3 0L-1.6-14H1.6L3 0Z" fill="#d8d2c4" />
    <Shape d="M-2.2-13.8Q-1.8-17 0-17Q1.8-17 2.2-13.8Z" fill="#8a6a55" />
  </g>
)

const LakeSurface = () => (
  <>
    <g fill="#e6f5f8">
      <AnimTransform type="translate" v="-3 0;3 0;-3 0" d={10} ease />
      <Fade v={[0.5, 1, 0.5]} d={7} ease />
      {each(DISTANCE.glints, (glint) => (
        <Oval {...glint} ry={0.5} o={0.6} />
      ))}
    </g>
    <Sparkle2D x={360} y={140} r={2.4} dur={2.4} />
    <Sparkle2D x={420} y={146} r={2} delay={1} dur={2.8} />
    <Shape d="M418 154L422 134H426L428 154Z" fill="#a77b48" />
    <Line d="M419.4 148H427.2M420.6 142H426.6" stroke="#6b4a2a" sw={0.5} />
  </>
)
