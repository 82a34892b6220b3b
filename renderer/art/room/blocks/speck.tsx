import { AnimTransform, Dot, Fade, type Point } from '../../kit/index.ts'

interface SpeckProps {
  x: number
  y: number
  r: number
  fill: string
  /** The offsets that it passes through. */
  way: readonly Point[]
  /** Its opacity at half time. */
  peak?: number
  /** Its opacity until it begins. */
  o?: number
  dur: number
  begin?: number
}

/** An ember, flake or mote that fades in and out along its way. */
export function Speck({ way, peak = 1, o = 0, dur, begin, ...dot }: SpeckProps) {
  return (
    <Dot {...dot} o={o}>
      <Fade v={[0, peak, 0]} d={dur} begin={begin} />
      <AnimTransform type="translate" v={way} d={dur} begin={begin} />
    </Dot>
  )
}
