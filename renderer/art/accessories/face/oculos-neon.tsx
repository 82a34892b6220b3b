import { AnimAttr, At, Box, each, Fade, Line, path, Shape, SIDES } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { NEON_CYCLE, TempleArms } from '../kit/head.tsx'

const LENS = { x: -9.5, y: -8, w: 19, h: 15, r: 5.5 }

export function NeonGlasses({ hx, R, ex, ey }: AccessoryGeometry) {
  const neon = { stroke: 'currentColor' }
  return (
    // The one colour of the group keeps every tube in step.
    <g color="#22d3ee">
      <AnimAttr a="color" v={NEON_CYCLE} d={4} />
      <Shape d={path`M${hx - ex + 9} ${ey - 1}H${hx + ex - 9}`} {...neon} sw={2} />
      <TempleArms hx={hx} R={R} ex={ex} ey={ey} w={9} color={neon.stroke} />
      {each(SIDES, (side) => (
        <At x={hx + side * ex} y={ey}>
          <Box {...LENS} fill="#0f172a" fillOpacity={0.3} />
          <Box {...LENS} {...neon} sw={5.5} o={0.3}>
            <Fade v={[0.18, 0.45, 0.18]} d={2} />
          </Box>
          <Box {...LENS} {...neon} sw={2.2} />
          <Line d="M-6 -3.5l3.5 -1.6" stroke="#fff" sw={1.3} o={0.75} />
        </At>
      ))}
    </g>
  )
}
