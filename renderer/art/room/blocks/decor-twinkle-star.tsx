/*
 * Draws a star directly around its given point, without a moving wrapper. Its own opacity is 0, so
 * it stays unseen until the fade lifts it to 1 and back.
 */
import { curvedStarPath, Fade, Shape } from '../../kit/index.ts'

interface StarProps {
  x: number
  y: number
  /** How far its tips reach. */
  s: number
  fill?: string
  dur: number
  begin?: number
}

export const decorStarPath = (x: number, y: number, size: number) => curvedStarPath(x, y, size, 0.15)

export function DecorTwinkleStar({ x, y, s, fill = '#fff', dur, begin }: StarProps) {
  return (
    <Shape d={decorStarPath(x, y, s)} fill={fill} o={0}>
      <Fade v={[0, 1, 0]} d={dur} begin={begin} />
    </Shape>
  )
}
