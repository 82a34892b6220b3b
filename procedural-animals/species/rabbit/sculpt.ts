/*
 * Builds the whole rabbit into the given model, part by part through one shared sculptor; the eye
 * sockets take the model itself, and ears, legs and tail also need the rig's joints.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, eyes, head, jaw, snout } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import type { RabbitParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: RabbitParams): void {
  const tools = sculptor(model)
  trunk(tools)
  neck(tools, params)
  head(tools, params)
  eyes(model)
  snout(tools)
  jaw(tools)
  ears(tools, J, params)
  legs(tools, J)
  tail(tools, J)
}
