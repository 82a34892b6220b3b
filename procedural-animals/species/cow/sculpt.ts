/*
 * Assembles the whole cow in one model, trunk first so that later shapes have a body to blend
 * into, and leaves out whatever its parameters lack.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptor } from '../../kit/sculptor.ts'
import { horns } from './horns.ts'
import { dewlap, neck, tail, trunk } from './sculpt-body.ts'
import { earTags, maleParts, noseRing, udder } from './sculpt-fittings.ts'
import { ears, head, mouth, sidesOfFace } from './sculpt-head.ts'
import { legs } from './sculpt-legs.ts'
import { stature } from './stature.ts'
import type { CowParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, params: CowParams): void {
  const tools = sculptor(model)
  const build = stature(params)
  trunk(tools, build)
  // Adult bulls have a `bull` of at least 0.85 and male calves 0.25, so 0.5 tells them apart. A
  // male calf gets neither an udder nor the parts below.
  if (!build.calf && build.bull < 0.5 && params.udder > 0.05) udder(tools, params.udder)
  if (build.bull >= 0.5) maleParts(tools, build.calf)
  neck(tools, J, build)
  dewlap(tools, params.dewlap)
  head(tools, build, params)
  sidesOfFace(tools, model, J, build.head)
  mouth(tools, J)
  ears(tools, J, build.calf)
  legs(tools, J, build)
  tail(tools, J, build.calf, params.switchLen)
  if (params.horns) horns(tools, params.horns)
  if (params.earTags) earTags(tools, J)
  if (params.noseRing) noseRing(tools)
}
