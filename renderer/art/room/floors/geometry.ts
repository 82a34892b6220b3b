import { round1 } from '#shared/numbers.ts'
import { ROOM_SIZE } from '#shared/pet/room.ts'

/** A point of a floor's pattern: `x` as measured along the front edge, `depth` from 0 (the wall) to 1. */
export type FloorSpot = readonly [x: number, depth: number]

export const ROOM_ART_GEOMETRY = {
  wallLine: ROOM_SIZE.wall,
  bottom: ROOM_SIZE.h,
  depth: ROOM_SIZE.h - ROOM_SIZE.wall,
  width: ROOM_SIZE.w,
  centre: ROOM_SIZE.w / 2,
  /** A pattern laid over this span still fills the room's width at the wall, where it is squeezed. */
  patternFrom: -60,
  patternTo: 300,
} as const

const { wallLine, depth: bandDepth, centre } = ROOM_ART_GEOMETRY
const SQUEEZE_AT_WALL = 0.28

/** Pulls `x` towards the middle of the room, the more the nearer `y` is to the wall. */
export const floorPerspectiveX = (x: number, y: number): number =>
  centre + (x - centre) * (1 - SQUEEZE_AT_WALL + (SQUEEZE_AT_WALL * (y - wallLine)) / bandDepth)

/** Equal steps of `depth` give rows that grow towards the viewer. */
export const floorDepthY = (depth: number): number =>
  wallLine + bandDepth * (0.55 * depth + 0.45 * depth ** 2)

export function floorPoint(x: number, depth: number): [x: number, y: number] {
  const y = floorDepthY(depth)
  return [floorPerspectiveX(x, y), y]
}

export function floorPolygonPath(spots: readonly FloorSpot[]): string {
  const corners = spots.map((spot) =>
    floorPoint(...spot)
      .map((value) => value.toFixed(2))
      .join(' '),
  )
  return `M${corners.join('L')}Z`
}

export const floorQuadPath = (left: number, right: number, back: number, front: number): string =>
  floorPolygonPath([
    [left, back],
    [right, back],
    [right, front],
    [left, front],
  ])

/** Like `floorPolygonPath`, for corners that are given with their y in the room. */
export const perspectivePolygonPath = (corners: readonly (readonly [x: number, y: number])[]): string =>
  `M${corners.map(([x, y]) => `${round1(floorPerspectiveX(x, y))} ${y}`).join('L')}Z`

/** A joint that runs from the wall to `x` on the front edge. */
export const floorJointPath = (x: number): string =>
  `M${floorPerspectiveX(x, wallLine).toFixed(2)} ${wallLine}L${x} ${ROOM_ART_GEOMETRY.bottom}`
