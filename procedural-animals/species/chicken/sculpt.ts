/*
 * Shapes a whole chicken into the given model, from trunk to limbs, through one shared sculptor.
 * An adult gets its under-wing pad before the flanks are cut and its wing bend after; neck, head,
 * legs and wings follow at both ages.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { chickBody, hackles, neck, tail, trunk } from './sculpt-body.ts'
import { comb, head, wattles } from './sculpt-head.ts'
import { legs, wings } from './sculpt-limbs.ts'
import type { ChickenParams } from './variation.ts'
import { addUnderWing, addWingBend, carveWingPockets, flattenFlanks } from './wing-fit.ts'

export function sculpt(
  model: SdfModel,
  { J, headOrigin }: RigRecord,
  { form, sex, downless }: ChickenParams,
): void {
  const tools = sculptor(model)
  const isCock = sex === 'male' && !form.chick
  if (form.chick) {
    chickBody(tools, J)
    // Among chicks, those with down are cut for their wings; an adult is cut whatever downless
    // says.
    if (!downless) {
      flattenFlanks(tools, J, form)
      carveWingPockets(tools, J, form)
    }
  } else {
    trunk(tools, form, isCock)
    addUnderWing(tools, J, form)
    flattenFlanks(tools, J, form)
    carveWingPockets(tools, J, form)
    addWingBend(tools, J, form)
    tail(tools, J)
  }
  neck(tools, J, form, isCock)
  if (!form.chick) hackles(tools, J, isCock)
  head(tools, model, headOrigin!, form)
  if (!form.chick && !form.plainHead) {
    comb(tools, headOrigin!, form)
    wattles(tools, headOrigin!, form)
  }
  legs(tools, J, form)
  wings(tools, J, form)
}
