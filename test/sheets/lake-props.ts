import { type BufferGeometry, Mesh, MeshLambertMaterial } from 'three'
import { boatModel } from '#features/worlds/lake/engine/props/boat.ts'
import { cabinModel } from '#features/worlds/lake/engine/props/cabin.ts'
import { lecternModel, signpostModel } from '#features/worlds/lake/engine/props/furnishings.ts'
import { gateModel } from '#features/worlds/lake/engine/props/gate.ts'
import { boulder, brokenTower, cliff, volcano } from '#features/worlds/lake/engine/props/rock-shapes.ts'
import { stallModel } from '#features/worlds/lake/engine/props/stall/stall-model.ts'
import { mulberry32 } from '#shared/random.ts'
import { boundingBox } from '#shared/world/geometry.ts'
import { LAKE_OBSTACLES } from '#shared/world/lake/map.ts'

const painted = new MeshLambertMaterial({ vertexColors: true })
const show = (shape: () => BufferGeometry) => () => new Mesh(shape(), painted)

const penhasco = LAKE_OBSTACLES.find(({ kind }) => kind === 'penhasco')!

/** What stands in the lake valley. */
export default {
  stall: show(() => stallModel().geometry()),
  gate: show(() => gateModel().geometry()),
  lectern: show(() => lecternModel().geometry()),
  signpost: show(() => signpostModel().geometry()),
  cabin: show(() => cabinModel(3.3, 2.7).geometry()),
  boat: show(() => boatModel().geometry()),
  cliff: show(() => cliff(mulberry32(7), boundingBox(penhasco.poly))),
  'boulder, meadow': show(() => boulder('prado')),
  'boulder, snow': show(() => boulder('neve')),
  'boulder, lava': show(() => boulder('lava')),
  tower: show(() => brokenTower(2.8)),
  volcano: show(() => volcano(11)),
}
