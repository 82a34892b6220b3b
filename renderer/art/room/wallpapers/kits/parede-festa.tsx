/*
 * Decorates a striped wall for a party, with two rows of bunting, scattered confetti and balloons
 * near both edges. Colours come from the palette plus a fixed blue, dealt out in turn by index,
 * while hashes of the index scatter the confetti. Balloons are drawn last and stay in front.
 */
import { At, Box, cyclePick, each, Oval, seriesPath, Shape, sinHash, times } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { pennantPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'

const SKY_BLUE = '#38bdf8'
/**
 * The shift of 30 is half a swag, so the lower row dips beneath the points where the upper one is
 * fastened.
 */
const GARLANDS = [
  { y: 6, shift: 0 },
  { y: 30, shift: 30 },
]

/**
 * The balloon table is built per call because it uses palette colours. Adding swag to the pennant
 * index starts each swag one colour later than the one before.
 */
export function ParedeFestaArt({ c: [paper, first, second] }: RoomArtProps) {
  const balloons = [
    [14, 70, first],
    [24, 62, second],
    [226, 66, SKY_BLUE],
    [216, 74, first],
  ] as const
  return (
    <g>
      <WallBand fill={paper} />
      <Shape d={seriesPath(12, (stripe) => `M${20 * stripe} 0h10v104h-10Z`)} fill={first} o={0.08} />
      {each(GARLANDS, ({ y, shift }) =>
        times(4, (swag) => (
          <At x={60 * swag - shift} y={y}>
            <Shape d="M0 0Q30 12 60 0" stroke="#a8a29e" sw={0.5} />
            {times(5, (pennant) => {
              // The height follows the string's own curve: 24 is twice its control height of 12,
              // and the two must change together. Pennant 2 has t 0.5 and hangs at 30, 6.
              const along = (pennant + 0.5) / 5
              return (
                <Shape
                  d={pennantPath(60 * along, 24 * along * (1 - along), 6, 7)}
                  fill={cyclePick([first, second, SKY_BLUE], pennant + swag)}
                />
              )
            })}
          </At>
        )),
      )}
      {times(40, (strip) => {
        // Kept in names because each strip needs them twice, as its position and as the centre of
        // its turn. Turned about the origin instead, strips would be flung away from their places.
        const [x, y] = [240 * sinHash(strip), 44 + 56 * sinHash(strip + 50)]
        return (
          <Box
            x={x}
            y={y}
            w={2}
            h={0.9}
            r={0.3}
            turn={[180 * sinHash(strip + 3), x, y]}
            fill={cyclePick([first, second, SKY_BLUE, '#a3e635'], strip)}
            o={0.75}
          />
        )
      })}
      {each(balloons, ([x, y, color]) => (
        <At x={x} y={y}>
          <Shape d="M0 8Q2 18-1 34" stroke="#d6d3d1" sw={0.4} />
          <Oval rx={6} ry={7.6} fill={color} />
          <Oval x={-2} y={-3} rx={1.3} ry={2.2} fill="#fff" o={0.5} />
        </At>
      ))}
    </g>
  )
}
