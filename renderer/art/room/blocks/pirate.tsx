import { each, Line, Oval, Shape, type Point } from '../../kit/index.ts'
import { inked } from './finish.tsx'

/** A skull over crossed bones, 12 wide, about the origin. `hollow` is the colour of what it is painted on. */
export function JollyRoger({ color, hollow }: { color: string; hollow: string }) {
  return (
    <>
      <Line d="M-5 1L5 6M5 1L-5 6" stroke={color} sw={1.3} />
      <Line
        d="M-5.6 1.4h0M-5 .3h0M5.6 1.4h0M5 .3h0M-5.6 5.6h0M-5 6.7h0M5.6 5.6h0M5 6.7h0"
        stroke={color}
        sw={1.4}
      />
      <Shape
        d="M-4-2a4 4 0 0 1 8 0q0 2-1.7 2.6V2.8H-2.3V.6Q-4 0-4-2Z"
        fill={color}
        stroke={hollow}
        sw={0.4}
      />
      <Line d="M-1.6-1.8h0M1.6-1.8h0" stroke={hollow} sw={2} />
      <Line d="M0-.3v.3M-.8 1.6v1M.8 1.6v1" stroke={hollow} sw={0.5} />
    </>
  )
}

export function Doubloons({ at }: { at: readonly Point[] }) {
  return each(at, ([x, y]) => <Oval x={x} y={y} rx={2.3} ry={0.95} {...inked('#facc15', 0.3)} />)
}
