import {
  AnimAttr,
  At,
  cyclePick,
  Dot,
  each,
  Line,
  Linear,
  Oval,
  path,
  polar,
  RisingMote,
  Shape,
  sinHash,
  times,
  url,
} from '../../kit/index.ts'
import { WheatEar } from '../../kit/wheat-ear.tsx'
import { FloorBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'
import { floorDepthY, floorPoint, floorQuadPath } from './geometry.ts'
import { FloorGridLines, FloorPlanks } from './painters.tsx'
import { nearness, scatterOnFloor } from './scatter.ts'

const PAW_PRINTS = [floorPoint(60, 0.5), floorPoint(68, 0.62), floorPoint(160, 0.3), floorPoint(168, 0.42)]
const TOES = [
  [-1.8, -1.5],
  [0, -2],
  [1.8, -1.5],
] as const

export function PisoTerraBatidaArt({ c: [earth, damp, dark] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={earth} />
      <Shape d={floorQuadPath(-80, 320, 0, 0.3)} fill={damp} o={0.5} />
      {each([0.2, 0.42, 0.66, 0.9], (depth) => (
        <Shape
          d={path`M0 ${floorDepthY(depth)}q60 ${2 * depth} 120 0t120 0`}
          stroke={dark}
          sw={0.5 + 0.5 * depth}
          o={0.35}
        />
      ))}
      {times(80, (pebble) => {
        const [x, y] = scatterOnFloor(pebble, pebble + 40, 380)
        const size = (0.5 + 1.1 * sinHash(3 * pebble)) * (0.5 + nearness(y))
        return (
          <Oval
            x={x}
            y={y}
            rx={1.4 * size}
            ry={0.7 * size}
            fill={cyclePick(['#c8a071', dark, damp, damp], pebble)}
            o={0.75}
          />
        )
      })}
      {each(PAW_PRINTS, ([x, y]) => (
        <At x={x} y={y} fill={dark} o={0.55}>
          <Oval y={0.3} rx={1.6} ry={0.85} />
          {each(TOES, ([toeX, toeY]) => (
            <Dot x={toeX} y={toeY} r={0.4} />
          ))}
        </At>
      ))}
    </g>
  )
}

const PALE_STRAW = '#f7dc85'
const STRAW_HEAPS = [floorPoint(20, 0.72), floorPoint(205, 0.8), floorPoint(120, 0.28)]

export function PisoFenoArt({ c: [wood, straw, seam] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={wood} />
      <FloorPlanks c={[wood, '#7d5730', seam]} rows={6} len={70} />
      {times(110, (stalk) => {
        const [x, y] = scatterOnFloor(2 * stalk, stalk + 11, 380)
        const [across, along] = polar(
          (2.5 + 5 * sinHash(stalk)) * (0.55 + nearness(y)),
          180 * sinHash(5 * stalk),
        )
        return (
          <Line
            d={path`M${x} ${y}l${across} ${0.4 * along}`}
            stroke={stalk % 3 ? straw : PALE_STRAW}
            sw={0.6}
          />
        )
      })}
      {each(STRAW_HEAPS, ([x, y], heap) => (
        <At x={x} y={y}>
          <Shape d="M-14 2Q-12-3.4-7.6-3.2Q-5-7.4-.6-5.4Q3.6-6.2 5-2.6Q8-2 9 2Z" fill={straw} />
          {times(26, (stalk) => {
            const across = (26 * stalk) / 25 - 13
            const foot = 2 - 5 * sinHash(stalk + heap) * (1 - Math.abs(across) / 14)
            return (
              <Line
                d={path`M${across} ${foot}l${5 * sinHash(2 * stalk + heap) - 2.5} ${-1.5 - 2 * sinHash(stalk)}`}
                stroke={stalk % 3 ? PALE_STRAW : seam}
                sw={0.5}
              />
            )
          })}
        </At>
      ))}
    </g>
  )
}

const STRAWBERRY = (
  <>
    <Shape d="M-5 0Q-5.4-3.8-2.4-4Q0-7 2.4-4Q5.4-3.8 5 0Z" fill="#16a34a" />
    <Dot x={-2} y={-2.2} r={1.5} fill="#dc2626" />
    <Dot x={2.2} y={-1.4} r={1.5} fill="#ef4444" />
  </>
)

const LETTUCE = (
  <>
    <Shape
      d="M0 .5Q-4.6.6-4.4-2Q-6.2-4.4-3.8-5.6Q-3.8-8.2-1.4-7.2Q0-8.8 1.4-7.2Q3.8-8.2 3.8-5.6Q6.2-4.4 4.4-2Q4.6.6 0 .5Z"
      fill="#4ade80"
      stroke="#15803d"
      sw={0.3}
    />
    <Oval y={-3.4} rx={3} ry={2} fill="#86efac" stroke="#16a34a" sw={0.25} />
    <Shape d="M0-5.2v3M-1.6-3.4q1.6 1 3.2 0" stroke="#16a34a" sw={0.25} />
  </>
)

const SPROUT_LEAVES = 'M0 0Q-4.6-2-4-7Q-.8-5 0 0ZM0 0Q4.6-2 4-7Q.8-5 0 0ZM0 0Q-2.2-4.6 0-8Q2.2-4.6 0 0Z'

export function PisoHortaArt({ c: [soil, leaf, gravel] }: RoomArtProps) {
  const beds = [
    { back: 0, front: 0.26, plant: <Shape d={SPROUT_LEAVES} fill={leaf} stroke="#3f6212" sw={0.2} /> },
    { back: 0.34, front: 0.62, plant: STRAWBERRY },
    { back: 0.71, front: 1, plant: LETTUCE },
  ]
  return (
    <g>
      <FloorBand fill={gravel} />
      {times(60, (pebble) => {
        const depth = (pebble % 2 ? 0.665 : 0.3) + 0.05 * (sinHash(pebble) - 0.5)
        const [x, y] = floorPoint(380 * sinHash(3 * pebble) - 70, depth)
        return (
          <Oval x={x} y={y} rx={1 + depth} ry={0.5 + 0.4 * depth} fill={pebble % 3 ? '#b39770' : '#e0c79e'} />
        )
      })}
      {each(beds, ({ back, front, plant }, bed) => {
        const depthAt = (share: number) => back + (front - back) * share
        return (
          <g>
            <Shape d={floorQuadPath(-80, 320, back, front)} fill={soil} stroke="#3f2a16" sw={0.5} />
            <Shape
              d={path`M0 ${floorDepthY(depthAt(0.33))}H240M0 ${floorDepthY(depthAt(0.66))}H240`}
              stroke="#3f2a16"
              sw={0.5}
              o={0.5}
            />
            {times(26, (place) => {
              const [x, y] = floorPoint(14 * place + 5 * bed - 64, depthAt(place % 2 ? 0.72 : 0.3))
              return (
                <At x={x} y={y} scale={0.6 + 0.55 * nearness(y)}>
                  {plant}
                </At>
              )
            })}
          </g>
        )
      })}
    </g>
  )
}

export function PisoOuroVivoArt({ c: [gold, sheen, wheat], uid }: RoomArtProps) {
  return (
    <g>
      <Linear id={`${uid}-go`} dir="right" stops={[gold, sheen, gold]}>
        <AnimAttr a="x1" v={[-1, 1]} d={6} />
        <AnimAttr a="x2" v={[0, 2]} d={6} />
      </Linear>
      <FloorBand fill={gold} />
      <FloorBand fill={url(`${uid}-go`)} opacity={0.65} />
      <FloorGridLines rows={5} cols={14} stroke="#8a6508" w={0.5} o={0.55} />
      {times(5, (row) =>
        times(12, (ear) => {
          const [x, y] = floorPoint(26 * ear + 13 * (row % 2) - 34, (row + 0.75) / 5)
          return (
            <At x={x} y={y} scale={0.5 + 0.7 * nearness(y)}>
              <WheatEar x={0} y={0} h={9} fill={wheat} dark="#8a6508" />
            </At>
          )
        }),
      )}
      {times(20, (spark) => {
        const [x, y] = scatterOnFloor(spark, spark + 30, 340)
        return (
          <RisingMote
            x={x}
            y={y}
            r={0.5 + 0.7 * sinHash(spark)}
            fill="#fff"
            rise={8}
            dur={2 + 3 * sinHash(3 * spark)}
            begin={-4 * sinHash(2 * spark)}
          />
        )
      })}
    </g>
  )
}
