import type { ReactNode } from 'react'
import { At, BothSides, Dot, Glow, path, Shape, starPath, type Paint, type Point } from '../../kit/index.ts'
import { CENTRE_X, type SpeciesDrawInput } from '../model.ts'

/** Takes what lies right of the figure's centre line, and adds its mirror image. */
export const Pair = ({ children }: { children: ReactNode }) => <BothSides x={CENTRE_X}>{children}</BothSides>

/** Gives points in head radii from the head's centre. */
export const headPoints =
  ({ hx, hy, R }: SpeciesDrawInput) =>
  (...points: Point[]): Point[] =>
    points.map(([x, y]) => [hx + x * R, hy + y * R])

/** A species' own feet stand higher than the plain ones. */
export const footY = ({ hy, R }: SpeciesDrawInput, bodyRy: number) => hy + 0.95 * R + 0.85 * bodyRy

/** Takes the right ear. The turn is outside the class, whose twitch would otherwise undo it. */
export function Ears({ turn, about, children }: { turn: number; about: Point; children: ReactNode }) {
  return (
    <Pair>
      <At turn={[turn, ...about]}>
        <g className="pet-ear">{children}</g>
      </At>
    </Pair>
  )
}

interface Spot {
  x?: number
  y?: number
  r: number
  fill: string
}

export const LitDot = (spot: Spot) => (
  <Glow>
    <Dot {...spot} />
  </Glow>
)

export const Star = ({ x = 0, y = 0, r, fill }: Spot) => <Shape d={starPath(x, y, r)} fill={fill} />

/** A lens that hangs from the height `y` down to `to`, about the centre line. */
export function Bib({
  width,
  y,
  to,
  ...paint
}: { width: number; y: number; to: number } & Omit<Paint, 'to' | 'width'>) {
  const [half, depth] = [width / 2, to - y]
  return (
    <Shape
      d={path`M${CENTRE_X - half} ${y}q${half} ${2 * depth} ${width} 0q${-half} ${0.3 * depth} ${-width} 0z`}
      {...paint}
    />
  )
}

/** From its upper horn round the left to its lower one. */
export const moonPath = ([x1, y1]: Point, [x2, y2]: Point, outer: number, inner: number) =>
  path`M${x1} ${y1}A${outer} ${outer} 0 1 0 ${x2} ${y2}A${inner} ${inner} 0 0 1 ${x1} ${y1}Z`

/** Two claws below a foot's centre. */
export const Claws = ({ depth, fill }: { depth: number; fill: string }) => (
  <Shape d={`M-4 2l2 ${depth}l2 ${-depth}l2 ${depth}l2 ${-depth}z`} fill={fill} />
)
