/*
 * Sets up the gate at the lake's exit, a sign that can be read from both sides, and six stones on
 * the trail beyond. Everything on the gate is placed in its own space, where -z points along the
 * trail, and one turn sets it across the way. The lantern places are returned in world
 * coordinates, for the caller to light.
 */
import { CylinderGeometry, Mesh, MeshLambertMaterial, Vector3 } from 'three'
import { between, type Point } from '#shared/world/geometry.ts'
import { LAKE_EXIT } from '#shared/world/lake/map.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addPieces, type Piece } from './pieces.ts'
import { makeSign, paintSign } from './sign.ts'

/** Where the trail goes on from the gate. */
const INTO_VALLEY: Point = { x: 250, y: 1630 }

/** Across the trail. */
const TURN = -Math.atan2(INTO_VALLEY.x - LAKE_EXIT.x, LAKE_EXIT.y - INTO_VALLEY.y)

const FLAT = { dark: 0 }
const DARK_WOOD = '#5e3f22'
const LIGHT_WOOD = '#7a5532'

export function gateModel(): ShapeBuilder {
  const gate = new ShapeBuilder()
    .box(4.4, 0.24, 0.26, 0, 3.35, 0, DARK_WOOD, FLAT)
    .box(3.7, 0.16, 0.2, 0, 2.95, 0, LIGHT_WOOD, FLAT)
  // Both halves mirror each other. The short uprights at 1.2 join the two beams, and the outer
  // ones lean outward at the ends of the upper beam.
  for (const side of [-1, 1])
    gate
      .cyl(0.15, 0.2, 3.3, 1.7 * side, 1.65, 0, '#6b4a2a', { seg: 8 })
      .cyl(0.34, 0.4, 0.35, 1.7 * side, 0.175, 0, '#8c877c', { seg: 8 })
      .box(0.16, 0.4, 0.16, 1.2 * side, 3.15, 0, LIGHT_WOOD, FLAT)
      .box(0.12, 0.34, 0.12, 2.2 * side, 3.52, 0, DARK_WOOD, { dark: 0, rz: -0.5 * side })
  return gate
}

function addSteps(kit: LakeKit): void {
  const steps = Array.from({ length: 6 }, (_, k): Piece => {
    const odd = k % 2 > 0
    // Sevenths 1 to 6, so that no stone lies at the gate itself or at the far end.
    const onTrail = between(LAKE_EXIT, INTO_VALLEY, (k + 1) / 7)
    const spot = { x: onTrail.x + (odd ? 3 : -3), y: onTrail.y + (odd ? 4 : -4) }
    return {
      at: [toWorldX(spot.x), kit.groundHeight(spot) + 0.03, toWorldZ(spot.y)],
      turn: 1.3 * k,
      color: odd ? '#8c877c' : '#9a958a',
    }
  })
  const stone = kit.keep(new MeshLambertMaterial({ name: 'step' }))
  addPieces(kit, new CylinderGeometry(0.5, 0.55, 0.1, 9), stone, steps)
}

/** The way back to the field. Returns where its lanterns hang. */
export function addGate(kit: LakeKit): Vector3[] {
  const gate = kit.shadowy(new Mesh(kit.keep(gateModel().geometry()), kit.rock))
  gate.position.set(toWorldX(LAKE_EXIT.x), kit.groundHeight(LAKE_EXIT), toWorldZ(LAKE_EXIT.y))
  gate.rotation.y = TURN
  const writing = paintSign(
    [
      { text: 'TRILHA DO CAMPO', size: 54, color: '#4a2a10' },
      { text: 'voltar ao campo', size: 34, color: '#7a3b14' },
    ],
    512,
    160,
  )
  const front = makeSign(kit, writing, 1.9, 0.6)
  // One for each way: from behind, the writing would be mirrored.
  const back = front.clone().rotateY(Math.PI)
  // The shift follows each sign's own z axis, so the two move 0.01 apart in opposite directions
  // and do not flicker.
  for (const sign of [front, back]) gate.add(sign.translateY(2.5).translateZ(0.01))
  kit.scene.add(gate)
  // The lantern places below need a matrix that already holds the gate's position and turn.
  gate.updateMatrixWorld()
  addSteps(kit)
  return [-1, 1].map((side) => gate.localToWorld(new Vector3(2.05 * side, 3, 0)))
}
