import { facetedSolid, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

// White, for each plant has its own green.
const WHITE = '#ffffff'

function seedling(): ShapeBuilder {
  const plant = new ShapeBuilder().cyl(0.012, 0.016, 0.14, 0, 0.07, 0, WHITE, { seg: 4 })
  for (const side of [-1, 1]) {
    const leaf = facetedSolid(0.06)
      .scale(1.3, 0.35, 0.8)
      .rotateZ(0.4 * side)
    plant.add(leaf.translate(0.055 * side, 0.14, 0), WHITE)
  }
  return plant
}

function youngPlant(): ShapeBuilder {
  const plant = new ShapeBuilder()
  for (let leaf = 0; leaf < 5; leaf++) {
    const blade = facetedSolid(0.09).scale(1.6, 0.4, 0.7).rotateZ(0.6).translate(0.08, 0.16, 0)
    plant.add(blade.rotateY((2 * Math.PI * leaf) / 5), WHITE)
  }
  return plant
}

/** By radius and place. */
const CLUMPS = [
  [0.17, 0, 0.32, 0],
  [0.12, 0.12, 0.22, 0.06],
  [0.13, -0.12, 0.24, -0.04],
  [0.11, 0.02, 0.42, -0.08],
]

function grownPlant(): ShapeBuilder {
  const plant = new ShapeBuilder().cyl(0.03, 0.04, 0.35, 0, 0.175, 0, WHITE, { seg: 5 })
  for (const [radius, x, y, z] of CLUMPS) plant.add(facetedSolid(radius).translate(x, y, z), WHITE)
  return plant
}

/** A crop by its stage. */
export const PLANTS = [seedling, youngPlant, grownPlant]

/** What a ripe plant bears at its foot. */
export const lowProduce = () =>
  new ShapeBuilder()
    .ball(0.075, 0.07, 0, 0.05, WHITE)
    .ball(0.07, -0.06, 0.02, 0.04, WHITE)
    .ball(0.072, 0, 0.04, -0.07, WHITE)

/** What hangs in its leaves: between the clumps, or nobody would see it. */
export const highProduce = () =>
  new ShapeBuilder()
    .ball(0.075, 0, 0, 0.21, WHITE)
    .ball(0.07, -0.18, 0.06, 0.105, WHITE)
    .ball(0.072, 0.105, -0.05, -0.18, WHITE)
