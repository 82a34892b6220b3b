/*
 * Builds the whole frog into `model` through one shared sculptor. The trunk comes before the head,
 * whose ear drums sample the body built by then, and only the common frog gets folds on its back.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { backFolds, trunk } from './sculpt-body.ts'
import { head, jaw, throat, tongue } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { FrogParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: FrogParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  head(model, tools, params)
  jaw(tools, params)
  throat(tools)
  tongue(tools, J)
  if (params.variant === 'common-frog') backFolds(tools)
  legs(tools, J, params)
}
