import { path, type Point } from '../../kit/index.ts'

/** A level edge: its height and its two ends. */
type Edge = readonly [y: number, left: number, right: number]

/** Runs clockwise from the upper left corner, which is the way that a glint travels along it. */
export const trapezoidPath = ([top, topLeft, topRight]: Edge, [bottom, left, right]: Edge) =>
  path`M${topLeft} ${top}H${topRight}L${right} ${bottom}H${left}Z`

export const diamondPath = (x: number, y: number, halfWidth: number, halfHeight: number) =>
  path`M${x - halfWidth} ${y}L${x} ${y - halfHeight}L${x + halfWidth} ${y}L${x} ${y + halfHeight}Z`

/** One clockwise lap of an oval, from its left end (-1) or its right end (1). */
export const ovalLapPath = (x: number, y: number, rx: number, ry: number, from: -1 | 1) =>
  path`M${x + from * rx} ${y}A${rx} ${ry} 0 0 1 ${x - from * rx} ${y}A${rx} ${ry} 0 0 1 ${x + from * rx} ${y}`

/** The side of a thick disc whose top is the oval given. */
export const discSidePath = (x: number, y: number, rx: number, ry: number, depth: number) =>
  path`M${x - rx} ${y}A${rx} ${ry} 0 0 0 ${x + rx} ${y}v${depth}A${rx} ${ry} 0 0 1 ${x - rx} ${y + depth}Z`

/** A `transform` that leaves one point in place. */
export const scaleAbout = ([x, y]: Point, across: number, down = across) =>
  path`translate(${x} ${y}) scale(${across} ${down}) translate(${-x} ${-y})`
