import { Dot, each, Fade, Oval, path, seriesPath, Shape, times } from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { floorJointPath, floorPoint, floorPolygonPath, floorQuadPath } from '../geometry.ts'
import { FloorPlanks } from '../painters.tsx'
import { scatterOnFloor } from '../scatter.ts'

/** Walnut in a herringbone. */
export function PisoNogueiraArt({ c: [wood, darkWood, seam] }: RoomArtProps) {
  return (
    <g>
      <g stroke={seam} strokeWidth={0.45}>
        {times(6, (row) =>
          times(34, (board) => {
            const [x, lean] = [12 * board - 84, row % 2 ? 12 : -12]
            const [back, front] = [row / 6, (row + 1) / 6]
            const outline = floorPolygonPath([
              [x, back],
              [x + 12, back],
              [x + 12 + lean, front],
              [x + lean, front],
            ])
            return <Shape d={outline} fill={(board + row) % 2 ? darkWood : wood} />
          }),
        )}
      </g>
      <FloorBand fill="#fff" opacity={0.04} />
    </g>
  )
}

const CORNER_WEB =
  seriesPath(4, (thread) => {
    const angle = (thread * Math.PI) / 7
    return path`M240 150l${-30 * Math.cos(angle)} ${-24 * Math.sin(angle)}`
  }) + 'M228 150Q231 143 238 140M218 150Q224 135 238 132'
const CRACK = 'M60 126L68 129L65 133L71 135'

export function PisoAssombradoArt({ c }: RoomArtProps) {
  return (
    <g>
      <FloorPlanks c={c} rows={5} len={80} />
      {times(10, (speck) => {
        const [x, y] = scatterOnFloor(speck + 40, speck + 80)
        return <Dot x={x} y={y} r={0.6} fill="#a8a29e" o={0.6} />
      })}
      <Shape d={CORNER_WEB} stroke="#e5e7eb" sw={0.3} o={0.3} />
      <Shape d={CRACK} stroke="#000" sw={0.7} o={0.6} />
      <Shape d={CRACK} stroke="#a3e635" sw={0.4} o={0}>
        <Fade v={[0, 0.7, 0]} d={4} />
      </Shape>
    </g>
  )
}

export function PisoPinhoArt({ c }: RoomArtProps) {
  return (
    <g>
      <FloorPlanks c={c} rows={5} len={70} />
      {times(9, (fleck) => {
        const [x, y] = scatterOnFloor(fleck + 11, fleck + 33)
        return <Oval x={x} y={y} rx={1.6} ry={0.8} fill={c[2]} o={0.7} />
      })}
    </g>
  )
}

const DECK_BOARDS = 10
const deckSeam = (seam: number) => 36 * seam - 60

const BUTT_JOINTS = seriesPath(DECK_BOARDS, (board) =>
  [floorPoint(deckSeam(board) + 9, 0.3), floorPoint(deckSeam(board) + 27, 0.75)]
    .map(([x, y]) => path`M${x - 6} ${y}h12`)
    .join(''),
)

export function PisoConvesArt({ c: [wood, darkWood, tar] }: RoomArtProps) {
  return (
    <g>
      {times(DECK_BOARDS, (board) => (
        <Shape
          d={floorQuadPath(deckSeam(board), deckSeam(board + 1), 0, 1)}
          fill={board % 2 ? darkWood : wood}
        />
      ))}
      <Shape
        d={seriesPath(DECK_BOARDS + 1, (seam) => floorJointPath(deckSeam(seam)))}
        stroke={tar}
        sw={1.1}
      />
      <Shape d={BUTT_JOINTS} stroke={tar} sw={0.5} o={0.6} />
      {each([0.15, 0.55, 0.92], (depth) =>
        times(DECK_BOARDS + 1, (seam) => {
          const [x, y] = floorPoint(deckSeam(seam) + 4, depth)
          return <Dot x={x} y={y} r={0.6} fill="#3f2414" />
        }),
      )}
    </g>
  )
}
