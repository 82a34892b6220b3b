import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { maleParts, neck, tail, teats, trunk } from './sculpt-body.ts'
import { chinSkin, ears, jaw, sidesOfFace, skull, snoutDisc, tusks } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import { stature } from './stature.ts'
import { hasTusks, type PigParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: PigParams): void {
  const tools = sculptor(model)
  const build = stature(params)
  trunk(tools, build, params)
  if (params.boar >= 0.5 && !build.piglet) maleParts(tools)
  neck(tools, build, params)
  skull(tools, build, params)
  sidesOfFace(tools, build, params, J)
  chinSkin(tools, params)
  snoutDisc(tools, params)
  jaw(tools, params)
  if (hasTusks(params)) tusks(tools, params.tusks)
  ears(model, J, params)
  legs(tools, J, build, params)
  teats(tools, build, params)
  tail(tools, J)
}
