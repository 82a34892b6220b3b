/*
 * Builds a dog's shape by passing one shared set of sculpting tools, bound to the model, through
 * the parts from trunk to tail. Head, eyes, nostrils and jaw are placed from the parameters alone,
 * while the other parts also need the rig's joints.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { canidLegs } from '../../kit/canid-legs.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { ears } from './sculpt-ears.ts'
import { eyesAndNostrils, head, jaw, tongue } from './sculpt-head.ts'
import { frontLeg, hindLeg } from './sculpt-legs.ts'
import type { DogParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: DogParams): void {
  const tools = sculptor(model)
  trunk(tools, J, params)
  neck(tools, J, params)
  head(tools, params)
  eyesAndNostrils(tools, params)
  jaw(tools, params)
  tongue(tools, J, params)
  ears(tools, J, params)
  canidLegs(tools, J, frontLeg(params), hindLeg(params, J))
  tail(tools, J, params)
}
