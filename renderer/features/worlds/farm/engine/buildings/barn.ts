/*
 * Builds the barn from plain shapes: a body extruded from the outline of its front, planks along
 * the roof, white trim, doors and some bales. The roof planks are laid along the same outline that
 * shapes the body, so a change to those points moves both.
 */
import { extrudePrism, plankBetween, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

const TRIM = '#f5f1e8'

/** Of the front, from one foot over the ridge to the other. */
const OUTLINE = [
  [5.2, 0],
  [5.2, 4.1],
  [3.85, 6.3],
  [0, 7.5],
  [-3.85, 6.3],
  [-5.2, 4.1],
  [-5.2, 0],
] as const

/** By place, turn and colour. */
const BALES = [
  [-3.6, 0.35, 5.2, 0.2, '#f2c94c'],
  [-3.3, 1.05, 5.15, -0.1, '#e8bd3f'],
  [3.7, 0.35, 5.1, -0.3, '#f2c94c'],
] as const

function addDoors(barn: ShapeBuilder): void {
  for (const side of [-1, 1]) {
    barn
      .box(1.75, 3.4, 0.12, 0.88 * side, 1.9, 4.25, '#b8322a')
      .box(1.75, 0.16, 0.08, 0.88 * side, 0.25, 4.33, TRIM)
      .box(0.22, 3.5, 0.14, 1.86 * side, 1.9, 4.28, TRIM)
    // The two boards cross as an X on each door. Turned by 1.09 radians, a board of 3.5 spans
    // about 1.62 by 3.1, which fits the door's 1.75 by 3.4.
    for (const rz of [-1.09, 1.09]) barn.box(3.5, 0.16, 0.08, 0.88 * side, 1.9, 4.33, TRIM, { rz })
  }
  barn.box(3.9, 0.22, 0.14, 0, 3.66, 4.28, TRIM).box(1.6, 1.3, 0.1, 0, 5.35, 4.25, '#8e2a22')
  for (const y of [4.65, 6.05]) barn.box(1.9, 0.14, 0.12, 0, y, 4.27, TRIM)
}

/** Red, under a roof with two slopes on each side. */
export function barn(): ShapeBuilder {
  const model = new ShapeBuilder()
    .box(10.9, 0.4, 8.9, 0, 0.15, 0, '#9c968a')
    .add(extrudePrism(OUTLINE, 8.4), '#d23a2e')
  // Edges 1 to 4 are the roof's slopes. Edges 0 and 5 are the upright walls and get no planks.
  for (let edge = 1; edge < 5; edge++) {
    const [from, to] = [OUTLINE[edge], OUTLINE[edge + 1]]
    plankBetween(model, from, to, 9.3, 0.32, 0, '#5b3b35')
    plankBetween(model, from, to, 0.14, 0.26, 4.28, TRIM)
  }
  for (const x of [-5.15, 5.15]) for (const z of [-4.15, 4.15]) model.box(0.3, 4.1, 0.3, x, 2.05, z, TRIM)
  for (const x of [-5.23, 5.23]) model.box(0.12, 1, 1.4, x, 2.6, 0, TRIM)
  addDoors(model)
  for (const [x, y, z, ry, color] of BALES) model.box(1.2, 0.7, 0.8, x, y, z, color, { ry, dark: 0.25 })
  return model
}
