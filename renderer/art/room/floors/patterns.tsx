/*
 * Holds four patterned floors: scattered chips, cement tiles, hexagons and irregular stones. Three
 * of them lay a full band of ground or grout first and put their pieces on top, while the cement
 * tiles cover the floor by themselves. Positions are given as a sideways distance and a depth
 * fraction, which the geometry helpers turn into perspective outlines. Variation comes from
 * hashing the piece's index, not from a random source, so a redraw gives the same floor.
 */
import { cyclePick, each, Oval, Shape, sinHash, times } from '../../kit/index.ts'
import { FloorBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'
import { floorPolygonPath, floorQuadPath } from './geometry.ts'
import { FloorGridLines } from './painters.tsx'
import { scatterOnFloor } from './scatter.ts'

export function PisoTerrazzoArt({ c: [ground, common, rare] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={ground} />
      {times(110, (chip) => {
        // The seed chip + 70 goes into the placing and again into the second size factor below,
        // which ties a chip's size to where it lies. Change both together.
        const [x, y] = scatterOnFloor(chip + 3, chip + 70, 320)
        const size = (0.6 + 1.8 * sinHash(chip + 9)) * (0.6 + 0.6 * sinHash(chip + 70))
        return (
          <Oval
            x={x}
            y={y}
            rx={size}
            ry={0.55 * size}
            turn={40 * sinHash(chip) - 20}
            fill={cyclePick([common, rare, '#fff', common], chip)}
            o={0.85}
          />
        )
      })}
      <FloorGridLines rows={2} cols={4} stroke="#000" w={0.4} o={0.12} />
    </g>
  )
}

/**
 * Fourteen tiles of about 25.7 units span 360, from -60 to 300.
 */
const CEMENT_TILE = 360 / 14

export function LadrilhoHidraulicoArt({ c: [ground, frame, heart] }: RoomArtProps) {
  return (
    <g>
      {times(4, (row) =>
        times(14, (col) => {
          const left = CEMENT_TILE * col - 60
          // The centre of the tile, from which the three diamonds are measured. A row is 0.25
          // deep, so the largest diamond, reaching 0.105 each way, stays 0.02 short of the tile's
          // edges.
          const [x, depth] = [left + CEMENT_TILE / 2, (row + 0.5) / 4]
          const diamond = (across: number, along: number) =>
            floorPolygonPath([
              [x, depth - along],
              [x + across, depth],
              [x, depth + along],
              [x - across, depth],
            ])
          return (
            <>
              <Shape
                d={floorQuadPath(left, left + CEMENT_TILE, row / 4, (row + 1) / 4)}
                fill={ground}
                stroke="#cfc6b6"
                sw={0.4}
              />
              <Shape d={diamond(CEMENT_TILE / 2 - 1.4, 0.105)} fill={frame} />
              <Shape d={diamond(CEMENT_TILE / 2 - 5, 0.055)} fill={ground} />
              <Shape d={diamond(3, 0.04)} fill={heart} />
            </>
          )
        }),
      )}
    </g>
  )
}

/**
 * Corner offsets from the centre, sideways and in depth. The 15 unit column step and 0.2 row step
 * used below follow from them: neighbours share a slanted side, which runs from 5 to 10 across.
 * Resizing the hexagon means changing those steps too.
 */
const HEXAGON = [
  [10, 0],
  [5, 0.1],
  [-5, 0.1],
  [-10, 0],
  [-5, -0.1],
  [5, -0.1],
]
/** With fewer, the far right corner of the room shows bare grout. */
const HEXAGON_COLUMNS = 25

export function PisoHexagonalArt({ c: [tile, darkTile, grout] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={grout} />
      <g stroke={grout} strokeWidth={0.6}>
        {times(6, (row) =>
          times(HEXAGON_COLUMNS, (index) => {
            // Starting at -1 adds a column beyond the left end. Its remainder by 2 is -1, which
            // still counts as true, so it gets the half row shift of the odd columns.
            const col = index - 1
            const [x, depth] = [15 * col - 60, 0.2 * (col % 2 ? row + 0.5 : row)]
            const outline = floorPolygonPath(HEXAGON.map(([across, along]) => [x + across, depth + along]))
            return <Shape d={outline} fill={(3 * row + col) % 7 ? tile : darkTile} />
          }),
        )}
      </g>
    </g>
  )
}

/**
 * Lays one row of stones from left to right until it passes 310, each starting where the last one
 * ended. The 0.012 trimmed from both depths leaves a mortar gap of 0.024 between rows: course 0
 * runs from 0.012 to 0.188.
 */
function courseOfStones(course: number): string[] {
  const [back, front] = [course / 5 + 0.012, (course + 1) / 5 - 0.012]
  const stones: string[] = []
  let left = 20 * sinHash(course) - 70
  while (left < 310) {
    // Read before the push, this is the new stone's own index, which seeds its width and its four
    // corner shifts.
    const stone = stones.length
    const right = left + 22 + 26 * sinHash(31 * course + stone)
    const jitter = (corner: number) => 3 * (sinHash(97 * course + 13 * stone + corner) - 0.5)
    stones.push(
      floorPolygonPath([
        [left + 1.5 + jitter(1), back],
        [right - 1.5 + jitter(2), back],
        [right - 1 + jitter(3), front],
        [left + 1 + jitter(4), front],
      ]),
    )
    // The untrimmed, unshifted edge is carried over, so the corner shifts of one stone don't add
    // up along the row.
    left = right
  }
  return stones
}

export function PisoPedraArt({ c: [stone, darkStone, mortar] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={mortar} />
      {times(5, (course) =>
        each(courseOfStones(course), (outline, index) => (
          <Shape d={outline} fill={index % 3 === 1 ? darkStone : stone} stroke={mortar} sw={0.5} />
        )),
      )}
    </g>
  )
}
