import { type ReactNode, useId } from 'react'

/** Names for gradients and filters. Were they shared, hiding one banner would blank the others of its kind. */
export function useNames() {
  const own = useId().replace(/\W/g, '')
  return { id: (name: string) => `${own}-${name}`, url: (name: string) => `url(#${own}-${name})` }
}

/** 320 × 180 units that cover their box. */
export function BannerFrame({ label, children }: { label: string; children: ReactNode }) {
  return (
    <svg
      className="activity-banner"
      width="100%"
      height="100%"
      viewBox="0 0 320 180"
      preserveAspectRatio="xMidYMid slice"
      role="img"
      aria-label={label}
      strokeLinecap="round"
      strokeLinejoin="round"
      style={{ display: 'block', fontFamily: 'var(--font-title)' }}
    >
      {children}
    </svg>
  )
}

interface TitleProps {
  x: number
  y: number
  text: string
  size?: number
  fill?: string
  stroke?: string
  anchor?: 'start' | 'middle' | 'end'
  filter?: string
  spacing?: number
}

export function BannerTitle({
  text,
  size = 30,
  fill = '#fff',
  stroke = 'rgb(0 0 0 / 0.45)',
  anchor = 'start',
  spacing = -0.5,
  ...rest
}: TitleProps) {
  return (
    <text
      {...rest}
      {...{ fill, stroke }}
      fontSize={size}
      fontWeight={900}
      letterSpacing={spacing}
      textAnchor={anchor}
      strokeWidth={size / 7}
      paintOrder="stroke"
    >
      {text}
    </text>
  )
}

export function BannerSubtitle(props: TitleProps) {
  return <BannerTitle size={13} spacing={0} {...props} />
}

const stops = (colors: string[]) =>
  colors.map((color, at) => <stop key={at} offset={at / (colors.length - 1)} stopColor={color} />)

interface GradientProps {
  id: string
  colors: string[]
  /** Where it ends, in shares of the shape; it begins at the upper left. */
  to?: [x: number, y: number]
}

export function Gradient({ id, colors, to: [x2, y2] = [1, 1] }: GradientProps) {
  return <linearGradient {...{ id, x2, y2 }}>{stops(colors)}</linearGradient>
}

export function Radial({ id, colors }: GradientProps) {
  return <radialGradient id={id}>{stops(colors)}</radialGradient>
}

/** The scene's ground. */
export function Ground(props: Omit<GradientProps, 'id'>) {
  const { id, url } = useNames()
  return (
    <>
      <Gradient id={id('ground')} {...props} />
      <rect width="320" height="180" fill={url('ground')} />
    </>
  )
}

/** A light that fades towards its edge. `color` has six hex digits. */
export function Glow({
  color,
  ...circle
}: {
  cx: number
  cy: number
  r: number
  color: string
  opacity?: number
}) {
  const { id, url } = useNames()
  return (
    <>
      <Radial id={id('glow')} colors={[color, `${color}55`, `${color}00`]} />
      <circle opacity={0.6} {...circle} fill={url('glow')} />
    </>
  )
}

/** A filter that makes a thing shine in its own colours. */
export function Neon({ id }: { id: string }) {
  return (
    <filter id={id} x="-40%" y="-60%" width="180%" height="220%">
      <feGaussianBlur stdDeviation="3.5" />
      <feMerge>
        <feMergeNode />
        <feMergeNode in="SourceGraphic" />
      </feMerge>
    </filter>
  )
}

/** The corners of a star with `spikes` spikes, the first straight up; `jitter` makes a burst of it. */
export function starPoints(
  cx: number,
  cy: number,
  spikes: number,
  outer: number,
  inner: number,
  jitter = 0,
): string {
  return times(2 * spikes, (at) => {
    const angle = (at / spikes - 0.5) * Math.PI
    const radius = (at % 2 ? inner : outer) * (at % 3 ? 1 - jitter / 2 : 1 + jitter)
    return `${(cx + radius * Math.cos(angle)).toFixed(1)},${(cy + radius * Math.sin(angle)).toFixed(1)}`
  }).join(' ')
}

export function Sparkle({
  x,
  y,
  size,
  fill = '#fff',
}: {
  x: number
  y: number
  size: number
  fill?: string
}) {
  return <polygon points={starPoints(x, y, 4, size, size * 0.28)} fill={fill} />
}

export const times = <T,>(count: number, make: (at: number) => T): T[] =>
  Array.from({ length: count }, (_, at) => make(at))
