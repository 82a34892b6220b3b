/*
 * Builds leaves and flowers as single outlines around their attachment point or centre, inked in
 * one colour.
 */
import { At, Dot, path, polar, seriesPath, Shape } from '../../kit/index.ts'
import { inked } from './finish.tsx'

interface LeafProps {
  /** Where it is attached. */
  x?: number
  y?: number
  length: number
  /** At 0 it points right. */
  turn: number
  color: string
  /** Its bulge, as a share of its length. */
  girth?: number
}

export function Leaf({ length, color, girth = 0.42, ...place }: LeafProps) {
  // A quadratic curve reaches half its control point's height, so length 10 puts the controls at
  // 4.2 but gives a leaf 4.2 wide in all.
  const [middle, bulge] = [0.4 * length, girth * length]
  return (
    <At {...place}>
      <Shape
        d={path`M0 0Q${middle} ${-bulge} ${length} 0Q${middle} ${bulge} 0 0ZH${0.7 * length}`}
        {...inked(color, 0.25)}
      />
    </At>
  )
}

interface FlowerProps {
  x: number
  y: number
  r: number
  color: string
  heart?: string
}

export function Flower({ x, y, r, color, heart = '#fde68a' }: FlowerProps) {
  const tips = seriesPath(5, (petal) => {
    const [toX, toY] = polar(0.62 * r, 72 * petal + 18)
    return path`A${0.4 * r} ${0.4 * r} 0 1 1 ${toX} ${toY}`
  })
  // Starts at -54 degrees, the same point as the last petal's end at 72 * 4 + 18 = 306, so the
  // outline closes without a gap.
  const [fromX, fromY] = polar(0.62 * r, -54)
  return (
    <At x={x} y={y}>
      <Shape d={path`M${fromX} ${fromY}${tips}Z`} {...inked(color, 0.25)} />
      <Dot r={0.32 * r} fill={heart} />
    </At>
  )
}
