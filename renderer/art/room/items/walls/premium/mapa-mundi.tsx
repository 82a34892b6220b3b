/*
 * Draws a world map on paper stretched between two wooden rods, with a dashed red route that ends
 * at a cross. The layers go from paper and blue tint to land, grid, route and compass, and the
 * rods come last so that they cover the ends of the sheet. The only motion is in the dashes of the
 * route.
 */
import { AnimAttr, Box, Dot, each, Line, Oval, Shape, straightStarPath } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Shared by the paper, the sea tint and the outline, so the three stay aligned. The grid is
 * written out by hand to match: its verticals are 12.5 apart, a quarter of the width, and its
 * horizontal at 38 halves the height.
 */
const PAPER = { x: 35, y: 18, w: 50, h: 40 }
const RED_INK = '#dc2626'
const CONTINENTS =
  'M41 25Q45 22 49 25Q49 30 45.5 33Q44.5 36 48 39Q49 45 45 51Q43.5 44 43 37Q39 31 41 25Z' +
  'M55 26Q60 23 65 25Q64 29 62 31Q68 32 68 36Q65 41 63 46Q60 48 59.5 40Q54 39 54 34Q57 30 55 26Z' +
  'M66 25Q72 21 80 24Q82 28 78 31Q77 35 74 36Q72 32 69 32Q66 29 66 25Z'

export function MapaMundiArt({ c: [paper, land, wood] }: RoomArtProps) {
  return (
    <g>
      <Shape d="M36 15L60 9L84 15" stroke={wood} sw={0.8} />
      <Box {...PAPER} fill={paper} />
      <Box {...PAPER} fill="#0ea5e9" o={0.14} />
      <Shape d={CONTINENTS} fill={land} />
      <Oval x={76} y={46} rx={4.5} ry={2.6} fill={land} />
      <Shape
        d="M35 38H85M47.5 18V58M60 18V58M72.5 18V58"
        stroke={wood}
        sw={0.5}
        strokeDasharray="2 2"
        o={0.35}
      />
      <Shape d="M44 44Q52 30 62 36T78 28" stroke={RED_INK} sw={1} strokeDasharray="2 1.6">
        <AnimAttr a="stroke-dashoffset" v={[0, -7]} d={1.2} />
      </Shape>
      <Line d="M76 26l4 4M80 26l-4 4" stroke={RED_INK} sw={1.6} />
      <Dot x={43} y={51} r={4.4} fill="#fef3c7" stroke={wood} sw={0.6} />
      <Shape d={straightStarPath(43, 51, 4.4, 0.25)} fill={RED_INK} />
      <Box {...PAPER} stroke={wood} sw={0.8} o={0.6} />
      {each([17, 60], (y) => (
        <g fill={wood}>
          <Box x={32} y={y - 2} w={56} h={4} r={2} />
          <Dot x={32} y={y} r={2.4} />
          <Dot x={88} y={y} r={2.4} />
        </g>
      ))}
    </g>
  )
}
