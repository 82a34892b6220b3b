/*
 * Draws a gold crown with a red lining, crossed arches and jewels as SVG. The whole geometry goes
 * to HeadScale, so the shapes themselves use fixed numbers around a head centred on x 0, with
 * negative y pointing up. SVG paints in document order: the lining and arches come first, the
 * pointed rim covers their feet, and the gems and sparkles go on last.
 */
import { BothSides, Box, Dot, Glow, Line, Linear, Shape, straightStarPath, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { HeadScale } from '../kit/head.tsx'

export function ImperialCrown(geo: AccessoryGeometry) {
  // SVG ids are shared by the whole page, so the gradient id starts with the drawing's uid. The
  // Linear element and the gold fills must use this same string.
  const goldId = `${geo.uid}lxc`
  const gold = url(goldId)
  return (
    <HeadScale {...geo}>
      <Linear
        id={goldId}
        dir="diagonal"
        stops={[
          [0, '#fff7c2'],
          [0.45, '#facc15'],
          [1, '#a16207'],
        ]}
      />
      <Shape d="M-15 -27C-15 -40.4 15 -40.4 15 -27Z" fill="#991b1b" />
      <Line d="M-14 -28C-17 -42 -7 -46 0 -46S17 -42 14 -28" stroke={gold} sw={2} />
      {/* An upright line has no box for the gradient to fill. */}
      <Box x={-0.8} y={-46} w={1.6} h={18} fill={gold} />
      <Dot y={-48} r={2.6} fill={gold} stroke="#854d0e" sw={0.3} />
      <Line d="M0 -55V-50M-2 -53H2" stroke="#facc15" sw={1.3} />
      <Shape
        d="M-18 -21L-20 -33L-12 -28L-6 -36L0 -29L6 -36L12 -28L20 -33L18 -21Q0 -27 -18 -21Z"
        fill={gold}
        stroke="#854d0e"
        sw={0.5}
      />
      <Shape d="M-18 -21Q0 -27 18 -21v3.5Q0 -23.5 -18 -17.5Z" fill="#fde047" stroke="#854d0e" sw={0.4} />
      <Shape d="M0 -30l3 3.5l-3 3.5l-3 -3.5z" fill="#ef4444" stroke="#7f1d1d" sw={0.3} />
      <BothSides>
        <Shape d="M10 -28l2.2 2.6l-2.2 2.6l-2.2 -2.6z" fill="#2563eb" stroke="#1e3a8a" sw={0.3} />
        <Dot x={20} y={-34} r={1.5} fill="#fff" />
        <Dot x={6} y={-37} r={1.3} fill="#fff" />
      </BothSides>
      <Glow>
        <Shape d={straightStarPath(-16, -35, 3, 0.28) + straightStarPath(15, -39.5, 2.5, 0.28)} fill="#fff" />
      </Glow>
    </HeadScale>
  )
}
