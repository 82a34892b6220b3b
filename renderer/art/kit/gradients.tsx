import type { ReactNode, SVGAttributes } from 'react'

/** Bare colours are spread evenly. */
export type Stop = string | readonly [offset: number, color: string, opacity?: number]

export const url = (id: string) => `url(#${id})`

interface GradientProps extends Pick<SVGAttributes<SVGElement>, 'gradientTransform' | 'spreadMethod'> {
  /** Made from the drawing's `uid`: a fixed id would be shared with every other copy on the page. */
  id: string
  stops: readonly Stop[]
  /** In the drawing's units instead of the shape's box. A level or upright line has no box, and needs this. */
  user?: boolean
  /** Loops of the gradient itself. */
  children?: ReactNode
}

function stopsOf(stops: readonly Stop[]) {
  return stops.map((stop, at) => {
    const [offset, color, opacity] =
      typeof stop === 'string' ? [+(at / (stops.length - 1)).toFixed(3), stop] : stop
    return <stop key={at} offset={offset} stopColor={color} stopOpacity={opacity} />
  })
}

const DIRECTIONS = {
  down: [0, 0, 0, 1],
  up: [0, 1, 0, 0],
  right: [0, 0, 1, 0],
  diagonal: [0, 0, 1, 1],
} as const

type Direction = keyof typeof DIRECTIONS | readonly [x1: number, y1: number, x2: number, y2: number]

/** Runs from top to bottom unless `dir` says otherwise. */
export function Linear({
  stops,
  dir = 'down',
  user,
  children,
  ...rest
}: GradientProps & { dir?: Direction }) {
  const [x1, y1, x2, y2] = typeof dir === 'string' ? DIRECTIONS[dir] : dir
  return (
    <linearGradient
      x1={x1}
      y1={y1}
      x2={x2}
      y2={y2}
      gradientUnits={user ? 'userSpaceOnUse' : undefined}
      {...rest}
    >
      {stopsOf(stops)}
      {children}
    </linearGradient>
  )
}

type Circle = Partial<Record<'cx' | 'cy' | 'r' | 'fx' | 'fy', number>>

export function Radial({ stops, user, children, ...rest }: GradientProps & Circle) {
  return (
    <radialGradient gradientUnits={user ? 'userSpaceOnUse' : undefined} {...rest}>
      {stopsOf(stops)}
      {children}
    </radialGradient>
  )
}

/** The stops of a light that fades out towards its rim. */
export const glowStops = (color: string, opacity: number, rim = color): Stop[] => [
  [0, color, opacity],
  [1, rim, 0],
]

/** `by` is the standard deviation; `margin` how far the blur may reach past the shape's box, in boxes. */
export function Blur({ id, by, margin = 0.5 }: { id: string; by: number | string; margin?: number }) {
  const size = 1 + 2 * margin
  return (
    // In the default colour space a blur costs half as much again.
    <filter id={id} x={-margin} y={-margin} width={size} height={size} colorInterpolationFilters="sRGB">
      <feGaussianBlur stdDeviation={by} />
    </filter>
  )
}

/** Shows its children only within `shape` (a path's text, or shapes). */
export function Clip({ id, shape, children }: { id: string; shape: ReactNode; children?: ReactNode }) {
  return (
    <>
      <clipPath id={id}>{typeof shape === 'string' ? <path d={shape} /> : shape}</clipPath>
      {children && <g clipPath={url(id)}>{children}</g>}
    </>
  )
}
