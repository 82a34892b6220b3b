import { Fragment, type ReactNode } from 'react'

/** Draws each row of a table. The rows never move, so their places serve as keys. */
export const each = <const Row,>(rows: readonly Row[], draw: (row: Row, index: number) => ReactNode) =>
  rows.map((row, index) => <Fragment key={index}>{draw(row, index)}</Fragment>)

export const times = (count: number, draw: (index: number) => ReactNode) =>
  Array.from({ length: count }, (_, index) => <Fragment key={index}>{draw(index)}</Fragment>)

export const cyclePick = <Item,>(list: readonly Item[], index: number): Item => list[index % list.length]

export type Side = -1 | 1
export const SIDES: readonly Side[] = [-1, 1]

/**
 * Takes the right half of something, and draws it mirrored about `x` and then as it is.
 * Where the halves differ (a phase, a class), the child is a function of the side.
 */
export function BothSides({
  x = 0,
  children,
}: {
  x?: number
  children: ReactNode | ((side: Side) => ReactNode)
}) {
  return SIDES.map((side) => (
    <g key={side} transform={side < 0 ? `matrix(-1 0 0 1 ${2 * x} 0)` : undefined}>
      {typeof children === 'function' ? children(side) : children}
    </g>
  ))
}
