import { Mesh, MeshLambertMaterial } from 'three'
import { BUILDING_MODELS } from '#features/worlds/farm/engine/buildings/models.ts'
import { DEBRIS_MODELS } from '#features/worlds/farm/engine/debris/models.ts'
import {
  pinHead,
  pinStem,
  soil,
  sprinklerBase,
  sprinklerHead,
} from '#features/worlds/farm/engine/field/fittings.ts'
import { highProduce, lowProduce, PLANTS } from '#features/worlds/farm/engine/field/plants.ts'
import { beehive, blockAnimal } from '#features/worlds/farm/engine/rooms/barn/figures.ts'
import { nest, productModel, waterTrough } from '#features/worlds/farm/engine/rooms/barn/goods.ts'
import type { ShapeBuilder } from '#features/worlds/stage/shapes/shape-builder.ts'
import { ANIMAL_PRODUCT_IDS } from '#shared/world/farm/goods/animals.ts'

const painted = new MeshLambertMaterial({ vertexColors: true })
const show = (model: () => ShapeBuilder) => () => new Mesh(model().geometry(), painted)

const named = (kind: string, models: Record<string, () => ShapeBuilder>) =>
  Object.fromEntries(Object.entries(models).map(([name, model]) => [`${kind} ${name}`, show(model)]))

/** What stands on a farm. What its instances tint is white. */
export default {
  ...named('build', BUILDING_MODELS),
  ...named('debris', DEBRIS_MODELS),
  ...named('field', { soil, lowProduce, highProduce, sprinklerBase, sprinklerHead, pinStem, pinHead }),
  ...named('plant', Object.fromEntries(PLANTS.entries())),
  ...named('barn', { nest, waterTrough, beehive, blockAnimal: () => blockAnimal(1) }),
  ...named('product', Object.fromEntries(ANIMAL_PRODUCT_IDS.map((id) => [id, () => productModel(id)]))),
}
