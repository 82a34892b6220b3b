import { BufferAttribute, BufferGeometry, Color, Mesh, MeshStandardMaterial } from 'three'
import { mergeRegions, type MergedMesh } from '../../procedural-animals/core/build/merge.ts'
import { meshJob, prepare } from '../../procedural-animals/core/build/prepare.ts'
import { computeSkinWeights } from '../../procedural-animals/core/build/skin-weights.ts'
import type { QualityTier } from '../../procedural-animals/core/quality.ts'
import type { RigRecord } from '../../procedural-animals/core/rig/rig.ts'
import { SPECIES } from '../../procedural-animals/species/index.ts'

const clay = new MeshStandardMaterial({ color: '#c9a877', roughness: 0.9 })
const painted = new MeshStandardMaterial({ vertexColors: true, roughness: 0.9 })

/** The body that a species sculpts, before coat, warps and motion. */
async function shape(id: string, quality: QualityTier, showBones: boolean): Promise<Mesh> {
  const species = await SPECIES[id]()
  const build = prepare(species, { seed: 1, quality })
  const parts = build.reg.jobs.map((_, job) => meshJob(species, build.o, job, build))
  const mesh = mergeRegions(parts, build)
  const geometry = new BufferGeometry().setIndex(visible(mesh))
  geometry.setAttribute('position', new BufferAttribute(mesh.pos, 3))
  geometry.setAttribute('normal', new BufferAttribute(mesh.nrm, 3))
  if (showBones) geometry.setAttribute('color', new BufferAttribute(boneColours(mesh, build.rig), 3))
  return new Mesh(geometry, showBones ? painted : clay)
}

/** Where regions overlap, only the one that shows more. */
function visible({ index, fade }: MergedMesh): number[] {
  const kept: number[] = []
  for (let at = 0; at < index.length; at += 3) {
    const triangle = index.subarray(at, at + 3)
    if (triangle.some((vertex) => fade[vertex] > 0.4)) kept.push(...triangle)
  }
  return kept
}

/** Each bone has a colour, which passes over where the skin does. */
function boneColours(mesh: MergedMesh, rig: RigRecord): Float32Array {
  const { skinIndex, skinWeight } = computeSkinWeights(mesh, rig)
  const palette = rig.BONES.map((_, bone) => new Color().setHSL((bone * 0.382) % 1, 0.75, 0.55))
  const colours = new Float32Array(3 * mesh.nV)
  skinWeight.forEach((weight, slot) => {
    const { r, g, b } = palette[skinIndex[slot]]
    const vertex = 3 * Math.floor(slot / 4)
    colours[vertex] += weight * r
    colours[vertex + 1] += weight * g
    colours[vertex + 2] += weight * b
  })
  return colours
}

export default Object.fromEntries(
  Object.keys(SPECIES).flatMap((id) => [
    [`${id} crowd`, () => shape(id, 'crowd', false)],
    [`${id} high`, () => shape(id, 'high', false)],
    [`${id} bones`, () => shape(id, 'medium', true)],
  ]),
)
