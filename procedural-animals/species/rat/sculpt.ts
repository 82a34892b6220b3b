/*
 * Assembles the whole rat in one model by calling the part builders in turn on a shared sculptor.
 * The trunk goes first, as the base that the later shapes blend into; only the sockets bypass the
 * sculptor.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, eyes, head, incisors, jaw, snout } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { RatParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: RatParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  neck(tools)
  head(tools, params)
  eyes(model, params)
  snout(tools, params)
  jaw(tools, params)
  incisors(tools, params)
  ears(tools, J, params)
  legs(tools, J)
  tail(tools, J, params)
}
