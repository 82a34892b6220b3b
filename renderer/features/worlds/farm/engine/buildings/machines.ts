/*
 * Builds the factory, the battery store and the seeders' button from simple shapes. What has to be
 * treated apart comes separately: the factory's windows as a geometry for an unlit material, and
 * the battery's terminals as places from which sparks can jump. These must keep matching the solid
 * models, as they are put on in the model's own coordinates.
 */
import { type BufferGeometry, ConeGeometry } from 'three'
import { extrudePrism, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

const BRICK = '#8e432c'

/**
 * Made anew for each side, because `translate` changes the geometry itself; a shared one would be
 * moved twice.
 */
const gable = () =>
  extrudePrism(
    [
      [-2.6, 0],
      [2.6, 0],
      [0, 0.95],
    ],
    0.1,
  ).rotateY(Math.PI / 2)

/** Without its windows, which are lit by day and night. */
export function factory(): ShapeBuilder {
  const house = new ShapeBuilder().box(7.6, 3, 5.6, 0, 1.5, 0, '#b0563a', { dark: 0.2 })
  // Seven lines between the rows of bricks, at heights from 0.4 to 2.8. They are 0.02 wider than
  // the walls, so they stand out by 0.01 on each side and don't lie in the same plane.
  for (let row = 1; row <= 7; row++) house.box(7.62, 0.03, 5.62, 0, 0.4 * row, 0, BRICK)
  house.box(8.1, 0.2, 6.1, 0, 3.1, 0, '#6b6f77')
  for (const side of [-1, 1]) {
    house
      .box(8.1, 0.16, 3.15, 0, 3.6, 1.4 * side, '#7d8189', { rx: 0.38 * side })
      .add(gable().translate(3.75 * side, 3.2, 0), '#b0563a', 0)
  }
  return house
    .box(0.8, 2.8, 0.8, 2.6, 4.4, -1.4, BRICK)
    .box(1, 0.2, 1, 2.6, 5.85, -1.4, '#5a2f22')
    .box(2.4, 2, 0.06, 0, 1, 2.82, '#5a3a24')
    .box(0.05, 2, 0.07, 0, 1, 2.83, '#3e2413')
}

export function factoryWindows(): BufferGeometry {
  const panes = new ShapeBuilder()
  // The front wall is at 2.8; a pane 0.06 thick around 2.82 reaches out to 2.85.
  for (const x of [-2.6, 2.6]) panes.box(1.2, 0.9, 0.06, x, 1.8, 2.82, '#ffe9a8', { dark: 0 })
  return panes.geometry()
}

// oxfmt-ignore
const BOLT = [
  [0.07, 0.3], [-0.13, 0.01], [-0.01, 0.01], [-0.09, -0.3], [0.14, 0.04], [0.02, 0.04], [0.12, 0.3],
] as const

/** Where it sparks: above its two terminals. */
export const TERMINALS = [
  [-0.35, 2.16, 0],
  [0.35, 2.16, 0],
] as const

/**
 * The bolt on the front is made twice: a larger brown one behind a yellow one, which leaves a dark
 * rim.
 */
export function batteryStore(): ShapeBuilder {
  const store = new ShapeBuilder()
    .box(1.7, 1.5, 1.6, 0, 0.75, 0, '#5b6b7d')
    .box(1.8, 0.12, 1.7, 0, 1.56, 0, '#3d4955')
    .box(1.1, 0.25, 1, 0, 1.75, 0, '#8a96a4')
    .box(1.1, 0.8, 0.06, 0, 0.9, 0.81, '#1f2a33')
    .add(extrudePrism(BOLT, 0.02).scale(1.22, 1.15, 1).translate(0, 0.92, 0.85), '#6b4300')
    .add(extrudePrism(BOLT, 0.03).translate(0, 0.92, 0.87), '#ffcf33')
  for (const x of [-0.33, -0.11, 0.11, 0.33]) store.box(0.12, 0.06, 0.04, x, 0.38, 0.85, '#7ed957')
  // Only the x is taken from `TERMINALS`. The caps end at 2.145, just under the 2.16 where the
  // sparks start, so a change in height has to be made in both places.
  for (const [x] of TERMINALS) {
    store
      .cyl(0.06, 0.07, 0.24, x, 1.98, 0, '#9aa5b1', { seg: 8 })
      .cyl(0.08, 0.08, 0.05, x, 2.12, 0, x < 0 ? '#c0392b' : '#2f3a46', { seg: 8 })
  }
  return store
}

/** The seeders' button, with its silo beside it. */
export function seederButton(): ShapeBuilder {
  // Where the two parts stand along x, on either side of the model's middle.
  const [button, silo] = [-0.5, 0.45]
  const model = new ShapeBuilder()
    .cyl(0.13, 0.17, 0.5, button, 0.25, 0, '#6f7883')
    .cyl(0.18, 0.18, 0.05, button, 0.51, 0, '#4f5761', { seg: 12 })
    .cyl(0.09, 0.1, 0.06, button, 0.57, 0, '#a8382f')
    .cyl(0.3, 0.32, 0.85, silo, 0.425, 0, '#9a6a3c', { seg: 12 })
    .add(new ConeGeometry(0.36, 0.3, 12).translate(silo, 1, 0), '#7d8794')
    .box(0.08, 0.08, 0.22, silo, 0.2, 0.35, '#5b6b7d', { rx: 0.5 })
  // Two bands round the silo, a little wider than its 0.3 to 0.32, so that they show.
  for (const y of [0.18, 0.62]) model.cyl(0.33, 0.33, 0.05, silo, y, 0, '#5b6b7d', { seg: 12 })
  return model
}
