/*
 * Assembles the whole goat in one model, adding the parts that sex, age and the drawn traits call
 * for.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { bothSides, sculptor } from '../../kit/sculptor.ts'
import { ears } from './ears.ts'
import { hasHorns, horn } from './horns.ts'
import { mane, neck, scrotumAndSheath, tail, trunk, udder, wattles } from './sculpt-body.ts'
import { beard, head, jaw } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import { hasUdder, isBuck, type GoatParams } from './variation.ts'

/**
 * Metres. `variation` draws either 0 or at least 0.05, so no drawn beard comes near this limit.
 */
export const BEARDLESS = 0.01

export function sculpt(model: SdfModel, { J }: RigRecord, params: GoatParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  if (hasUdder(params)) udder(tools, params)
  if (isBuck(params)) scrotumAndSheath(tools, params)
  neck(tools, params)
  if (params.wattles) wattles(tools)
  head(tools, model, params)
  jaw(tools, params)
  if (params.beard > BEARDLESS) beard(tools, params)
  ears(tools, J, params)
  if (hasHorns(params)) bothSides(tools, (left) => horn(left, params))
  if (isBuck(params) && params.mane > 0.05) {
    // Filtering makes a fixed list, so the mane sees the trunk and neck made above but nothing
    // that is added later.
    const body = model.forPart('body').filter(({ carve }) => !carve)
    mane(tools, body, params)
  }
  legs(tools, J, params)
  tail(tools, J)
}
