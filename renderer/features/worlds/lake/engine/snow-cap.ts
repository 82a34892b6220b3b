import type { BufferGeometry } from 'three'
import { tintTopFaces } from '../../stage/shapes/shape-builder.ts'

/** Lays snow on what looks up: all whose normal rises above `threshold`. */
export const snowCap = (shape: BufferGeometry, threshold: number): BufferGeometry =>
  tintTopFaces(shape, '#f9fcff', threshold, 1)
