import type { Object3D } from 'three'
import type { QualityTier } from '../../procedural-animals/core/quality.ts'
import { createAnimalRender } from '../../procedural-animals/core/render/render.ts'
import { buildAnimalData, createAnimal } from '../../procedural-animals/index.ts'
import { SPECIES } from '../../procedural-animals/species/index.ts'

/** In its coat, a moment after it has come. */
async function standing(id: string, quality: QualityTier): Promise<Object3D> {
  const request = { seed: 1, quality }
  const species = await SPECIES[id]()
  // Fish would swim out of the picture.
  if (species.plan === 'swimmer') return createAnimalRender(await buildAnimalData(id, request), species).group
  const animal = await createAnimal(id, request)
  for (let frame = 0; frame < 45; frame++) animal.update(1 / 30)
  return animal.object
}

export default Object.fromEntries(
  Object.keys(SPECIES).flatMap((id) =>
    (['crowd', 'low', 'medium', 'hero'] as const).map((quality) => [
      `${id} ${quality}`,
      () => standing(id, quality),
    ]),
  ),
)
