import { type BufferGeometry, PlaneGeometry, RingGeometry } from 'three'
import { halfCylinder, mergeShapes, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

const WHITE = '#ffffff'

/** A tile of tilled soil with its furrows. */
export function soil(): ShapeBuilder {
  const slab = new ShapeBuilder().box(0.96, 0.08, 0.96, 0, 0.04, 0, '#5a3520', { dark: 0.1 })
  for (const z of [-0.3, 0, 0.3])
    slab.add(halfCylinder(0.12, 0.86, 6).scale(1, 0.55, 1).translate(0, 0.08, z), '#6e4126', 0.35)
  return slab
}

export const sprinklerBase = () =>
  new ShapeBuilder()
    .cyl(0.06, 0.08, 0.55, 0, 0.275, 0, '#8a96a4', { seg: 8 })
    .cyl(0.24, 0.26, 0.08, 0, 0.04, 0, '#6a4426')

/** It spins, in the colour of its kind. */
export const sprinklerHead = () =>
  new ShapeBuilder()
    .cyl(0.16, 0.16, 0.12, 0, 0.6, 0, WHITE)
    .box(0.34, 0.05, 0.06, -0.2, 0.62, 0, WHITE)
    .box(0.34, 0.05, 0.06, 0.2, 0.62, 0, WHITE)

/** An automatic seeder's post. */
export const pinStem = () => new ShapeBuilder().cyl(0.025, 0.03, 0.34, 0, 0.17, 0, '#6b5a48', { seg: 6 })
export const pinHead = () => new ShapeBuilder().cyl(0.07, 0.04, 0.08, 0, 0.37, 0, WHITE, { seg: 8 })

/** A square of light, with its rim laid over it twice: in the middle, light and grass are of much the same green. */
export function tileLight(): BufferGeometry {
  const size = 0.92
  const corner = size / Math.SQRT2
  const rim = new RingGeometry(corner - 0.07, corner, 4, 1, Math.PI / 4)
  return mergeShapes([new PlaneGeometry(size, size), rim, rim]).rotateX(-Math.PI / 2)
}
