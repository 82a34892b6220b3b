/*
 * Draws an ear of wheat that grows up from its foot, its grains in mirrored pairs, with colours
 * and edge handed down from the group.
 */
import { each, SIDES, times } from './series.tsx'
import { At, Oval, Shape } from './shapes.tsx'

interface WheatEarProps {
  /** The foot of its stalk. */
  x: number
  y: number
  /**
   * With 20, the pairs sit from −19 down to −11.8, 1.8 apart.
   */
  h: number
  /** Degrees that it is turned about its foot. */
  r?: number
  fill?: string
  dark?: string
}

export function WheatEar({ x, y, h, r, fill = '#eab308', dark = '#a16207' }: WheatEarProps) {
  return (
    <At x={x} y={y} turn={r} fill={fill} stroke={dark} sw={0.15}>
      <Shape d={`M0 0V${-h}`} sw={0.7} />
      {times(5, (pair) =>
        each(SIDES, (side) => (
          <Oval x={1.3 * side} y={1 - h + 0.09 * h * pair} rx={1.2} ry={0.75} turn={34 * side} />
        )),
      )}
      <Oval y={-h - 0.6} rx={0.75} ry={1.3} />
    </At>
  )
}
