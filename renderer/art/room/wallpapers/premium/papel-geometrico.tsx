/*
 * Tiles the wall with 24-unit cells, each a corner triangle, two nested diamonds and a dot, then
 * rules a thin grid over them.
 */
import { At, Dot, seriesPath, Shape, times } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * The tile shapes have 24 and its half written into their paths, so this can't change alone.
 */
const CELL = 24
/**
 * Eleven verticals close ten columns at x 240; six horizontals close five rows.
 */
const GRID = seriesPath(11, (col) => `M${CELL * col} 0V104`) + seriesPath(6, (row) => `M0 ${CELL * row}H240`)

export function PapelGeometricoArt({ c: [paper, diamond, ink] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(5, (row) =>
        times(10, (col) => {
          const even = (row + col) % 2 === 0
          return (
            <At x={CELL * col} y={CELL * row} fill={diamond}>
              <Shape d="M0 0H24L0 24Z" o={0.16} />
              <Shape d="M12 2L22 12L12 22L2 12Z" o={even ? 1 : 0.55} />
              <Shape d="M12 7.5L16.5 12L12 16.5L7.5 12Z" fill={even ? paper : ink} />
              <Dot r={1.6} fill={ink} />
            </At>
          )
        }),
      )}
      <Shape d={GRID} stroke={ink} sw={0.4} o={0.3} />
    </g>
  )
}
