import type { AnimalId } from '#shared/world/farm/goods/animals.ts'
import { FARM_ANIMALS } from '#shared/world/farm/goods/animals.ts'
import { idsOf } from '#shared/tables.ts'
import { createAnimal } from '../../procedural-animals/index.ts'
import { BREEDS } from '../../renderer/features/worlds/farm/engine/rooms/barn/breeds.ts'

const standing = async (id: AnimalId) => {
  const look = { seed: 3, quality: 'crowd', sex: 'female', age: 'adult', ...BREEDS[id] } as const
  const animal = await createAnimal(FARM_ANIMALS[id].model, look)
  return animal.update(0.02).object
}

/** Those that a farm's barn holds. */
export default Object.fromEntries(
  idsOf(FARM_ANIMALS)
    .filter((id) => FARM_ANIMALS[id].model !== 'hive')
    .map((id) => [id, () => standing(id)]),
)
