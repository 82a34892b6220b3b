/*
 * Adds the whole fox to a model through one sculptor shared by all the steps, beginning with the
 * trunk that the others join.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { canidLegs } from '../../kit/canid-legs.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears, eyesAndNostrils, head, jaw } from './sculpt-head.ts'
import { frontLeg, hindLeg } from './sculpt-legs.ts'
import type { FoxParams } from './variation.ts'

/**
 * The rig has to be built from the same params: ears and tail follow joints that were scaled by
 * them.
 */
export function sculpt(model: SdfModel, { J }: RigRecord, params: FoxParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  neck(tools, params)
  head(tools, params)
  eyesAndNostrils(tools, params)
  jaw(tools, params)
  ears(tools, J, params)
  canidLegs(tools, J, frontLeg(params), hindLeg(params))
  tail(tools, J, params)
}
