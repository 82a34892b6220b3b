import type { Object3D } from 'three'
import { buildInThread } from '../../procedural-animals/core/build/pipeline.ts'
import type { QualityTier } from '../../procedural-animals/core/quality.ts'
import { createAnimalRender } from '../../procedural-animals/core/render/render.ts'
import { SPECIES } from '../../procedural-animals/species/index.ts'

/** An animal at rest in its coat. */
async function atRest(id: string, quality: QualityTier): Promise<Object3D> {
  const species = await SPECIES[id]()
  return createAnimalRender(buildInThread(species, { seed: 1, quality }), species).group
}

export default Object.fromEntries(
  Object.keys(SPECIES).flatMap((id) =>
    (['crowd', 'low', 'medium', 'hero'] as const).map((quality) => [
      `${id} ${quality}`,
      () => atRest(id, quality),
    ]),
  ),
)
