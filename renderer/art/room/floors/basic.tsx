import { round2 } from '#shared/numbers.ts'
import { Dot, each, Oval, seriesPath, Shape, times } from '../../kit/index.ts'
import { FloorBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'
import { floorJointPath, floorPerspectiveX, perspectivePolygonPath } from './geometry.ts'

const ROW_EDGES = [104, 113, 124, 137, 150]
const JOINTS = seriesPath(19, (joint) => floorJointPath(20 * joint - 60))
const GRID = `M0 113H240M0 124H240M0 137H240${JOINTS}`

export function PisoMadeiraArt({ c: [wood, boardEnd, joint] }: RoomArtProps) {
  const boardEnds = seriesPath(12, (board) => {
    const y = 118 + 9 * (board % 3)
    return `M${round2(floorPerspectiveX(20 * board + 4, y))} ${y}h12`
  })
  return (
    <g>
      <FloorBand fill={wood} />
      <Shape d={JOINTS} stroke={joint} />
      <Shape d={boardEnds} stroke={boardEnd} sw={1.2} />
    </g>
  )
}

export function PisoXadrezArt({ c: [light, dark] }: RoomArtProps) {
  const tiles = times(4, (row) =>
    times(18, (column) => {
      const [back, front] = ROW_EDGES.slice(row)
      const left = 20 * column - 60
      const outline = perspectivePolygonPath([
        [left, back],
        [left + 20, back],
        [left + 20, front],
        [left, front],
      ])
      return <Shape d={outline} fill={(row + column) % 2 ? dark : light} />
    }),
  )
  return <g>{tiles}</g>
}

export function CarpeteArt({ c: [pile, fleck, darkFleck] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={pile} />
      {times(60, (n) => (
        <Dot x={(37 * n) % 240} y={107 + ((17 * n) % 42)} r={0.9} fill={n % 2 ? fleck : darkFleck} />
      ))}
    </g>
  )
}

export function PisoGramaArt({ c: [blade, lawn, darkBlade] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={lawn} />
      {times(70, (n) => {
        const [x, y] = [(29 * n) % 240, 109 + ((13 * n) % 40)]
        return <Shape d={`M${x} ${y}l1.5-4M${x + 2} ${y}l-1-3.5`} stroke={n % 3 ? blade : darkBlade} />
      })}
    </g>
  )
}

export function PisoMarmoreArt({ c: [marble, vein, joint] }: RoomArtProps) {
  return (
    <g fill="none">
      <FloorBand fill={marble} />
      {each([20, 90, 170], (x, index) => (
        <Shape
          d={`M${x} 108Q${x + 12} ${116 + 3 * index} ${x + 4} 126T${x + 22} 142`}
          stroke={vein}
          sw={1.4}
          o={0.8}
        />
      ))}
      <Shape d={GRID} stroke={joint} sw={0.6} />
    </g>
  )
}

const CLOUDS = [
  [30, 120, 22],
  [100, 136, 30],
  [190, 118, 24],
  [160, 144, 20],
  [60, 146, 18],
]

export function PisoNuvemArt({ c: [sky, cloud, horizon] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={sky} />
      {each(CLOUDS, ([x, y, radius]) => (
        <Oval x={x} y={y} rx={radius} ry={radius / 3} fill={cloud} o={0.95} />
      ))}
      <Shape d="M0 110H240" stroke={horizon} sw={0.6} o={0.5} />
    </g>
  )
}

export function PisoQuebradoArt({ c: [cement, joint, crack] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={cement} />
      <Shape d={GRID} stroke={joint} sw={0.8} />
      <Shape
        d="M40 116L48 122L45 129L54 134M150 128L156 124L161 130L168 128M200 112L195 121L201 125"
        stroke={crack}
      />
      <Shape d="M96 138L106 135L110 141L101 144Z" fill={crack} o={0.6} />
    </g>
  )
}
