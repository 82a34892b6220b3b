/*
 * Draws five repeating wallpapers: damask, glazed tiles, terrazzo, waves and hearts. Four place a
 * motif by row, column or stripe, and terrazzo scatters its chips by hashing an index. Motifs run
 * past the edges so that the pattern seems to continue.
 */
import { At, Box, cyclePick, Dot, Line, polar, Shape, sinHash, times } from '../../kit/index.ts'
import { WallBand } from '../blocks/bands.tsx'
import { lensPath, wavePath } from '../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../drawer.ts'

/**
 * Two drops meet at the origin, the lower one a mirror image, and reach 16 up and down. The small
 * ticks at 20 to 23 sit just beyond their tips.
 */
const TEARDROPS = 'M0 0C-9.4-1-7.6-8 0-16C7.6-8 9.4-1 0 0ZM0 0C-9.4 1-7.6 8 0 16C7.6 8 9.4 1 0 0Z'

/**
 * Odd rows move by 17, half the column step, so each ornament sits between two of the row above.
 */
export function PapelDamascoArt({ c: [paper, ornament, dark] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(4, (row) =>
        times(8, (col) => (
          <At x={34 * col + 17 * (row % 2)} y={12 + 28 * row} fill={ornament} o={0.5}>
            <Shape d={TEARDROPS} />
            <Shape d={lensPath(11, 6.8) + lensPath(-11, 6.8)} o={0.8} />
            <Dot r={1.6} fill={dark} />
            <Shape d="M0-20v-3M0 20v3" stroke={ornament} />
          </At>
        )),
      )}
    </g>
  )
}

/**
 * Each arc ends on the tile's edges, 4 units from their middles. With tiles 20 apart, those ends
 * touch the arcs of the next tile, so changing the step breaks the lattice.
 */
const CORNER_ARCS = 'M-10-4a6 6 0 0 1 6-6M4-10a6 6 0 0 1 6 6M10 4a6 6 0 0 1-6 6M-4 10a6 6 0 0 1-6-6'
/**
 * The side petals come from lensPath; the upper and lower ones are written out to the same reach
 * of 6.
 */
const TILE_FLOWER = `${lensPath(6, 3)}${lensPath(-6, 3)}M0 0Q3-3 0-6Q-3-3 0 0ZM0 0Q3 3 0 6Q-3 3 0 0Z`

/**
 * Row 0 is centred at y 4, so the top edge cuts it and six rows still pass the bottom. Outlines of
 * 19 in a step of 20 leave a joint of 1 between tiles.
 */
export function AzulejoPortuguesArt({ c: [glaze, blue, paleBlue] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={glaze} />
      {times(6, (row) =>
        times(12, (col) => (
          <At x={20 * col + 10} y={20 * row + 4}>
            <Box x={-9.5} y={-9.5} w={19} h={19} stroke={paleBlue} sw={0.6} />
            <Shape d={CORNER_ARCS} stroke={blue} sw={1.4} />
            <Shape d={TILE_FLOWER} fill={blue} />
            <Dot r={1.2} fill={glaze} />
          </At>
        )),
      )}
    </g>
  )
}

/** The corners of a chip: each one's angle in radians, and its share of the chip's size. */
const CHIP_CORNERS = [
  [0, 1],
  [2.1, 0.8],
  [4.2, 1],
]

export function PapelTerrazzoArt({ c: [ground, common, rare] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={ground} />
      {times(120, (chip) => {
        // Widely spaced seeds keep x and y from following each other, which would line the chips
        // up.
        const [x, y] = [240 * sinHash(chip + 1), 104 * sinHash(chip + 500)]
        const size = 0.8 + 2.4 * sinHash(chip + 9)
        // One hash turns all three corners together, so the chip keeps its shape. The factor 180
        // also converts the radians to degrees: with a hash of 0.5, corner 2.1 lies at about 210
        // degrees.
        const corners = CHIP_CORNERS.map(([angle, share]) =>
          polar(share * size, 180 * (sinHash(chip + 4) + angle / Math.PI), x, y),
        )
        // The common colour is listed twice, so it goes to half of the chips.
        return <Shape d={corners} fill={cyclePick([common, rare, '#fff', common], chip)} o={0.85} />
      })}
    </g>
  )
}

export function PapelOndasArt({ c: [paper, bright, dark] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(7, (stripe) => (
        <Line
          d={wavePath(-20, 16 * stripe + 8, 7, 40, 4)}
          stroke={stripe % 2 ? dark : bright}
          sw={5}
          o={0.85}
        />
      ))}
    </g>
  )
}

/**
 * Where row + col divides by 5 the heart is an outline, as at columns 0, 5 and 10 of row 0 and 4
 * and 9 of row 1, which makes diagonals.
 */
export function PapelCoracoesArt({ c: [paper, heart, outline] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(6, (row) =>
        times(13, (col) => (
          <Shape
            d={`M${20 * col + 10 * (row % 2)} ${18 * row + 11}c-1.6-1.8-3.3-3.2-3.3-5.2c0-2.4 2.6-2.6 3.3-.8c.7-1.8 3.3-1.6 3.3.8c0 2-1.7 3.4-3.3 5.2Z`}
            o={0.8}
            {...((row + col) % 5 ? { fill: heart } : { stroke: outline, sw: 0.6 })}
          />
        )),
      )}
    </g>
  )
}
