/*
 * Fills the model with the whole wolf through one sculptor. The trunk comes first, and
 * `eyesAndNostrils` follows `head`, whose flesh it carves; the ears, legs and tail take places
 * from the joints in `J`.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { prickEars } from '../../kit/carnivore-head.ts'
import { canidLegs } from '../../kit/canid-legs.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { neck, tail, trunk } from './sculpt-body.ts'
import { EARS, eyesAndNostrils, head } from './sculpt-head.ts'
import { jaw } from './sculpt-jaw.ts'
import { FRONT_LEG, HIND_LEG } from './sculpt-legs.ts'
import type { WolfParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: WolfParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  neck(tools, params)
  head(tools, params)
  eyesAndNostrils(tools, params)
  jaw(tools, params)
  prickEars(tools, J, EARS)
  canidLegs(tools, J, FRONT_LEG, HIND_LEG)
  tail(tools, J, params)
}
