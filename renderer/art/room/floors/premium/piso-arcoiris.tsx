/*
 * Draws a floor of rainbow stripes that run from back to front, with shading, three faint cross
 * lines, a sweeping sheen, rising motes and sparkles on top. The stripes are projected by the
 * floor geometry, whereas the sheen and motes use plain picture coordinates. Motes vary by a hash
 * of their index, so they keep their places between renders.
 */
import { round1 } from '#shared/numbers.ts'
import {
  AnimTransform,
  Box,
  cyclePick,
  hash01,
  Linear,
  RisingMote,
  Shape,
  times,
  url,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { SparkleField } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { floorQuadPath } from '../geometry.ts'

/**
 * Each entry is x, y and size, in picture coordinates and not floor units.
 */
const SPARKLES = [
  [96, 118, 3.2],
  [140, 136, 4],
  [60, 140, 3],
  [184, 122, 3.4],
  [118, 128, 2.6],
] as const

export function PisoArcoirisArt({ c: [pink, yellow, cyan], uid }: RoomArtProps) {
  // Palette colours take places 1, 3 and 5, with fixed colours between them, so a variant
  // recolours the rainbow without losing its order.
  const rainbow = [pink, '#fb923c', yellow, '#4ade80', cyan, '#818cf8', '#c084fc']
  // The 26 stripes are 16 units wide and meet edge to edge, from -70 to 346. The shading goes over
  // them as one band, white at one end and black at the other, with a clear stretch at 45 percent.
  // The motes get a negative begin, which puts them partway through their rise when the floor
  // first appears.
  return (
    <g>
      <Linear
        id={`${uid}-ah`}
        dir="right"
        stops={[
          [0, '#fff', 0],
          [0.5, '#fff', 0.55],
          [1, '#fff', 0],
        ]}
      />
      <Linear
        id={`${uid}-ad`}
        stops={[
          [0, '#fff', 0.35],
          [0.45, '#fff', 0],
          [1, '#000', 0.15],
        ]}
      />
      {/* Without a ground, a dark page shows through the seams. */}
      <FloorBand fill="#fff" />
      {times(26, (stripe) => (
        <Shape
          d={floorQuadPath(16 * stripe - 70, 16 * stripe - 54, 0, 1)}
          fill={cyclePick(rainbow, stripe)}
        />
      ))}
      <FloorBand fill={url(`${uid}-ad`)} />
      <Shape d="M0 113H240M0 124H240M0 137H240" stroke="#fff" sw={0.5} o={0.18} />
      <Box x={-60} y={104} w={60} h={46} fill={url(`${uid}-ah`)} transform="skewX(-20)">
        <AnimTransform type="translate" v={[-20, 320]} d={3.6} sum />
      </Box>
      {times(16, (spark) => (
        <RisingMote
          x={6 + 228 * hash01(spark + 31)}
          y={148 - 22 * hash01(spark + 11)}
          r={round1(0.6 + 0.8 * hash01(spark))}
          fill="#fff"
          rise={30}
          dur={2.6 + 2.4 * hash01(spark + 5)}
          begin={-4 * hash01(spark + 1)}
        />
      ))}
      <SparkleField spots={SPARKLES} seed={60} low={0} base={1.6} />
    </g>
  )
}
