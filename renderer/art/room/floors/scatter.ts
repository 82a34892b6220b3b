import { sinHash } from '../../kit/index.ts'
import { floorPoint, ROOM_ART_GEOMETRY } from './geometry.ts'

const { wallLine, depth, centre } = ROOM_ART_GEOMETRY

/** From 0 at the wall to 1 at the front edge: what lies on a floor grows with it. */
export const nearness = (y: number): number => (y - wallLine) / depth

/** A spot anywhere on a floor that is `span` wide at its front edge. */
export const scatterOnFloor = (xSeed: number, depthSeed: number, span = 300) =>
  floorPoint(centre + span * (sinHash(xSeed) - 0.5), sinHash(depthSeed))
