/*
 * Draws five plain rugs as layered SVG shapes, each component splitting a palette of three colours
 * into roles of its own. Later shapes cover earlier ones, so a rim is simply what a smaller shape
 * leaves visible. The components keep no state and ignore uid, as none defines a gradient or clip
 * that would need an id.
 */
import { each, Oval, Shape, times } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

export function TapeteRedondoArt({ c: [body, pattern, rim] }: RoomArtProps) {
  return (
    <g>
      <Oval x={120} y={134} rx={58} ry={11} fill={rim} />
      <Oval x={120} y={134} rx={54} ry={9.5} fill={body} />
      <Oval x={120} y={134} rx={38} ry={6.4} stroke={pattern} sw={2} />
      <Oval x={120} y={134} rx={20} ry={3.4} fill={pattern} o={0.7} />
    </g>
  )
}

export function TapeteListradoArt({ c: [stripe, cloth, otherStripe] }: RoomArtProps) {
  return (
    <g>
      <Shape d="M66 124H174L184 146H56Z" fill={cloth} />
      {times(4, (row) => {
        // Rows widen by 2.5 a side to follow the cloth's slanting edges: row 3 gives 7.5, so its
        // stripe runs from 60.5 to 179.5 at y 141, still inside the cloth.
        const wider = 2.5 * row
        const outline = `M${68 - wider} ${126 + 5 * row}H${172 + wider}l1 3H${67 - wider}Z`
        return <Shape d={outline} fill={row % 2 ? otherStripe : stripe} />
      })}
      <Shape d="M56 146H184" stroke="#fff" sw={1.5} strokeDasharray="2 3" o={0.7} />
    </g>
  )
}

export function TapeteNuvemArt({ c: [cloud, edge, crease] }: RoomArtProps) {
  return (
    <g>
      <Shape
        d="M70 140C59.3 140 59.3 128 70 128Q78 117 92 125Q105 115 118 125Q132 115.8 144 128C158 125 160.5 139 150 140Z"
        fill={cloud}
        stroke={edge}
        sw={1.5}
      />
      <Shape d="M84 136Q120 140 156 136" stroke={crease} o={0.3} />
    </g>
  )
}

const ROSETTES = [
  [80, 132],
  [96, 138],
  [112, 129],
  [130, 137],
  [146, 130],
  [160, 136],
  [104, 133],
  [138, 132],
]

export function TapeteOncinhaArt({ c: [fur, ring, spot] }: RoomArtProps) {
  return (
    <g>
      <Oval x={120} y={134} rx={58} ry={11} fill={fur} />
      {each(ROSETTES, ([x, y]) => (
        <g>
          <Oval x={x} y={y} rx={4.5} ry={2.4} stroke={ring} sw={1.8} />
          <Oval x={x} y={y} rx={1.6} ry={0.9} fill={spot} />
        </g>
      ))}
    </g>
  )
}

export function CapachoVelhoArt({ c: [mat, dirt, worn] }: RoomArtProps) {
  // Thirteen teeth, each 4 wide, run from x 91 to 143 along the front edge, and the closing l2 2
  // ends the frayed line at 145 144.
  return (
    <g>
      <Shape d="M94 128H146L149 142H91Z" fill={mat} />
      <Shape d={`M91 142${'l2 2l2-2'.repeat(13)}l2 2`} stroke={dirt} sw={1.2} />
      <Oval x={106} y={134} rx={6} ry={2.5} fill={worn} o={0.6} />
      <Oval x={133} y={137} rx={4} ry={1.6} fill={dirt} o={0.7} />
    </g>
  )
}
