import type { ReactNode } from 'react'
import { each, RisingMote, SIDES, type Point } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { shoulderPoint, SideGroup } from '../kit/wings.tsx'

interface WingPairProps {
  geo: AccessoryGeometry
  /** How far out and up the roots lie, as shares of the body's radii. */
  root: Point
  scale?: number
  /** The right wing, drawn from its root. */
  children: ReactNode
}

export const WingPair = ({ geo, root, scale, children }: WingPairProps) =>
  each(SIDES, (side) => (
    <SideGroup s={side} {...shoulderPoint(geo, side, ...root)} k={scale}>
      {children}
    </SideGroup>
  ))

interface WingEmbersProps extends Pick<WingPairProps, 'geo' | 'root'> {
  /** From the right wing's root. */
  embers: readonly { dx: number; dy: number; r: number; fill: string; begin: number }[]
  rise: number
  dur: number
  /** How much later the left wing's embers start. */
  lag: number
}

export const WingEmbers = ({ geo, root, embers, rise, dur, lag }: WingEmbersProps) =>
  each(SIDES, (side) => {
    const { x, y } = shoulderPoint(geo, side, ...root)
    return each(embers, ({ dx, dy, r, fill, begin }) => (
      <RisingMote
        x={x + side * dx}
        y={y + dy}
        rise={rise}
        r={r}
        fill={fill}
        dur={dur}
        begin={begin + (side < 0 ? lag : 0)}
      />
    ))
  })
