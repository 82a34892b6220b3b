/*
 * Adds all of a lion's shapes to the model, region by region. The order counts: the trunk opens
 * with a shape that blends into nothing, and the eyes and lips carve into a skull that must
 * already be there.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { mane } from './mane.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears } from './sculpt-ears.ts'
import { eyesAndNose, jaw, lips, skull } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { LionParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: LionParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  neck(tools, params)
  mane(model, tools, params)
  skull(tools, params)
  eyesAndNose(tools, params)
  lips(tools, params)
  jaw(tools, params)
  ears(tools, J, params)
  legs(tools, J, params)
  tail(tools, J, params)
}
