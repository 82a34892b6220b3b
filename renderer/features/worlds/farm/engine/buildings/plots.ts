/*
 * Builds a straw mat in a four-sided frame and strews straw flecks by fixed arithmetic, so equal
 * sizes give equal beds.
 */
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

/** A bed for vegetables or trees: a mat of straw in a low frame. */
export function plot(width: number, depth: number): ShapeBuilder {
  const bed = new ShapeBuilder().box(width - 0.1, 0.05, depth - 0.1, 0, 0.025, 0, '#d8b46a', { dark: 0 })
  for (const side of [-1, 1]) {
    bed
      .box(width, 0.07, 0.12, 0, 0.035, side * (depth / 2 - 0.06), '#b98e4c')
      .box(0.12, 0.07, depth, side * (width / 2 - 0.06), 0.035, 0, '#b98e4c')
  }
  for (let fleck = 0; fleck < 3 * width; fleck++) {
    // Width 2 makes six flecks; the last has 1.85 % 1.6 = 0.25, hence x = -0.55.
    const x = -width / 2 + 0.2 + ((0.37 * fleck) % (width - 0.4))
    const z = -depth / 2 + 0.3 + ((0.61 * fleck) % (depth - 0.6))
    bed.box(0.06, 0.012, 0.18, x, 0.052, z, '#c9a15a', { ry: fleck })
  }
  return bed
}
