import type { ReactNode } from 'react'
import { path, type Point } from './paths.ts'

/** The steps of a loop: `[0, 1, 0]`, `[[0, 0], [4, -2]]`, or the text "0;1;0". */
export type Values = string | readonly (number | string | readonly number[])[]

/** Every loop repeats for ever. Times are in seconds. */
export interface Timing {
  /** Duration. */
  d: number
  /** Phase: how far into the loop it is when the drawing appears. */
  b?: number
  /** Instead of a phase, a signed start: a positive one waits. */
  begin?: number
  /** Key times, one for each value, from 0 to 1. With any others the browser drops the loop without a word. */
  k?: Values
  /** Eases every step in and out, or by the spline given ("0.4 0 0.6 1"; several with semicolons). */
  ease?: boolean | string
  /** Jumps from value to value. */
  discrete?: boolean
}

const EASE_IN_OUT = '.45 0 .55 1'

const short = (value: number | string) => (typeof value === 'number' ? String(+value.toFixed(3)) : value)

const stepsOf = (values: Values): string[] =>
  typeof values === 'string'
    ? values.split(';')
    : values.map((value) => (typeof value === 'object' ? value.map(short).join(' ') : short(value)))

function loop({ d, b = 0, begin = -b, k, ease, discrete }: Timing, count: number) {
  const spline = ease === true ? EASE_IN_OUT : ease || undefined
  const evenTimes = spline && Array.from({ length: count }, (_, at) => at / (count - 1))
  const keyTimes = k ?? evenTimes
  return {
    dur: `${short(d)}s`,
    begin: begin ? `${short(begin)}s` : undefined,
    repeatCount: 'indefinite',
    calcMode: discrete ? 'discrete' : spline && 'spline',
    keyTimes: keyTimes && stepsOf(keyTimes).join(';'),
    keySplines:
      !spline || spline.includes(';')
        ? spline
        : Array(count - 1)
            .fill(spline)
            .join(';'),
  }
}

/** Loops the attribute `a` of the element that it stands in. */
export function AnimAttr({ a, v, ...timing }: { a: string; v: Values } & Timing) {
  const steps = stepsOf(v)
  return <animate attributeName={a} values={steps.join(';')} {...loop(timing, steps.length)} />
}

export const Fade = (props: { v: Values } & Timing) => <AnimAttr a="opacity" {...props} />

type TransformType = 'translate' | 'scale' | 'rotate' | 'skewX' | 'skewY'

/** Replaces the `transform` of the element that it stands in, unless `sum` adds it. */
export function AnimTransform({
  type,
  v,
  sum,
  ...timing
}: { type: TransformType; v: Values; sum?: boolean } & Timing) {
  const steps = stepsOf(v)
  return (
    <animateTransform
      attributeName="transform"
      type={type}
      values={steps.join(';')}
      additive={sum ? 'sum' : undefined}
      {...loop(timing, steps.length)}
    />
  )
}

interface MotionProps extends Timing {
  path: string
  /** How far along the path it is at each key time. */
  points?: Values
  rotate?: 'auto' | 'auto-reverse'
}

/** Carries the element that it stands in along a path. */
export function AnimMotion({ path: route, points, rotate, ...timing }: MotionProps) {
  const keyPoints = points ? stepsOf(points) : timing.ease ? ['0', '1'] : undefined
  const looping = loop(timing, keyPoints?.length ?? 2)
  // The default for motion, an even speed, ignores key points.
  const calcMode = looping.calcMode ?? (keyPoints && 'linear')
  return (
    <animateMotion
      path={route}
      rotate={rotate}
      keyPoints={keyPoints?.join(';')}
      {...looping}
      calcMode={calcMode}
    />
  )
}

interface MovingProps extends Timing {
  v: Values
  /** The point that stays in place; the origin if left out. */
  about?: Point
  children?: ReactNode
}

/** A group that moves by a transform. */
export function Moving({ type, about, children, ...looping }: MovingProps & { type: TransformType }) {
  const moved = (content: ReactNode) => (
    <g>
      <AnimTransform type={type} {...looping} />
      {content}
    </g>
  )
  if (!about) return moved(children)
  const [x, y] = about
  return (
    <g transform={path`translate(${x} ${y})`}>
      {moved(<g transform={path`translate(${-x} ${-y})`}>{children}</g>)}
    </g>
  )
}

/** Through angles: `[-4, 4, -4]` sways, `[0, 360]` spins. */
export const Turning = (props: MovingProps) => <Moving type="rotate" {...props} />

/** Through offsets: `[[0, 0], [0, -2], [0, 0]]`. */
export const Sliding = (props: MovingProps) => <Moving type="translate" {...props} />

/** Through factors, or pairs of them. */
export const Scaling = (props: MovingProps) => <Moving type="scale" {...props} />
