import { BufferAttribute, BufferGeometry, Color, Mesh, MeshStandardMaterial } from 'three'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { buildInThread } from '../../procedural-animals/core/build/pipeline.ts'
import { mixColor } from '../../procedural-animals/core/coat-kit.ts'
import type { QualityTier } from '../../procedural-animals/core/quality.ts'
import { RENDER_DEFAULTS, renderParams } from '../../procedural-animals/core/render-parameters.ts'
import type { Rgb } from '../../procedural-animals/core/vec.ts'
import { SPECIES } from '../../procedural-animals/species/index.ts'

/** What colours the vertices: nothing, the bones that move them, or the coat without its fur. */
type Look = 'clay' | 'bones' | 'coat'

const clay = new MeshStandardMaterial({ color: '#c9a877', roughness: 0.9 })
const painted = new MeshStandardMaterial({ vertexColors: true, roughness: 0.9 })

/** An animal as it was built, before it is skinned, furred and moved. */
async function shape(id: string, quality: QualityTier, look: Look): Promise<Mesh> {
  const species = await SPECIES[id]()
  const data = buildInThread(species, { seed: 1, quality })
  const geometry = new BufferGeometry().setIndex(visible(data))
  geometry.setAttribute('position', new BufferAttribute(data.pos, 3))
  geometry.setAttribute('normal', new BufferAttribute(data.nrm, 3))
  if (look === 'clay') return new Mesh(geometry, clay)
  const { markColor = RENDER_DEFAULTS.markColor } = renderParams(species, data.params)
  const colourOf = look === 'bones' ? boneColour(data) : coatColour(data, markColor)
  const colours = Array.from({ length: data.nV }, (_, vertex) => colourOf(vertex)).flat()
  geometry.setAttribute('color', new BufferAttribute(Float32Array.from(colours), 3))
  return new Mesh(geometry, painted)
}

/** Where regions overlap, only the one that shows more. */
function visible({ index, coat }: AnimalData): number[] {
  const kept: number[] = []
  for (let at = 0; at < index.length; at += 3) {
    const triangle = index.subarray(at, at + 3)
    if (triangle.some((vertex) => coat[4 * vertex + 3] > 0.4)) kept.push(...triangle)
  }
  return kept
}

/** Each bone has a colour, which passes over where the skin does. */
function boneColour({ bones, skinIndex, skinWeight }: AnimalData): (vertex: number) => Rgb {
  const palette = bones.map((_, bone): Rgb => {
    const { r, g, b } = new Color().setHSL((bone * 0.382) % 1, 0.75, 0.55)
    return [r, g, b]
  })
  return (vertex) => {
    const sum: [number, number, number] = [0, 0, 0]
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      palette[skinIndex[slot]].forEach((value, channel) => (sum[channel] += skinWeight[slot] * value))
    }
    return sum
  }
}

function coatColour({ tint, coat, pat }: AnimalData, markColour: Rgb): (vertex: number) => Rgb {
  return (vertex) => {
    const [r, g, b] = tint.subarray(4 * vertex)
    const [pattern, mark] = coat.subarray(4 * vertex)
    const [patternR, patternG, patternB, opacity] = pat.subarray(4 * vertex)
    if (mark < 0) return markColour
    return mixColor([r, g, b], [patternR, patternG, patternB], pattern < 0 ? opacity : 0)
  }
}

export default Object.fromEntries(
  Object.keys(SPECIES).flatMap((id) => [
    [`${id} shape`, () => shape(id, 'high', 'clay')],
    [`${id} bones`, () => shape(id, 'medium', 'bones')],
    [`${id} crowd`, () => shape(id, 'crowd', 'coat')],
    [`${id} coat`, () => shape(id, 'hero', 'coat')],
  ]),
)
