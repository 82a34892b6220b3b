/*
 * Draws a boulder with a glowing ore vein and five crystals growing from it. The rock and its
 * facets go down first, then the pulsing vein, then the crystals and twinkling stars over it. The
 * palette supplies rock, vein and highlight colours by position.
 */
import { Fade, GroundShadow, Line, Shape, TwinkleStar } from '../../../../kit/index.ts'
import { CrystalShard } from '../../../blocks/crystal-shard.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The light left facet, the dark right facet and the cracks have fixed colours, so a new rock
 * colour must still sit between them to keep its shading. The stars use different begin offsets so
 * that they do not twinkle together.
 */
export function VeioIridioArt({ c: [rock, iridium, light] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={30} ry={3.6} />
      <Shape
        d="M182 146L185 124L194 108L206 96L221 100L233 114L239 132L240 146Z"
        fill={rock}
        stroke="#27222c"
        sw={0.8}
      />
      <Shape
        d="M194 108L203 116L206 96M203 116L200 124M221 100L218 112L226 124M185 124L192 130"
        stroke="#27222c"
        sw={0.6}
        o={0.75}
      />
      <Shape d="M186.2 123L194.4 108.6L205.2 97.6L202.6 115Z" fill="#6b6375" />
      <Shape d="M232.6 114.6L238.6 132L239.6 145.6H229L226.4 124Z" fill="#37313e" />
      <Line d="M190 135L200 124L208 129L217 116L226 124" stroke={iridium} sw={1.2}>
        <Fade v={[0.35, 0.9, 0.35]} d={3} />
      </Line>
      <CrystalShard x={209} y={134} w={10} h={30} tilt={-6} a={iridium} b="#7e22ce" c={light} />
      <CrystalShard x={220} y={137} w={8} h={20} tilt={16} a="#c084fc" b="#6b21a8" c={light} />
      <CrystalShard x={198} y={138} w={8} h={18} tilt={-22} a="#c084fc" b="#6b21a8" c={light} />
      <CrystalShard x={230} y={145} w={6} h={11} tilt={26} a={iridium} b="#581c87" c={light} />
      <CrystalShard x={189} y={146} w={6} h={10} tilt={-30} a={iridium} b="#581c87" c={light} />
      <TwinkleStar x={206} y={106} r={1.4} fill={light} />
      <TwinkleStar x={224} y={118} r={1.1} begin={-0.8} />
      <TwinkleStar x={194} y={124} fill={light} begin={-1.6} />
    </g>
  )
}
