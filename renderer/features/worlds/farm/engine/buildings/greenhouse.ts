/*
 * Builds the greenhouse in two parts that must fit each other: the solid frame with its floor,
 * shelf and pots, and the glass as a geometry of its own, since it's drawn with another material.
 * Both use the same tilt and slope, so the panes follow the rafters.
 */
import { BoxGeometry, type BufferGeometry } from 'three'
import { extrudePrism, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

const FRAME = '#f5f7f2'
const WOOD = '#9a6a3c'
const RISE = 1.6
/**
 * The roof climbs 1.6 over half the depth of 4, about 22 degrees. `SLOPE` is the length of that
 * incline, √(4² + 1.6²) ≈ 4.31, and has to change along with `RISE`.
 */
const TILT = Math.atan(RISE / 4)
const SLOPE = 4.31
/** Of posts and rafters. */
const ALONG = [-6, -4, -2, 0, 2, 4, 6]
const PLANTS = ['#3fae46', '#e2452f', '#ffd23f', '#ff8fc4']

const plain = { dark: 0 }

/** Without its glass. */
export function greenhouse(): ShapeBuilder {
  const house = new ShapeBuilder()
    // So low that tilled soil lies on top.
    .box(12, 0.12, 8, 0, -0.05, 0, '#b9b2a2', plain)
    .box(10, 0.06, 6, 0, -0.01, 0, WOOD, plain)
    .box(12.2, 0.14, 0.16, 0, 4.65, 0, FRAME, plain)
    .box(9.6, 0.08, 0.5, 0, 0.9, -3.6, WOOD, plain)
  for (const side of [-1, 1]) {
    for (const x of ALONG) {
      house
        .box(0.12, 3, 0.12, x, 1.5, 4 * side, FRAME, plain)
        .box(0.1, 0.1, SLOPE, x, 3.85, 2 * side, FRAME, { rx: TILT * side, dark: 0 })
    }
    for (const z of [-2, 0, 2]) house.box(0.12, 3, 0.12, 6 * side, 1.5, z, FRAME, plain)
    for (const y of [0.1, 3]) {
      house.box(12, 0.12, 0.12, 0, y, 4 * side, FRAME, plain).box(0.12, 0.12, 8, 6 * side, y, 0, FRAME, plain)
    }
  }
  for (let pot = 0; pot < 8; pot++) {
    // Eight pots from -4.4 to 4, so the four plant colours come round twice.
    const x = -4.4 + 1.2 * pot
    house
      .cyl(0.16, 0.12, 0.26, x, 1.07, -3.6, '#c96b3a', { seg: 8, dark: 0 })
      .ball(0.18, x, 1.3, -3.6, PLANTS[pot % 4])
  }
  return house
}

/** The front stays open. */
export function greenhouseGlass(): BufferGeometry {
  const glass = new ShapeBuilder()
  const add = (pane: BufferGeometry) => glass.add(pane, '#ffffff', 0)
  // The back wall, the only upright pane along the length.
  add(new BoxGeometry(12, 3, 0.03).translate(0, 1.5, -4))
  for (const side of [-1, 1]) {
    add(new BoxGeometry(12, 0.04, SLOPE).rotateX(TILT * side).translate(0, 3.8, 2 * side))
    add(new BoxGeometry(0.03, 3, 8).translate(6 * side, 1.5, 0))
    // The triangle is drawn across the front, then turned a quarter to close a side above the
    // wall's height of 3.
    const gable = extrudePrism(
      [
        [-4, 0],
        [4, 0],
        [0, RISE],
      ],
      0.03,
    )
    add(gable.rotateY(Math.PI / 2).translate(6 * side, 3, 0))
  }
  return glass.geometry()
}
