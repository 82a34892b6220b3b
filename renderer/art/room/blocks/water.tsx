import { round1 } from '#shared/numbers.ts'
import { AnimAttr, Dot, hash01, times } from '../../kit/index.ts'

interface BubblesProps {
  count: number
  /** The shortest rise, in seconds; the longest takes twice as long. */
  period: number
  /** How far into its rise a bubble may be at the start, in seconds. */
  stagger: number
  r: readonly [least: number, spread: number]
  sw: number
  heights: readonly [rest: number, from: number, to: number]
  wobble: readonly [right: number, left: number]
}

/** Bubbles that rise all over the room's width. */
export function Bubbles({ count, period, stagger, r, sw, heights: [rest, from, to], wobble }: BubblesProps) {
  return (
    <g fill="#fff" fillOpacity={0.15} stroke="#fff" strokeOpacity={0.7} strokeWidth={sw}>
      {times(count, (bubble) => {
        const x = round1(8 + 224 * hash01(bubble + 5))
        const timing = { d: period * (1 + hash01(bubble + 8)), b: stagger * hash01(bubble + 2) }
        return (
          <Dot x={x} y={rest} r={round1(r[0] + r[1] * hash01(bubble))}>
            <AnimAttr a="cy" v={[from, to]} {...timing} />
            <AnimAttr a="cx" v={[x, x + wobble[0], x - wobble[1], x]} {...timing} />
          </Dot>
        )
      })}
    </g>
  )
}
