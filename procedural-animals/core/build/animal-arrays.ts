/*
 * Puts the body's mesh, weights and coat together with those of extra surfaces, if there are any,
 * into one set of vertex arrays. Extra vertices follow the body's in each array, so one vertex
 * number fits them all. Four separate coat channels are scaled and interleaved on the way.
 */
import type { AnimalArrays } from '../animal-data.ts'
import { fillVec4, PATTERN_COLOUR } from '../coat-kit.ts'
import type { CoatResult, ExtraSurfaces } from '../species.ts'
import type { MergedMesh } from './merge.ts'
import type { SkinWeights } from './skin-weights.ts'

/** The record's arrays: the body's vertices, then those of extra surfaces. */
export function animalArrays(
  mesh: MergedMesh,
  { skinIndex, skinWeight }: SkinWeights,
  coat: CoatResult,
  size: number,
  extra?: ExtraSurfaces,
): AnimalArrays {
  // Extra triangles count their vertices from 0, so their numbers move up by this: with 1000 body
  // vertices, extra vertex 2 becomes 1002.
  const own = mesh.nV
  const { pattern, mark, furLen, patternColor = fillVec4(own, PATTERN_COLOUR), surf } = coat
  // With extra surfaces, a channel that the body lacks must still be filled, or their values would
  // land on the body's vertices.
  const filled = (value: number, count = own) => new Float32Array(count).fill(value)
  return {
    pos: join(mesh.pos, extra?.pos),
    nrm: join(mesh.nrm, extra?.nrm),
    index: join(
      mesh.index,
      extra?.index.map((vertex) => vertex + own),
    ),
    skinIndex: join(skinIndex, extra?.skinIndex),
    skinWeight: join(skinWeight, extra?.skinWeight),
    comb: join(coat.comb, extra?.comb),
    tint: join(coat.tint, extra?.tint),
    coat: packCoat(
      [
        extra ? join(pattern ?? filled(1), extra.pattern) : pattern,
        extra ? join(mark ?? filled(1), extra.mark) : mark,
        extra ? join(furLen ?? filled(0), extra.furLen) : furLen,
        join(mesh.fade, extra && filled(1, extra.nV)),
      ],
      own + (extra?.nV ?? 0),
      size,
    ),
    pat: join(patternColor, extra?.patternColor),
    surf: join(surf ?? filled(0, 4 * own), extra?.surf),
  }
}

/**
 * Without extra surfaces the body's own array is returned, not a copy.
 */
function join<A extends Float32Array | Uint16Array | Uint32Array>(body: A, extra: A | undefined): A {
  if (!extra) return body
  const joined = new (body.constructor as new (length: number) => A)(body.length + extra.length)
  joined.set(body)
  joined.set(extra, body.length)
  return joined
}

type Channel = Float32Array | undefined

/** Pattern, mark, fur length and fade. Distances grow with the animal; its fur less. */
function packCoat(
  channels: [pattern: Channel, mark: Channel, furLen: Channel, fade: Channel],
  nV: number,
  size: number,
) {
  // At size 2, distances double while fur grows only about 1.27 times; the fade is a share and
  // stays.
  const growth = [size, size, size ** 0.35, 1]
  // What a missing channel leaves behind: outside pattern and marks, no fur, full fade.
  const packed = fillVec4(nV, [1, 1, 0, 1])
  channels.forEach((values, channel) =>
    values?.forEach((value, vertex) => (packed[4 * vertex + channel] = value * growth[channel])),
  )
  return packed
}
