import { memo, useId } from 'react'
import { At, Box, each, Line, Oval, polygonPath, Shape, times, url } from '#art/kit/index.ts'
import {
  blobPath,
  Bush2D,
  FlowerField,
  GrainVignette,
  GrassField,
  GrassTuft,
  MapDrawing,
  type Painted,
  parkMiller,
  ridgeFillPath,
  ridgePoints,
  Rock2D,
  Tree2D,
} from '../scenery/index.ts'
import { CampoBarn, CampoSilo } from './barn.tsx'
import { CAMPO_SUN, CampoDefs } from './defs.tsx'
import { CampoFence, CampoField, CampoYardProps } from './yard.tsx'

const onSouthRoad = (x: number, y: number) => y > 222 && x > 200 && x < 290

/** The farmyard and the crossroads, on which the pets walk. */
export const CampoScenery = memo(function CampoScenery() {
  const p = `fs${useId()}`
  return (
    <>
      <MapDrawing>
        <CampoDefs p={p} />
        <CampoMeadow p={p} />
        <Tree2D p={p} x={262} y={192} s={0.95} seed={33} kind="round" />
        <Tree2D p={p} x={292} y={186} s={0.75} seed={34} />
        <CampoSilo p={p} />
        <CampoBarn p={p} />
        <CampoYardProps p={p} />
        <CampoField p={p} />
        <CampoFence p={p} />
        <Bush2D p={p} x={238} y={196} w={22} seed={41} flowers="#fde68a" />
        <Bush2D p={p} x={330} y={198} w={26} seed={42} flowers="#f9a8d4" />
        <Bush2D p={p} x={420} y={198} w={22} seed={43} />
        <Tree2D p={p} x={470} y={196} s={1.15} seed={35} />
        <Rock2D p={p} x={360} y={200} w={14} seed={8} />
        <CampoRoads p={p} />
        <GrassField
          {...{ x0: 0, x1: 480, y0: 204, y1: 300, n: 150, seed: 51 }}
          color="#4c7f2a"
          tip="#a3c95e"
          avoid={(x, y) => onSouthRoad(x, y) || (y > 214 && y < 250 && x > 250)}
        />
        <FlowerField
          {...{ x0: 0, x1: 480, y0: 210, y1: 298, n: 46, seed: 52 }}
          avoid={(x, y) => onSouthRoad(x, y) || (y > 216 && y < 254 && x > 250)}
        />
        <Signpost
          x={432}
          y={210}
          height={24}
          word="Lago"
          wordAt={[-1, -17.6]}
          board="M-14-24H10L15-19.6L10-15H-14Z"
        />
        <Signpost
          x={286}
          y={290}
          height={22}
          word="Feira"
          wordAt={[0, -15.6]}
          board="M12-22H-12L-17-17.5L-12-13H12Z"
        />
      </MapDrawing>
      <SunRays p={p} />
      <MapDrawing>
        <GrainVignette p={p} />
      </MapDrawing>
    </>
  )
})

export function CampoMeadow({ p }: Painted) {
  const next = parkMiller(31)
  return (
    <>
      <Shape d={ridgeFillPath(ridgePoints(-10, 490, 150, 4, 30, 9), 300)} fill={url(`${p}meadow`)} />
      {times(16, (k) => {
        const [x, y, a] = [480 * next(), 196 + 100 * next(), 20 + 40 * next()]
        return (
          <Shape
            d={blobPath(x, y, a, 0.22 * a, 60 + k, 0.25, 9)}
            fill={k % 2 ? '#9cc65a' : '#4f8a2c'}
            fillOpacity={0.32}
          />
        )
      })}
    </>
  )
}

/** All run clockwise: where two overlap, opposite ways would leave a hole. */
const ROADS = [
  'M212 304C224 276 232 254 234 232Q236 224 243 224Q250 224 252 232C254 254 262 276 272 304Z',
  'M236 230Q360 230 490 212V240Q360 252 246 240Z',
  'M240 238Q180 218 138 214Q130 208 138 202Q176 206 246 226Z',
  // The corner between the first two.
  'M245 224Q254 229 272 229.8L245 236Z',
].join('')
const RUTS =
  'M232 300Q243 264 244 236M252 300Q252 262 250 236M266 240Q376 242 486 222M262 234Q376 236 486 218'
const ROADSIDE = [
  [214, 290],
  [270, 292],
  [226, 256],
  [262, 258],
  [300, 236],
  [350, 252],
  [404, 236],
  [452, 244],
  [190, 210],
  [210, 232],
]

/** One path for all three: by themselves, each would begin anew with the dirt's light. */
export function CampoRoads({ p }: Painted) {
  return (
    <>
      <Shape d={ROADS} transform="translate(0 1.6)" fill="#8c6a42" o={0.7} />
      <Shape d={ROADS} fill={url(`${p}dirt`)} />
      <Line d={RUTS} stroke="#9c774a" sw={1} o={0.55} />
      {times(40, (k) => {
        const next = parkMiller(500 + k)
        const x = k < 16 ? 222 + 42 * next() : 262 + 210 * next()
        const y = k < 16 ? 244 + 56 * next() : 230 + 16 * next() - ((x - 262) / 210) * 14
        return (
          <Oval x={x} y={y} rx={0.8 + next()} ry={0.5 + 0.5 * next()} fill={k % 3 ? '#a68457' : '#ead6b0'} />
        )
      })}
      {each(ROADSIDE, ([x, y], at) => (
        <GrassTuft x={x} y={y} h={6 + (y - 200) * 0.05} color="#4f7f2c" tip="#9cc25a" seed={70 + at} />
      ))}
    </>
  )
}

interface SignpostProps {
  x: number
  y: number
  height: number
  board: string
  word: string
  wordAt: readonly [x: number, y: number]
}

const Signpost = ({ x, y, height, board, word, wordAt }: SignpostProps) => (
  <At x={x} y={y}>
    <Oval x={2} rx={5} ry={1.4} fill="#000" o={0.2} />
    <Box x={-1.3} y={-height} w={2.6} h={height} fill="#6b4a2a" />
    <Shape d={board} fill="#ead6ad" stroke="#6b4a2a" sw={0.8} />
    <text
      x={wordAt[0]}
      y={wordAt[1]}
      textAnchor="middle"
      fontFamily="system-ui, sans-serif"
      fontSize={5.8}
      fontWeight={800}
      fill="#6b4a2a"
    >
      {word}
    </text>
  </At>
)

const RAYS = [
  [230, 200, 270, 190],
  [360, 150, 380, 136],
  [150, 260, 186, 262],
]

function SunRays({ p }: Painted) {
  const { x, y } = CAMPO_SUN
  return (
    <MapDrawing className="wld-day">
      <g filter={url(`${p}blur4`)} opacity={0.5}>
        {each(RAYS, ([x1, y1, x2, y2]) => (
          <Shape
            d={polygonPath([
              [x, y],
              [x1, y1],
              [x2, y2],
            ])}
            fill={url(`${p}ray`)}
          />
        ))}
      </g>
    </MapDrawing>
  )
}
