import type { ReactNode, SVGAttributes } from 'react'
import { round2 } from '#shared/numbers.ts'
import { path, polygonPath, polylinePath, type Point } from './paths.ts'

type Geometry = 'x' | 'y' | 'r' | 'rx' | 'ry' | 'd' | 'points' | 'scale' | 'rotate'

/** What every shape takes, beside SVG's own attributes. A shape with a stroke and no fill is unfilled. */
export interface Paint extends Omit<SVGAttributes<SVGElement>, Geometry> {
  /** Opacity. */
  o?: number
  /** Stroke width. */
  sw?: number
  /** Degrees clockwise, about the shape's centre (a path's: the origin) or about the point given. */
  turn?: number | readonly [degrees: number, x: number, y: number]
}

function attributes({ o, sw, turn, ...rest }: Paint, x = 0, y = 0): SVGAttributes<SVGElement> {
  const [degrees, pivotX, pivotY] = typeof turn === 'object' ? turn : [turn, x, y]
  return {
    opacity: o,
    strokeWidth: sw,
    transform: degrees ? path`rotate(${degrees} ${pivotX} ${pivotY})` : undefined,
    ...rest,
    fill: rest.fill ?? (rest.stroke ? 'none' : undefined),
  }
}

interface Placed extends Paint {
  x?: number
  y?: number
}

export function Dot({ x = 0, y = 0, r, ...paint }: Placed & { r: number }) {
  return <circle cx={round2(x)} cy={round2(y)} r={round2(r)} {...attributes(paint, x, y)} />
}

export function Oval({ x = 0, y = 0, rx, ry, ...paint }: Placed & { rx: number; ry: number }) {
  return (
    <ellipse cx={round2(x)} cy={round2(y)} rx={round2(rx)} ry={round2(ry)} {...attributes(paint, x, y)} />
  )
}

/** From its upper left corner; `r` rounds the corners. */
export function Box({ x = 0, y = 0, w, h, r, ...paint }: Placed & { w: number; h: number; r?: number }) {
  const rest = attributes(paint, x + w / 2, y + h / 2)
  return <rect x={round2(x)} y={round2(y)} width={round2(w)} height={round2(h)} rx={r} {...rest} />
}

type Outline = { d: string | readonly Point[] } & Paint

/** A path, or the polygon through a list of points. */
export function Shape({ d, ...paint }: Outline) {
  const join = paint.stroke ? 'round' : undefined
  return <path d={typeof d === 'string' ? d : polygonPath(d)} strokeLinejoin={join} {...attributes(paint)} />
}

/** An unfilled stroke with round ends, along a path or through a list of points. */
export function Line({ d, ...paint }: Outline) {
  const outline = typeof d === 'string' ? d : polylinePath(d)
  return (
    <path
      d={outline}
      strokeLinecap="round"
      strokeLinejoin="round"
      {...attributes({ fill: 'none', ...paint })}
    />
  )
}

interface AtProps extends Placed {
  /** One factor, or one across and one down. */
  scale?: number | Point
  children?: ReactNode
}

/** A group whose origin is at (x, y), turned and then scaled there. Its paint is handed down. */
export function At({ x = 0, y = 0, turn, scale, o, sw, ...rest }: AtProps) {
  const steps = [
    (x !== 0 || y !== 0) && path`translate(${x} ${y})`,
    turn && `rotate(${[turn].flat().map(round2).join(' ')})`,
    scale !== undefined &&
      `scale(${[scale]
        .flat()
        .map((factor) => +factor.toFixed(4))
        .join(' ')})`,
  ]
  return <g transform={steps.filter(Boolean).join(' ') || undefined} opacity={o} strokeWidth={sw} {...rest} />
}

/** The soft shadow under a standing thing. */
export function GroundShadow(props: { cx: number; cy: number; rx: number; ry?: number; o?: number }) {
  const { cx, cy, rx, ry = 3, o = 0.22 } = props
  return <Oval x={cx} y={cy} rx={rx} ry={ry} fill="#000" o={o} />
}
