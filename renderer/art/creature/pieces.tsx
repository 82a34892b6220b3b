import { Dot } from '../kit/index.ts'
import type { CreatureColors } from './variant.ts'

export const IVORY = '#f5ecd8'

/** The light that keeps a monster going. */
export const Core = ({ x, y, r, colors }: { x: number; y: number; r: number; colors: CreatureColors }) => (
  <>
    <Dot x={x} y={y} r={r + 4} fill={colors.dark} />
    <Dot x={x} y={y} r={r} fill={colors.paint('core')} className="creature-core" />
  </>
)
