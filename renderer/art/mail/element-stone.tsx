/*
 * Draws the stone of one element in layers, from shadow and glow up to the icon. The element's
 * colour is shaded into two gradients, and the shapes find these by the same ids, built from `g`.
 */
import { shadeColor } from '#shared/art/colors.ts'
import type { ElementId } from '#shared/battle/elements.ts'
import { TYPE_COLORS, TYPE_ICON_PATHS } from '../elements.ts'
import { At, Box, Dot, glowStops, GroundShadow, Line, Linear, Radial, Shape, url } from '../kit/index.ts'

/**
 * Five triangles and a trapezium between the stone's outline and its flat front. Their inner
 * corners are those of the box at (23, 19), 18 by 20, so outline, facets and box must change
 * together.
 */
const FACETS =
  'M32 5 23 19H41ZM14 15 23 19 9 35ZM50 15 41 19 55 35ZM9 35 23 19V39ZM55 35 41 19V39ZM21 55 23 39H41L43 55Z'

/** In a box of 64 by 64. `g` goes before the gradients' ids. */
export function ElementStoneArt({ g, type }: { g: string; type: ElementId }) {
  const color = TYPE_COLORS[type]
  const shade = (amount: number) => shadeColor(color, amount)
  return (
    <>
      <Linear id={`${g}-body`} dir={[0.2, 0, 0.8, 1]} stops={[shade(0.55), color, shade(-0.45)]} />
      <Radial id={`${g}-glow`} stops={glowStops(shade(0.7), 0.9, color)} />
      <GroundShadow cx={32} cy={58} rx={17} ry={3.2} />
      <g className="mail-art-glow">
        <Dot x={32} y={32} r={27} fill={url(`${g}-glow`)} />
      </g>
      <Shape
        d="M32 5 50 15 55 35 43 55H21L9 35 14 15Z"
        fill={url(`${g}-body`)}
        stroke={shade(-0.55)}
        sw={1.4}
      />
      <Shape d={FACETS} fill="#fff" o={0.13} />
      <Box x={23} y={19} w={18} h={20} fill="#fff" o={0.08} />
      <Line d="M17 17 25 12" stroke="#fff" sw={2.2} o={0.7} />
      <At x={20} y={17}>
        <Line d={TYPE_ICON_PATHS[type]} stroke="#fff" sw={2.3} o={0.95} />
      </At>
    </>
  )
}
