import { BufferAttribute, BufferGeometry, Group, Mesh, MeshStandardMaterial } from 'three'
import type { MeshPart } from '../../procedural-animals/core/build/mesher.ts'
import { meshJob, prepare } from '../../procedural-animals/core/build/prepare.ts'
import type { QualityTier } from '../../procedural-animals/core/quality.ts'
import { SPECIES } from '../../procedural-animals/species/index.ts'

const clay = new MeshStandardMaterial({ color: '#c9a877', roughness: 0.9 })

/** Where meshes overlap, only the one that shows more. */
function shape({ positions, normals, indices, name, patch }: MeshPart, fade: ShownShare): Mesh {
  const shown = Array.from({ length: positions.length / 3 }, (_, v) => {
    const [x, y, z] = positions.subarray(3 * v)
    return fade(x, y, z, name, patch?.[v] ?? 0) > 0.02
  })
  const kept: number[] = []
  for (let at = 0; at < indices.length; at += 3) {
    const triangle = indices.subarray(at, at + 3)
    if (triangle.some((vertex) => shown[vertex])) kept.push(...triangle)
  }
  const geometry = new BufferGeometry().setIndex(kept)
  geometry.setAttribute('position', new BufferAttribute(positions, 3))
  geometry.setAttribute('normal', new BufferAttribute(normals, 3))
  return new Mesh(geometry, clay)
}
type ShownShare = (x: number, y: number, z: number, region: string, inPatch: number) => number

async function animal(id: string, quality: string): Promise<Group> {
  const species = await SPECIES[id]()
  const build = prepare(species, { seed: 1, quality })
  const parts = build.reg.jobs.flatMap((_, job) => meshJob(species, build.o, job, build))
  return new Group().add(...parts.map((part) => shape(part, build.reg.fade ?? (() => 1))))
}

/** The bodies that species sculpt, before coat, warps and motion. */
export default Object.fromEntries(
  Object.keys(SPECIES).flatMap((id) =>
    (['crowd', 'high'] satisfies QualityTier[]).map((quality) => [
      `${id} ${quality}`,
      () => animal(id, quality),
    ]),
  ),
)
