import { Mesh, Vector3 } from 'three'
import { boundingBox, type Point } from '#shared/world/geometry.ts'
import { LAKE_GUIDE_POS, LAKE_PIERS, LAKE_TORCHES } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import { deckHeight, toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addGate } from './gate.ts'
import { addLamps } from './lamps.ts'
import { addPieces, type Piece } from './pieces.ts'
import { addStall } from './stall/stall.ts'

const FLAT = { dark: 0 }

/** The fish guide lies open on it. */
export function lecternModel(): ShapeBuilder {
  const leaning = { dark: 0, rx: 0.45 }
  return new ShapeBuilder()
    .cyl(0.07, 0.1, 1, 0, 0.5, 0, '#7a5532', { dark: 0, seg: 8 })
    .cyl(0.34, 0.4, 0.12, 0, 0.06, 0, '#8c877c', FLAT)
    .box(0.78, 0.06, 0.58, 0, 1.04, 0, '#7a5532', leaning)
    .box(0.5, 0.08, 0.38, 0, 1.1, 0, '#7c2d12', leaning)
    .box(0.46, 0.05, 0.34, 0, 1.16, 0, '#f3e3bd', leaning)
}

/** Its board is blank: the screen shows the name over it. */
export const signpostModel = (): ShapeBuilder =>
  new ShapeBuilder()
    .box(0.12, 1.6, 0.12, 0, 0.8, 0, '#6b4a2a', FLAT)
    .box(1.5, 0.5, 0.14, 0, 1.45, 0, '#e9d3a6', FLAT)

/** One at each fishing spot, which looks at the water. */
function signposts({ groundHeight }: LakeKit): Piece[] {
  return FISHING_SPOTS.map(({ sign, box }) => ({
    at: [toWorldX(sign.x), groundHeight(sign), toWorldZ(sign.y)],
    turn: Math.atan2((box.x0 + box.x1) / 2 - sign.x, (box.y0 + box.y1) / 2 - sign.y),
  }))
}

/** At both ends of the pier's head. */
function pierTorches(): Vector3[] {
  const { x0, x1, y0 } = boundingBox(LAKE_PIERS.find(({ id }) => id === 'pier-t')!.poly)
  const [top, z] = [deckHeight('pier-t'), toWorldZ(y0) + 0.25]
  return [new Vector3(toWorldX(x0) + 0.25, top, z), new Vector3(toWorldX(x1) - 0.25, top, z)]
}

/** Lectern, signposts, torches, the stall and the gate, and the lights that go from lamp to lamp. */
export function addFurnishings(kit: LakeKit): { farmer: Vector3 } {
  const { scene, keep, shadowy, shared } = kit
  const onGround = (point: Point) =>
    new Vector3(toWorldX(point.x), kit.groundHeight(point), toWorldZ(point.y))
  const wood = keep(matteMaterial('furnishing', shared))
  const lectern = shadowy(new Mesh(keep(lecternModel().geometry()), wood))
  lectern.position.copy(onGround(LAKE_GUIDE_POS))
  scene.add(lectern)
  addPieces(kit, signpostModel().geometry(), wood, signposts(kit))

  const stall = addStall(kit)
  addLamps(kit, {
    torches: [...LAKE_TORCHES.map(onGround), ...pierTorches()],
    lanterns: [...stall.lanterns, ...addGate(kit)],
  })
  return { farmer: stall.keeper }
}
