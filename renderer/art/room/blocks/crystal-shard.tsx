import { At, Line, path, Shape } from '../../kit/index.ts'

interface ShardProps {
  /** Where it stands. */
  x: number
  y: number
  w: number
  h: number
  tilt?: number
  /** The colours of its body, its shaded half and its lit facet. */
  a: string
  b: string
  c: string
}

export function CrystalShard({ x, y, w, h, tilt, a: body, b: shade, c: facet }: ShardProps) {
  const [side, shoulder] = [w / 2, -0.72 * h]
  return (
    <At x={x} y={y} turn={tilt}>
      <Shape d={path`M${-side} 0V${shoulder}L0 ${-h}L${side} ${shoulder}V0Z`} fill={body} />
      <Shape d={path`M0 0V${-h}L${side} ${shoulder}V0Z`} fill={shade} />
      <Shape d={path`M${-side} ${shoulder}L0 ${-h}V${-0.62 * h}Z`} fill={facet} o={0.85} />
      <Line d={path`M${-0.3 * w} -2V${-0.6 * h}`} stroke="#fff" sw={0.6} o={0.5} />
    </At>
  )
}
