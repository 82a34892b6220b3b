/*
 * Draws a bird whose legs stand still while the rest tips about the point where they meet the
 * body. Tail and beak come before the body, which covers their roots; breast, wing and eye lie on
 * top.
 */
import { Dot, Line, Shape, Turning } from '../../kit/index.ts'
import { darker, inked } from './finish.tsx'

/** Stands on the origin, facing right, and bobs now and then. */
export function Songbird({ color, breast = '#fff7ed' }: { color: string; breast?: string }) {
  // Over 4 s it rests for 2.4 s, then dips 20 degrees and, more weakly, 14.
  return (
    <>
      <Line d="M-.8 0v-2M.9 0v-2" stroke="#c2410c" sw={0.5} />
      <Turning about={[0, -2]} v={[0, 0, 20, 0, 14, 0]} k={[0, 0.6, 0.7, 0.8, 0.9, 1]} d={4}>
        <Shape d="M-2.6-3L-8-5.4L-7.2-7L-2-5.6Z" {...inked(darker(color, 0.15), 0.3)} />
        <Shape d="M3.8-8L6.2-7.2L3.8-6.2Z" fill="#f97316" />
        <Shape
          d="M-4-5.4Q-1.6-5.4-1.2-7.6C-.6-11 4.4-10.6 4.2-6.8C5-.4-3.4.2-4-5.4Z"
          {...inked(color, 0.35)}
        />
        <Shape d="M3.9-5.8C4-2.6 1.6-1.4-.6-1.9C1.4-2.8.8-5.8 3.9-5.8Z" fill={breast} />
        <Shape d="M-3.4-4.8Q0-6.8.8-4.8Q0-2.2-3.4-4.8Z" fill={darker(color, 0.2)} />
        <Dot x={2.3} y={-7.8} r={0.55} fill="#1c1917" />
      </Turning>
    </>
  )
}
