/*
 * Draws a flame and a wisp of steam, each looping through an animation that needs no script. Both
 * grow upwards from the point given.
 */
import { AnimTransform, At, Fade, Line, path, Scaling, Shape } from '../../kit/index.ts'

interface FlameProps {
  /** Where it stands. */
  x: number
  y: number
  /** Its scale: at 1 it is 8 tall. */
  s?: number
  outer?: string
  inner?: string
  begin?: number
}

/** A candle's flame. */
export function FlameFlicker({ x, y, s = 1, outer = '#f59e0b', inner = '#fef08a', begin }: FlameProps) {
  // The base lies on the origin, so the flicker stretches the flame upwards without lifting it.
  return (
    <At x={x} y={y} scale={s}>
      <Scaling v="1 1;0.9 1.12;1.05 0.94;1 1" d={0.9} begin={begin}>
        <Shape d="M0 0C-4.4 0-3-4.4 0-8C3-4.4 4.4 0 0 0Z" fill={outer} />
        <Shape d="M0-.6C-2-.6-1.4-2.8 0-4.6C1.4-2.8 2-.6 0-.6Z" fill={inner} />
      </Scaling>
    </At>
  )
}

interface WispProps {
  x: number
  y: number
  /** Its height. */
  h?: number
  begin?: number
  color?: string
}

/**
 * The two curves climb two thirds and one third of `h`: for 8, about 5.3 and 2.7. Fade and drift
 * must share duration and start, so that the jump back down happens while it is invisible.
 */
export function SteamWisp({ x, y, h = 8, begin, color = '#fff' }: WispProps) {
  return (
    <Line d={path`M${x} ${y}q-2 ${-h / 3} 0 ${(-2 * h) / 3}q2 ${-h / 6} 0 ${-h / 3}`} stroke={color} o={0}>
      <Fade v={[0, 0.7, 0]} d={2.6} begin={begin} />
      <AnimTransform type="translate" v="0 2;0 -3" d={2.6} begin={begin} />
    </Line>
  )
}
