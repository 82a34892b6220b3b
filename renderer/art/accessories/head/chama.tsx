import { AnimAttr, At, cyclePick, Dot, each, Glow, RisingMote, Shape } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { FLAME_FRAMES } from '../kit/head.tsx'

/** From the outside in. */
const FLAMES = [
  { scale: [1, 1], d: 0.9, colors: ['#f97316', '#ec4899', '#8b5cf6', '#f97316'] },
  { scale: [0.72, 0.8], d: 0.9, colors: ['#fbbf24', '#fb923c', '#f472b6', '#fbbf24'] },
  { scale: [0.4, 0.55], d: 0.7, colors: ['#fef9c3'] },
] as const

export function EternalFlame({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx} y={hy - 0.8 * R}>
      <Glow>
        <Dot y={-9} r={14} fill="#fb923c" o={0.1} />
      </Glow>
      <Dot y={-8} r={9} fill="#fbbf24" o={0.14} />
      <At scale={[(1.1 * R) / 28, (0.66 * R) / 28]}>
        {each(FLAMES, ({ scale, d, colors }, first) => (
          <At scale={scale}>
            <Shape d={FLAME_FRAMES[first]} fill={colors[0]}>
              <AnimAttr a="d" v={[0, 1, 2, 3].map((step) => cyclePick(FLAME_FRAMES, first + step))} d={d} />
              {colors.length > 1 && <AnimAttr a="fill" v={colors} d={4} />}
            </Shape>
          </At>
        ))}
      </At>
      <RisingMote x={-7} y={-12} rise={14} r={1.3} fill="#fde047" dur={1.6} />
      <RisingMote x={8} y={-14} rise={16} r={1.1} fill="#f472b6" dur={1.8} begin={0.5} />
      <RisingMote x={1} y={-18} rise={12} r={1.4} fill="#fff" dur={1.4} begin={1} />
      <RisingMote x={-11} y={-6} rise={12} r={1} fill="#c4b5fd" dur={1.7} begin={1.3} />
    </At>
  )
}
