import { MATERIAL } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { coatArrays } from '../../kit/paint.ts'
import type { SnakeParams } from './variation.ts'

export function coat({ nV }: CoatContext<SnakeParams>): CoatResult {
  const arrays = coatArrays(nV, [0, 0, 0])
  for (let v = 0; v < nV; v++) arrays.tint.set([0.3, 0.2, 0.1, MATERIAL.SCALES], 4 * v)
  return arrays
}
