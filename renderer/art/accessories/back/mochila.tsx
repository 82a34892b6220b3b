/*
 * Draws a backpack around the body's centre: a rolled mat on top, side pockets, the main bag, then
 * the flap and buckle over it. All heights derive from the top and bottom of the bag, so it scales
 * with the body while corners and trims keep fixed sizes. The shoulder straps come last, and only
 * when the pet is not seen from behind.
 */
import { At, BothSides, Box, Line, path, Shape } from '../../kit/index.ts'
import { beyondBody, type AccessoryGeometry } from '../geometry.ts'
import { edgePath } from '../kit/bands.ts'

export function Backpack({ bx, by, brx, bry, fromBehind }: AccessoryGeometry) {
  const half = beyondBody(brx, 1.3)
  // Offsets from the body's centre, not page positions, because the group is already moved to bx,
  // by. With bry 20 the bag runs from -16 to 11, the flap line falls at -4.66, and the corner
  // shrinks from 10 to 7.34.
  const [top, bottom] = [-0.8 * bry, 0.55 * bry]
  const flap = top + 0.42 * (bottom - top)
  // A small body's flap is shorter than its corners are round.
  const corner = Math.min(10, flap - 4 - top)
  // One curve for one shoulder, drawn twice: a wide brown band, then thin dashed stitching along
  // its middle.
  const strap = path`M${0.82 * brx} ${top + 2}Q${1.18 * brx} ${-0.22 * bry} ${0.9 * brx} ${0.3 * bry}`
  return (
    <At x={bx} y={by}>
      <Box x={-0.72 * half} y={top - 6} w={1.44 * half} h={8} r={4} fill="#38bdf8" />
      <BothSides>
        <Box x={0.4 * half - 1.2} y={top - 6} w={2.4} h={8} fill="#0369a1" />
        <Box x={half - 1} y={flap + 3} w={7.2} h={0.72 * (bottom - flap)} r={3.2} fill="#c2410c" />
        <Box x={half - 1} y={flap + 3} w={7.2} h={3} r={1.5} fill="#7c2d12" />
      </BothSides>
      <Box x={-half} y={top} w={2 * half} h={bottom - top} r={10} fill="#f97316" stroke="#c2410c" sw={1.4} />
      <Shape
        d={path`M${3 - half} ${flap + 8}H${half - 3}`}
        stroke="#c2410c"
        sw={1.2}
        strokeDasharray="3 2"
        o={0.7}
      />
      <Shape
        d={path`${edgePath([half, flap - 4, flap + 1])}V${top + corner}a10 ${corner} 0 0 0 -10 ${-corner}H${10 - half}a10 ${corner} 0 0 0 -10 ${corner}Z`}
        fill="#fb923c"
      />
      <Line d={edgePath([half - 3, flap - 3, flap + 1])} stroke="#9a3412" sw={1.3} />
      <Line d={path`M${3.4 - half} ${top + 4.6}q2 -2.4 7 -2.4`} stroke="#fed7aa" sw={1.4} o={0.8} />
      <Box x={-3} y={flap} w={6} h={7} r={1.6} fill="#fbbf24" stroke="#b45309" sw={0.8} />
      {!fromBehind && (
        <BothSides>
          <Line d={strap} stroke="#78350f" sw={4} />
          <Shape d={strap} stroke="#d97706" sw={1} strokeDasharray="2 1.6" />
          <Box
            x={0.97 * brx - 2.6}
            y={-0.22 * bry}
            w={5.2}
            h={4.4}
            r={1.2}
            fill="#fbbf24"
            stroke="#92400e"
            sw={0.8}
          />
        </BothSides>
      )}
    </At>
  )
}
