import type { Point } from '#shared/world/geometry.ts'

/** What a flat picture shows: the map from straight above. */
export interface FlatView {
  /** On the map. */
  centre: Point
  zoom: number
  /** In CSS pixels. */
  width: number
  height: number
}

/** From the picture's top to its bottom, in map units. */
const SEEN = 300
/** How far up the picture something stands that is a map unit high. */
const RISE = 0.55
const MAP_UNITS_PER_WORLD_UNIT = 10

/** Pixels for each map unit. */
export const viewScale = ({ height, zoom }: FlatView): number => height / SEEN / zoom

/** Where a map point is in the picture, or what stands `lift` world units above it. */
export function toPicture(view: FlatView, { x, y }: Point, lift = 0): Point {
  const scale = viewScale(view)
  return {
    x: (x - view.centre.x) * scale + view.width / 2,
    y: (y - view.centre.y) * scale + view.height / 2 - lift * MAP_UNITS_PER_WORLD_UNIT * scale * RISE,
  }
}

export function toMap(view: FlatView, x: number, y: number): Point {
  const scale = viewScale(view)
  return {
    x: (x - view.width / 2) / scale + view.centre.x,
    y: (y - view.height / 2) / scale + view.centre.y,
  }
}
