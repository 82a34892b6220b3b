/*
 * Draws looping glows, puffs, mist and runes, and computes the outlines of bolts, flames, galaxy
 * arms and curtains. The animated pieces take a duration `d` and a phase `b` from the caller and
 * pass them to their animations, so a caller sets a swarm out of step by varying `b`. SmokeWisp is
 * a RisingPuff with its own scales and opacities. The path builders depend on nothing but their
 * arguments, and since y grows downwards they negate heights to point up.
 */
import type { ReactNode } from 'react'
import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  AnimTransform,
  At,
  auraStarPath,
  centredHash,
  Dot,
  Fade,
  Line,
  Oval,
  path,
  polylinePath,
  Shape,
  url,
  type Point,
  type Values,
} from '../../kit/index.ts'

/** A loop's duration, and how far into it the thing is when the pet appears. */
export interface Phased {
  d: number
  b: number
}

type Light = Phased & { x: number; y: number; r: number; fill: string }

/**
 * The shape itself has opacity 0, so nothing shows until the fade runs. Brightness peaks at 0.3 of
 * the loop but size peaks half-way, so the star is still growing while it dims.
 */
export function AuraSparkle({ x, y, r, d, b, fill }: Light) {
  return (
    <At x={x} y={y}>
      <Shape d={auraStarPath(r)} fill={fill} o={0}>
        <Fade v={[0, 1, 0.2, 0]} k={[0, 0.3, 0.6, 1]} d={d} b={b} />
        <AnimTransform type="scale" v={[0.4, 1.1, 0.5]} d={d} b={b} />
      </Shape>
    </At>
  )
}

/**
 * Radius and opacity share one timing and swell together: with r = 5 the dot runs from 3 to 5 and
 * back.
 */
export function GlowDot({ x, y, r, fill, d, b }: Light) {
  return (
    <Dot x={x} y={y} r={r} fill={fill} o={0.2}>
      <Fade v={[0.15, 1, 0.15]} d={d} b={b} />
      <AnimAttr a="r" v={[0.6 * r, r, 0.6 * r]} d={d} b={b} />
    </Dot>
  )
}

interface RisingPuffProps extends Phased {
  x: number
  y: number
  dx?: number
  /** How far it rises. */
  dy: number
  /** Its scales on the way, its opacities, and their key times. */
  sv?: Values
  ov?: Values
  ok?: Values
  children: ReactNode
}

/**
 * Moves up by `dy`, which is positive for a rise because it is negated here. The scale has to add
 * to the translation (`sum`), or it would replace it and the puff would stay put. `ov` and `ok`
 * must have equally many entries, so override them together.
 */
export function RisingPuff({
  x,
  y,
  dx = 0,
  dy,
  d,
  b,
  sv = [1, 0.55],
  ov = [0, 1, 0.8, 0],
  ok = [0, 0.15, 0.6, 1],
  children,
}: RisingPuffProps) {
  return (
    <At x={x} y={y}>
      <g opacity={0}>
        <AnimTransform
          type="translate"
          v={[
            [0, 0],
            [dx, -dy],
          ]}
          d={d}
          b={b}
        />
        <AnimTransform type="scale" v={sv} sum d={d} b={b} />
        <Fade v={ov} k={ok} d={d} b={b} />
        {children}
      </g>
    </At>
  )
}

interface MistBandProps extends Phased {
  cx: number
  cy: number
  rx: number
  ry: number
  sway: number
  /** Its opacity, and the id of its gradient. */
  op: number
  gid: string
}

/**
 * The drift ends where it began, so the loop doesn't jump. The fade takes 0.8 of the drift's time,
 * so the two line up again only after four drifts, or five fades. With op = 0.5 the opacity moves
 * between 0.325 and 0.5.
 */
export function MistBand({ cx, cy, rx, ry, sway, d, b, op, gid }: MistBandProps) {
  return (
    <Oval x={cx} y={cy} rx={rx} ry={ry} fill={url(gid)} o={op}>
      <AnimTransform
        type="translate"
        v={[
          [-sway, 0],
          [sway, 0],
          [-sway, 0],
        ]}
        d={d}
        b={b}
      />
      <Fade v={[0.65 * op, op, 0.65 * op]} d={0.8 * d} b={b} />
    </Oval>
  )
}

/**
 * Grows as it rises, where a plain puff shrinks, and more in width (1.25) than in height (1.1).
 */
export function SmokeWisp({
  c,
  ...rise
}: Phased & { x: number; y: number; dx: number; dy: number; c: string }) {
  return (
    <RisingPuff
      {...rise}
      sv={[
        [1, 1],
        [1.25, 1.1],
      ]}
      ov={[0, 0.6, 0.45, 0]}
      ok={[0, 0.2, 0.65, 1]}
    >
      <Line d="M0 0C-6 -8 6 -16 0 -24S-4 -40 1 -48" stroke={c} sw={3} />
    </RisingPuff>
  )
}

const RUNE_GLYPHS = [
  'M-1.5 4V-4M-1.5 -1.5l3.5 -2.5M-1.5 1.5l4 -2.8',
  'M-2.5 4V-4L2.5 -1.5V4',
  'M-1.5 4V-4M-1.5 -2.4L2.5 0L-1.5 2.4',
  'M-2.5 4V-4M-2.5 -4L3 -0.8M-2.5 -1L3 2.2',
  'M-2 4V-4L2 -2L-2 0L2.4 4',
  'M0 4V-4M-3 -4L0 -0.5L3 -4',
  'M2 -4L-2 -1L2 1L-2 4',
] as const

/**
 * The wide faint stroke goes first, as a halo under the thin one. The index isn't wrapped: it must
 * be from 0 to 6.
 */
export function RuneGlyph({ i: index, c: color }: { i: number; c: string }) {
  return (
    <>
      <Line d={RUNE_GLYPHS[index]} stroke={color} sw={3} o={0.25} />
      <Line d={RUNE_GLYPHS[index]} stroke={color} sw={1.1} />
    </>
  )
}

/** A path through the points, each pushed aside by up to half of `amp`: a bolt. */
export const jitterPolyline = (points: readonly Point[], seed: number, amp: number) =>
  polylinePath(
    points.map(([x, y], at) => [
      round1(x + centredHash(seed + 3.7 * at) * amp),
      round1(y + centredHash(seed + 5.3 * at + 1) * amp),
    ]),
  )

/** Straight from (x0, 0) to (x1, y1), for `jitterPolyline` to break. */
export const boltPoints = (x0: number, x1: number, y1: number): Point[] =>
  Array.from({ length: 7 }, (_, at) => [x0 + ((x1 - x0) * at) / 6, (y1 * at) / 6])

/**
 * Rooted at the origin, with the tip a little to the right: h = 20 and w = 10 put it at (1.5,
 * -20).
 */
export const flameTonguePath = (h: number, w: number) =>
  path`M0 0C${-w} ${-0.25 * h} ${-0.8 * w} ${-0.65 * h} ${0.15 * w} ${-h}C${0.5 * w} ${-0.6 * h} ${w} ${-0.3 * h} 0 0Z`

/**
 * `lean` shifts the tip and the control points near it, but not those near the root, so the flame
 * bends without its foot moving.
 */
export const phoenixFlamePath = (length: number, w: number, lean: number) =>
  path`M0 0C${-w} ${-0.2 * length} ${lean - 0.9 * w} ${-0.7 * length} ${lean} ${-length}C${lean + 0.9 * w} ${-0.65 * length} ${w} ${-0.25 * length} 0 0Z`

/** `phase` is in radians. */
export const galaxyArmPath = (phase: number) =>
  polylinePath(
    Array.from({ length: 17 }, (_, at): Point => {
      // The radius grows from 18 to 58 while the angle turns by 3.4 radians; half-way, at = 8
      // gives 38 and phase + 1.7.
      const [distance, angle] = [18 + (40 * at) / 16, phase + (3.4 * at) / 16]
      return [round1(distance * Math.cos(angle)), round1(distance * Math.sin(angle))]
    }),
  )

const CURTAIN_FOOT = 96

export function auroraCurtainPath(x: number, top: number, width: number, sway: number): string {
  // Heights of the control points, a third and two thirds of the way up: top = 30 gives about 74.2
  // and 52.4.
  const [low, high] = [0.33, 0.66].map((share) => CURTAIN_FOOT - share * (CURTAIN_FOOT - top))
  const right = x + width
  // Both sides bend by +sway at `low` and -sway at `high`, so they run parallel. The right one is
  // drawn downwards and so names `high` first. The top is 2 narrower at each side, so `width` must
  // exceed 4.
  return path`M${x} ${CURTAIN_FOOT}C${x + sway} ${low} ${x - sway} ${high} ${x + 2} ${top}H${right - 2}C${right - sway} ${high} ${right + sway} ${low} ${right} ${CURTAIN_FOOT}Z`
}
