import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { buildOf } from './build.ts'
import { fleece } from './fleece.ts'
import { horns } from './horns.ts'
import { growLocks } from './locks.ts'
import { neck, tail, trunk, underside } from './sculpt-body.ts'
import { ears, head, jaw } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { SheepParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: SheepParams): void {
  const tools = sculptor(model)
  const build = buildOf(params)
  trunk(tools, build)
  underside(tools, params)
  neck(tools, J, build)
  head(tools, params)
  jaw(tools)
  ears(tools, J, params)
  horns(tools, params.horns)
  legs(tools, J, build)
  tail(tools, J)
  if (params.wool <= 0.02) return
  const bare = model.prims.length
  fleece(tools, J, params, build)
  growLocks(model, J, params, model.prims.slice(bare))
}
