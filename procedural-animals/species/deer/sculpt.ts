import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { sculptAntlers } from './antlers.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, head, jaw, sidesOfFace } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { DeerParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: DeerParams): void {
  const tools = sculptor(model)
  trunk(tools)
  neck(tools, J, params.neck)
  head(tools)
  sidesOfFace(tools, model)
  jaw(tools)
  ears(tools, J)
  legs(tools, J)
  tail(tools, J)
  if (params.antlers) sculptAntlers(model, params.antlers)
}
