/*
 * Paints a chevron parquet: a wood-coloured band, four rows of two-plank chevrons over it, then a
 * faint white wash and an oval sheen. The band shows through wherever the planks leave a gap.
 */
import { cyclePick, each, Oval, Shape, times } from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { perspectivePolygonPath } from '../geometry.ts'

const ROW_HEIGHT = 11.5

/** Half a chevron: it climbs from its outer end to the middle. */
const plankPath = (end: number, middle: number, top: number) =>
  perspectivePolygonPath([
    [end, top + 5.7],
    [middle, top],
    [middle, top + 5.8],
    [end, top + ROW_HEIGHT],
  ])

export function PisoParquetArt({ c: [wood, darkWood, seam] }: RoomArtProps) {
  const pairs = [
    [darkWood, darkWood],
    [wood, wood],
    [wood, darkWood],
  ]
  return (
    <g>
      <FloorBand fill={wood} />
      <g stroke={seam} strokeWidth={0.5} strokeLinejoin="round">
        {times(4, (row) =>
          times(22, (chevron) => {
            // Odd rows move by 9, half a chevron, so their peaks meet the ends of the row above:
            // row 0 ends at 104 + 11.5 = 115.5, just where row 1 peaks.
            const [x, top] = [18 * chevron - 70 + 9 * (row % 2), 104 + ROW_HEIGHT * row]
            // The halves start at x and x + 18 and meet at x + 9, so the second mirrors the first.
            return each(cyclePick(pairs, chevron + row), (fill, half) => (
              <Shape d={plankPath(x + 18 * half, x + 9, top)} fill={fill} />
            ))
          }),
        )}
      </g>
      <FloorBand fill="#fff" opacity={0.05} />
      <Oval x={120} y={124} rx={70} ry={9} fill="#fff" o={0.08} />
    </g>
  )
}
