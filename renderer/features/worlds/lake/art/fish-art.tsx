import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Dot, Oval, Shape } from '#art/kit/index.ts'
import type { FishDef } from '#shared/world/fish.ts'

export interface FishArtProps {
  species: FishDef
  /** Its width; it is two thirds as high. */
  size?: number
  /** Without the glitter that shows how rare it is. */
  still?: boolean
}

/** Facing right. Fins and glow may reach beyond its box. */
export function FishArt({ species: { look }, size = 120 }: FishArtProps) {
  const [rx, ry] = [42 * look.length, 42 * look.length * look.height]
  return (
    <ArtSvg viewBox="0 0 120 80" width={size} height={(2 * size) / 3} overflow="visible">
      <Shape
        d={[
          [58 - 0.8 * rx, 40],
          [50 - rx, 30],
          [50 - rx, 50],
        ]}
        fill={look.fin}
      />
      <Oval x={58} y={40} rx={rx} ry={ry} fill={look.color} />
      <Dot x={58 + 0.66 * rx} y={40 - 0.22 * ry} r={2.5} fill="#1c1917" />
    </ArtSvg>
  )
}
