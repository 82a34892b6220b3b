import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { tail, trunkAndNeck } from './sculpt-body.ts'
import { ears, eyesAndNostrils, head, jaw } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'

export function sculpt(model: SdfModel, { J }: RigRecord): void {
  const tools = sculptor(model)
  trunkAndNeck(tools)
  head(tools)
  eyesAndNostrils(tools)
  jaw(tools)
  ears(tools, J)
  legs(tools, J)
  tail(tools, J)
}
