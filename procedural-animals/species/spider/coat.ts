/*
 * Paints the whole spider by visiting each vertex once: it samples noise, finds the dominant bone,
 * asks the matching cover function what lies there and writes the answer into the coat's arrays.
 * Hair lengths are smoothed between neighbours only after the loop, because that step needs
 * finished lengths and materials.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vectorAt } from '../../core/vec.ts'
import { coatArrays, tangent, writePaint } from '../../kit/paint.ts'
import { carapacePainter, coverAbdomen } from './coat-body.ts'
import { coverChelicera, coverFang, coverLimb, segmentOf } from './coat-limbs.ts'
import { coatPlan, type Cover, type Skin } from './coat-plan.ts'
import type { SpiderParams } from './variation.ts'

const ABDOMEN = ['abdomen', 'pedicel', 'spinnerets']

export function coat(context: CoatContext<SpiderParams>): CoatResult {
  const { nV, pos, nrm, rig, weights, regionOf, regionNames } = context
  const plan = coatPlan(context)
  const { palette, tarantula, mm, patternScale } = plan
  const coverCarapace = carapacePainter(plan)
  // Worked out once per bone rather than per vertex. The lookup by bone.index needs that index to
  // equal the bone's place in rig.BONES.
  const segments = rig.BONES.map(({ name }) => segmentOf(name))
  const cover = (skin: Skin, region: string): Cover => {
    const segment = segments[skin.bone.index]
    // Mesh regions are tested before bones, so fangs and chelicerae keep their own cover whichever
    // bone dominates. Their names end in the side's letter, which slice(-1) passes on.
    if (region.startsWith('fang')) return coverFang(plan, region.slice(-1))
    if (region.startsWith('chel')) return coverChelicera(plan, skin, region.slice(-1))
    if (segment >= 0) return coverLimb(plan, skin, segment)
    return ABDOMEN.includes(skin.bone.name) ? coverAbdomen(plan, skin) : coverCarapace(skin)
  }

  const arrays = coatArrays(nV, palette.stripe)
  const surf = new Float32Array(4 * nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    // The shift moves the fine noise to another part of the field, so that it does not follow the
    // coarse.
    const noise = (size: number, shift: number, octaves: number) =>
      fbmNoise3(point[0] / size + shift, point[1] / size, point[2] / size, octaves) - 0.5
    const coarse = noise(1.6 * mm, 0, 3)
    const bone = rig.BONES[weights.dominant[vertex]]
    const skin = { point, normal, bone, coarse, fine: noise(0.45 * mm, 7, 2) }
    const { colour, hair, gloss, lay, horn, pattern, mark = 1 } = cover(skin, regionNames[regionOf[vertex]])
    writePaint(arrays, vertex, {
      colour: [
        colour[0] * (1 + 0.22 * coarse),
        colour[1] * (1 + 0.2 * coarse),
        colour[2] * (1 + 0.16 * coarse),
      ],
      material: horn ? MATERIAL.KERATIN : MATERIAL.CHITIN,
      fur: hair,
      mark,
    })
    arrays.comb.set(tangent(lay, normal), 3 * vertex)
    if (pattern) {
      arrays.pattern[vertex] = pattern.distance
      arrays.patternColor.set([...pattern.colour, pattern.strength], 4 * vertex)
    }
    surf.set([gloss, -0.12 * mm, tarantula ? 0.1 : 0.35, 0], 4 * vertex)
  }
  // Reads the material back from the tint's fourth value, so it holds only once writePaint has run
  // for the vertex.
  const isHorn = (vertex: number) => arrays.tint[4 * vertex + 3] === MATERIAL.KERATIN
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isHorn)
  return { ...arrays, surf, stats: { patternScale } }
}
