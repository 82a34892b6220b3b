import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { shortenFurOnSlopes } from '../../core/build/fur-slope.ts'
import type { CoatContext } from '../../core/species.ts'
import type { CoatArrays } from '../../kit/paint.ts'

interface Fur extends Pick<CoatArrays, 'furLen' | 'tint'> {
  /** How steeply it may grow longer. */
  furSlope: Float32Array
  /** Length that each hair keeps to at most. */
  longest: Float32Array
  /** 1 on the head. */
  ofHead: Uint8Array
}

/** Lets fur change slowly in length, most of all on the head, where an edge would show as a step. */
export function evenOutFur(
  { pos, index, nV, weights: { neighbors }, Q }: CoatContext,
  { furLen, tint, furSlope, longest, ofHead }: Fur,
): void {
  const isFur = (vertex: number) => tint[4 * vertex + 3] === MATERIAL.FUR
  smoothVertexValues(furLen, neighbors, 2, (vertex) => !isFur(vertex))
  shortenFurOnSlopes(furLen, pos, index, nV, tint, { perVertex: furSlope })

  const grows = (vertex: number) => isFur(vertex) && furLen[vertex] > 0
  const furry = neighbors.map((around, vertex) =>
    ofHead[vertex] && grows(vertex) ? around.filter(grows) : [],
  )
  const passes = Math.max(3, Math.round(32 / Q.res ** 2))
  for (let pass = 0; pass < passes; pass++) {
    smoothVertexValues(furLen, furry, 1)
    for (let vertex = 0; vertex < nV; vertex++) {
      if (furry[vertex].length) furLen[vertex] = Math.min(furLen[vertex], longest[vertex])
    }
  }
}
