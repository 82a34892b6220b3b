/*
 * Draws a two-tier birthday cake with three lit candles. It is painted from the plate upwards, and
 * one path function ices both tiers.
 */
import { At, Box, each, GroundShadow, Oval, path, seriesPath, Shape } from '../../../../kit/index.ts'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/** A strip whose lower edge drips, shallow and deep in turn. */
function icingPath(x: number, y: number, width: number, drips: number): string {
  // Equal drips fill the width exactly: 48 / 8 = 6 on the lower tier.
  const drip = width / drips
  // The edge runs right along the top, down 3, then back left one drip at a time until `Z` closes
  // it. Control depths of 2.6 and 4 make drips 1.3 and 2 deep, as a quadratic curve reaches half
  // its control height.
  return `M${x} ${y}h${width}v3${seriesPath(drips, (at) => path`q${-drip / 2} ${at % 2 ? 4 : 2.6} ${-drip} 0`)}Z`
}

export function BoloAniversarioArt({ c: [cake, icing, sprinkle] }: RoomArtProps) {
  // Rows hold x, y, fill and turn; `as const` keeps them as tuples, so each item has its own type.
  // The first five lie on the lower tier, the rest on the upper.
  const sprinkles = [
    [100, 134, '#38bdf8', 20],
    [108, 136, sprinkle, -30],
    [117, 133, '#a3e635', 50],
    [127, 136, '#38bdf8', -10],
    [136, 134, sprinkle, 35],
    [110, 123, sprinkle, 15],
    [122, 125, '#38bdf8', -40],
    [131, 122, '#a3e635', 25],
  ] as const
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={30} />
      <Oval x={120} y={140.5} rx={28} ry={3.6} fill="#f8fafc" stroke="#cbd5e1" sw={0.8} />
      <Box x={96} y={127} w={48} h={13} r={2.5} fill={cake} />
      <Box x={128} y={127} w={16} h={13} r={2.5} fill="#000" o={0.08} />
      <Shape d={icingPath(96, 127, 48, 8)} fill={icing} />
      <Box x={104} y={117} w={32} h={10.5} r={2.5} fill={cake} />
      <Shape d={icingPath(104, 117, 32, 6)} fill={icing} />
      {each(sprinkles, ([x, y, fill, turn]) => (
        <Box x={x} y={y} w={2.6} h={0.9} r={0.45} fill={fill} turn={[turn, x, y]} />
      ))}
      {each([111, 120, 129], (x, candle) => (
        <At x={x}>
          <Box x={-1.2} y={110} w={2.4} h={7.5} r={0.6} fill="#fff" />
          <Shape d="M-1.2 112l2.4-1.2M-1.2 114.6l2.4-1.2M-1.2 117l2.4-1.2" stroke={icing} sw={0.7} />
          <FlameFlicker x={0} y={110} s={0.55} begin={0.3 * candle} />
        </At>
      ))}
      <Oval x={114} y={129.5} rx={9} ry={1.2} fill="#fff" o={0.3} />
    </g>
  )
}
