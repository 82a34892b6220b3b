import { At, Linear, path, Shape } from '../../kit/index.ts'

/** Makes a colour look like polished metal. It paints nothing on a level or upright line: use a thin box. */
export function MetalSheenGradient({ id, c }: { id: string; c: string }) {
  return (
    <Linear
      id={id}
      dir="diagonal"
      stops={[
        [0, '#fff', 0.95],
        [0.28, c],
        [0.55, c, 0.85],
        [0.78, '#fff', 0.55],
        [1, c],
      ]}
    />
  )
}

interface GemProps {
  x: number
  y: number
  r: number
  c: string
  line?: string
}

export function FacetGem({ x, y, r, c, line = '#00000055' }: GemProps) {
  const girdle = -0.2 * r
  const facets = path`M${-0.85 * r} ${girdle}H${0.85 * r}M0 ${-r}L${-0.35 * r} ${girdle}L0 ${r}L${0.35 * r} ${girdle}Z`
  return (
    <At x={x} y={y}>
      <Shape
        d={path`M0 ${-r}L${0.85 * r} ${girdle}L${0.5 * r} ${r}H${-0.5 * r}L${-0.85 * r} ${girdle}Z`}
        fill={c}
        stroke={line}
        sw={0.3}
      />
      <Shape d={facets} fill="#ffffff33" stroke="#ffffff66" sw={0.2} />
    </At>
  )
}
