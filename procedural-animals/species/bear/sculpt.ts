/*
 * Builds the whole bear in one model through one shared sculptor. The trunk goes first, because
 * neck, head, legs and tail are blended onto it, and the jaw follows the head.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, head, jaw } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { BearParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: BearParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  neck(tools, params)
  head(tools, params)
  jaw(tools, params)
  ears(tools, J, params)
  legs(tools, J)
  tail(tools, J)
}
