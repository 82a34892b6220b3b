/*
 * Shapes the cat by running one sculptor over the model part by part, from the trunk to the tail;
 * the parts share that tool set, so they all work on the same model.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, eyesAndNostrils, head, jaw } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { CatParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: CatParams): void {
  const tools = sculptor(model)
  trunk(tools)
  neck(tools, params)
  head(tools, params)
  eyesAndNostrils(tools)
  jaw(tools)
  ears(tools, J, params)
  legs(tools, J, params)
  tail(tools, J, params)
}
