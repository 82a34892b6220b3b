import type { BufferGeometry } from 'three'
import { tintTopFaces } from '../../stage/shapes/shape-builder.ts'

export const SNOW = '#f9fcff'

/** Lays snow on what looks up: all whose normal rises above `threshold`. */
export const snowCap = (shape: BufferGeometry, threshold: number): BufferGeometry =>
  tintTopFaces(shape, SNOW, threshold, 1)
