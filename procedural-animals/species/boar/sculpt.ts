/*
 * Builds the whole boar in one model by running the sculpting steps in turn with one shared
 * sculptor. The trunk comes first, as the later shapes blend into it.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { femaleParts, maleParts, neck, tail, trunk } from './sculpt-body.ts'
import { ears, jaw, skull, snout, tusks } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import { isYoung, type BoarParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: BoarParams): void {
  const tools = sculptor(model)
  trunk(tools, params)
  // Yearlings count as young too, so neither they nor piglets get these parts.
  if (!isYoung(params)) {
    if (params.sex === 'male') maleParts(tools)
    else femaleParts(tools)
  }
  neck(tools, params)
  skull(tools, model)
  snout(tools, params)
  jaw(tools, params)
  tusks(tools, params)
  ears(tools, J)
  legs(tools, J, params)
  tail(tools, J)
}
