import type { ReactNode } from 'react'
import { round1, round2 } from '#shared/numbers.ts'
import { AnimMotion, Fade, heartPath, Moving, particleHash, times, type Values } from '../../kit/index.ts'
import type { EffectLayer } from '../geometry.ts'

/** In seconds. A negative `begin` starts part of the way through. */
export interface LoopTiming {
  dur: number
  begin: number
}

/** A particle's own length of loop and phase, so that a swarm is under way from the first frame. */
export function loopTiming(index: number, base: number, spread: number, salt = 3): LoopTiming {
  const dur = base + particleHash(index, salt) * spread
  return { dur, begin: -round2(particleHash(index, salt + 1) * dur) }
}

/** To spread into `AnimAttr` and its kin. */
export const loopAttrs = (dur: number, begin: number) => ({ d: round2(dur), begin })

export const signedSpread = (index: number, base: number, spread: number) =>
  (base + particleHash(index, 9) * spread) * (particleHash(index, 10) < 0.5 ? -1 : 1)

/** From `y0` to `y1`, swaying by about `amp` to one side and then to the other. */
export function driftPath(x: number, y0: number, y1: number, amp: number, drift = 0): string {
  const way = y1 - y0
  const point = (px: number, py: number) => `${round1(px)} ${round1(py)}`
  return `M${point(x, y0)}Q${point(x + drift / 4 + amp, y0 + way / 4)} ${point(x + drift / 2, y0 + way / 2)}T${point(x + drift, y1)}`
}

/** Even particles pass behind the pet, anywhere; odd ones before it, but beside its face. */
export function spreadParticles(
  count: number,
  layer: EffectLayer,
  R: number,
  build: (index: number, x: number) => ReactNode,
) {
  const first = layer === 'back' ? 0 : 1
  return times(Math.ceil((count - first) / 2), (nth) => {
    const index = first + 2 * nth
    const chance = particleHash(index, 1)
    if (layer === 'back') return build(index, 14 + chance * 92)
    const clear = R + 5
    return build(index, 60 + (nth % 2 ? 1 : -1) * (clear + chance * Math.max(4, 52 - clear)))
  })
}

interface PathMotionProps {
  d: string
  t: LoopTiming
  /** The four key times of fading in, staying and fading out. */
  fade?: Values | false
  children: ReactNode
}

export function PathMotion({ d, t, fade = [0, 0.15, 0.8, 1], children }: PathMotionProps) {
  const timing = loopAttrs(t.dur, t.begin)
  return (
    <g>
      <AnimMotion path={d} {...timing} />
      {fade && <Fade v={[0, 1, 1, 0]} k={fade} {...timing} />}
      {children}
    </g>
  )
}

type Wobble = LoopTiming & { children: ReactNode }

export function LoopTransform({
  type,
  values,
  dur,
  begin,
  soft = true,
  children,
}: Wobble & { type: 'scale' | 'rotate'; values: Values; soft?: boolean }) {
  return (
    <Moving type={type} v={values} ease={soft} {...loopAttrs(dur, begin)}>
      {children}
    </Moving>
  )
}

export const Spin = (props: Wobble) => (
  <LoopTransform type="rotate" values={[0, 360]} soft={false} {...props} />
)

export const Rock = ({ deg, ...props }: Wobble & { deg: number }) => (
  <LoopTransform type="rotate" values={[-deg, deg, -deg]} {...props} />
)

/** A leaf or a piece of paper seen turning over. */
export const Squash = ({ axis, min, ...props }: Wobble & { axis: 'x' | 'y'; min: number }) => (
  <LoopTransform type="scale" values={[[1, 1], axis === 'x' ? [min, 1] : [1, min], [1, 1]]} {...props} />
)

export const particleHeartPath = (size: number) => heartPath(0, 0, size)
