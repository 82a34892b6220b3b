/*
 * Assembles the whole horse in one model, from trunk to tail. The order matters, because nostrils
 * and mane look at the shapes already there. Foals get a mane crest and short tail hair, but no
 * strands or forelock.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { forelock, maneCrest, maneStrands } from './mane.ts'
import { neck, trunk } from './sculpt-body.ts'
import { ears, head, mouth, nostrils, sidesOfFace } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import { dock, tailHair } from './sculpt-tail.ts'
import { isFoal, type HorseParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: HorseParams): void {
  const tools = sculptor(model)
  const foal = isFoal(params)
  trunk(tools, params.sex === 'male')
  neck(tools, params.crest)
  head(tools)
  sidesOfFace(tools, model)
  nostrils(tools, model)
  mouth(tools)
  ears(tools, J)
  // Strands lie on the neck without its crest of hair.
  const neckSide = model.prims.filter(({ bone, part, carve }) => !carve && bone !== 'head' && part !== 'jaw')
  // Has to follow the filter above, which copies the list as it stands. Crest, legs and tail are
  // therefore not in neckSide.
  maneCrest(tools, params)
  if (!foal) {
    maneStrands(tools, neckSide, params)
    forelock(tools, model, params.coatSeed)
  }
  legs(tools, J)
  dock(tools, J)
  tailHair(tools, J, foal)
}
