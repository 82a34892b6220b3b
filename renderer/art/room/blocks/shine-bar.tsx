import { AnimAttr, Box } from '../../kit/index.ts'

interface ShineBarProps {
  /** Its left edge sweeps between these; both lie outside the glass, which the caller clips it to. */
  from: number
  to: number
  y: number
  w: number
  h: number
  o: number
  turn: readonly [degrees: number, x: number, y: number]
  dur: number
  /** The share of the loop that the sweep takes; it then rests. */
  sweep: number
}

/** A slanted bar of light that passes over glass or varnish now and then. */
export function ShineBar({ from, to, dur, sweep, ...bar }: ShineBarProps) {
  return (
    <Box x={from} fill="#fff" {...bar}>
      <AnimAttr a="x" v={[from, to, to]} k={[0, sweep, 1]} d={dur} />
    </Box>
  )
}
