import type { ReactNode } from 'react'
import { Shape } from '#art/kit/index.ts'

export const LEAF = '#4fb53a'
export const LEAF_LINE = '#2a6f24'
export const BARK = '#6b4a2a'

/** The outline of something that is painted in `color`: white things are seen on light ground, too. */
export const lineOf = (color: string): string => `color-mix(in oklab, ${color}, #32140a 52%)`
export const shadeOf = (color: string): string => `color-mix(in oklab, ${color}, #5a2a12 22%)`

interface DrawingProps {
  /** The side of its square, in the drawing's own units. */
  box: number
  size: number
  children?: ReactNode
}

/** They are many and never move, so they are plain pictures without a clock. */
export const Drawing = ({ box, size, children }: DrawingProps) => (
  <svg viewBox={`0 0 ${box} ${box}`} width={size} height={size} aria-hidden="true">
    {children}
  </svg>
)

/** A light on the upper left of something round. */
export const Shine = ({ d, o = 0.55, sw = 1.6 }: { d: string; o?: number; sw?: number }) => (
  <path d={d} stroke="#fff" strokeOpacity={o} strokeWidth={sw} strokeLinecap="round" fill="none" />
)

/** Outlined in its own darker tone. */
export const Solid = ({
  d,
  fill,
  sw = 1.2,
  line,
}: {
  d: string
  fill: string
  sw?: number
  line?: string
}) => <Shape d={d} fill={fill} stroke={line ?? lineOf(fill)} sw={sw} />
