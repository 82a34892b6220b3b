import { AnimTransform, At, Fade, Oval, times } from '../../kit/index.ts'

/** Rings that spread on water from where something falls in. */
export function Ripples({ x, y, reach }: { x: number; y: number; reach: number }) {
  return (
    <At x={x} y={y}>
      {times(2, (ring) => (
        <Oval rx={reach} ry={0.24 * reach} stroke="#fff" sw={0.5} o={0}>
          <AnimTransform type="scale" v={[0.15, 1]} d={2} b={ring} />
          <Fade v={[1, 0.7, 0]} d={2} b={ring} />
        </Oval>
      ))}
    </At>
  )
}
