import {
  AnimTransform,
  At,
  Box,
  cyclePick,
  each,
  Fade,
  Oval,
  path,
  polylinePath,
  seriesPath,
  Shape,
  sinHash,
  times,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { lensPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'
import { floorPoint, floorQuadPath } from '../geometry.ts'
import { FloorGridLines } from '../painters.tsx'
import { scatterOnFloor } from '../scatter.ts'

interface TilesProps {
  rows: number
  cols: number
  /** The left edge of the first tile. */
  from: number
  width: number
  fill: (row: number, col: number) => string
}

function Tiles({ rows, cols, from, width, fill }: TilesProps) {
  return times(rows, (row) =>
    times(cols, (col) => {
      const x = from + width * col
      return <Shape d={floorQuadPath(x, x + width, row / rows, (row + 1) / rows)} fill={fill(row, col)} />
    }),
  )
}

const CONFETTI = ['#f472b6', '#facc15', '#38bdf8', '#a3e635']
const STREAMERS = [
  [floorPoint(40, 0.55), '#f472b6'],
  [floorPoint(190, 0.75), '#38bdf8'],
] as const

export function PisoFestaArt({ c: [even, odd, rare] }: RoomArtProps) {
  const tileColor = (row: number, col: number) =>
    (row + col) % 2 ? odd : sinHash(18 * row + col) > 0.8 ? rare : even
  return (
    <g>
      {/* Without a ground, a dark page shows through the seams. */}
      <FloorBand fill={odd} />
      <Tiles rows={6} cols={18} from={-60} width={20} fill={tileColor} />
      {times(36, (strip) => {
        const [x, y] = scatterOnFloor(strip + 3, strip + 60)
        return (
          <Box
            x={x}
            y={y}
            w={2.2}
            h={1}
            r={0.3}
            turn={[180 * sinHash(strip), x, y]}
            fill={cyclePick(CONFETTI, strip)}
          />
        )
      })}
      {each(STREAMERS, ([[x, y], color]) => (
        <Shape d={path`M${x} ${y}q4-4 8 0t8 0t6-2`} stroke={color} sw={0.9} />
      ))}
    </g>
  )
}

export function PisoCimentoArt({ c: [cement, stain, joint] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={cement} />
      {times(14, (patch) => {
        const [x, y] = scatterOnFloor(patch + 7, patch + 21)
        return (
          <Oval
            x={x}
            y={y}
            rx={10 + 18 * sinHash(patch)}
            ry={2 + 4 * sinHash(patch + 2)}
            fill={patch % 2 ? stain : '#fff'}
            o={0.12}
          />
        )
      })}
      <FloorGridLines rows={2} cols={6} stroke={joint} w={0.5} o={0.45} />
    </g>
  )
}

const TREAD_MARKS = seriesPath(4, (row) =>
  seriesPath(24, (mark) => {
    const [x, y] = floorPoint(15 * mark - 54, (row + 0.5) / 4)
    return path`M${x - 1.6} ${y}l1.6-.6l1.6.6`
  }),
)

export function PisoEstacaoArt({ c: [plate, darkPlate, hazard] }: RoomArtProps) {
  return (
    <g>
      <g stroke="#334155" strokeWidth={0.6}>
        <Tiles
          rows={4}
          cols={12}
          from={-60}
          width={30}
          fill={(row, col) => ((row + col) % 2 ? plate : darkPlate)}
        />
      </g>
      <Shape d={TREAD_MARKS} stroke="#fff" sw={0.4} o={0.2} />
      <Box y={104} w={240} h={4} fill={hazard} />
      <Shape d={seriesPath(30, (stripe) => `M${9 * stripe} 104h3l-3 4h-3Z`)} fill="#111827" />
    </g>
  )
}

const MATS = [
  [-60, 30, 0, 0.5],
  [30, 120, 0, 0.5],
  [120, 210, 0, 0.5],
  [210, 300, 0, 0.5],
  [-60, -15, 0.5, 1],
  [-15, 75, 0.5, 1],
  [75, 165, 0.5, 1],
  [165, 255, 0.5, 1],
  [255, 300, 0.5, 1],
] as const

export function PisoTatameArt({ c: [straw, darkStraw, border] }: RoomArtProps) {
  return (
    <g>
      {each(MATS, ([left, right, back, front], mat) => {
        const outline = floorQuadPath(left, right, back, front)
        const weave = seriesPath(6, (line) => {
          const depth = back + ((front - back) * (line + 0.5)) / 6
          return polylinePath([floorPoint(left + 3, depth), floorPoint(right - 3, depth)])
        })
        return (
          <>
            <Shape d={outline} fill={mat % 2 ? straw : darkStraw} />
            <Shape d={weave} stroke="#000" sw={0.25} o={0.12} />
            <Shape d={outline} stroke={border} sw={1.6} />
          </>
        )
      })}
    </g>
  )
}

export function PisoHalloweenArt({ c: [dark, light, mist] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={dark} />
      <Tiles rows={6} cols={16} from={-72} width={24} fill={(row, col) => ((row + col) % 2 ? dark : light)} />
      {times(9, (leaf) => {
        const [x, y] = floorPoint(320 * sinHash(leaf + 7) - 40, 0.15 + 0.8 * sinHash(leaf + 19))
        return (
          <At x={x} y={y} turn={[180 * sinHash(leaf), 3, 0]}>
            <Shape d={lensPath(6, 3)} fill={leaf % 3 ? '#c2410c' : '#a16207'} o={0.8} />
          </At>
        )
      })}
      {times(3, (bank) => (
        <Oval x={60 + 70 * bank} y={118 + 9 * bank} rx={70} ry={6 + 2 * bank} fill={mist} o={0}>
          <Fade v={[0, 0.14, 0.08, 0.14, 0]} d={9 + 2 * bank} b={3 * bank} />
          <AnimTransform type="translate" v={[-40, 40, -40]} d={16 + 4 * bank} b={5 * bank} />
        </Oval>
      ))}
      <Box y={104} w={240} h={6} fill="#000" o={0.25} />
    </g>
  )
}
