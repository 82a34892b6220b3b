/*
 * Builds a trampoline of radius 1 and scales its frame to the radius asked for. The ground version
 * adds a tick that reads `userData.squash`, lets it run down, and derives both the overall scale
 * and the sheet's height from it. The sheet is a separate named mesh so that this tick can find it
 * and move it on its own.
 */
import {
  CircleGeometry,
  CylinderGeometry,
  Group,
  InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
  SphereGeometry,
  TorusGeometry,
} from 'three'
import {
  addMesh,
  addTick,
  addUnshadowed,
  around,
  chromeMaterial,
  glossyMaterial,
  mergeAlike,
  QUARTER,
  TURN,
} from '../../../core/models.ts'
import { helixTube } from './spring.ts'
import { towerTrampolineTexture } from './textures.ts'

const SHEET_Y = 0.42
const SPRINGS = 20
const SQUASH_DECAY = 3

/** Its sheet is called `mat`. */
export function buildTrampoline(radius: number): Group {
  const frame = new Group()
  // Each pad spans a tenth of a turn plus 0.01, so neighbours overlap slightly and leave no gap.
  const arc = new TorusGeometry(1, 0.13, 10, 8, TURN / 10 + 0.01)
  const pads = ['#ffcf1f', '#2f7bff'].map((color) => glossyMaterial(color, { roughness: 0.35 }))
  for (const [at, angle] of around(10).entries())
    addMesh(frame, arc, pads[at % 2], 0, 0.45, 0, QUARTER, 0, angle)
  const [leg, foot] = [new CylinderGeometry(0.035, 0.035, 0.45, 8), new SphereGeometry(0.06, 10, 8)]
  const metal = glossyMaterial('#2a2f3a', { metalness: 0.7, roughness: 0.3 })
  for (const angle of around(6)) {
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    addMesh(frame, leg, metal, 0.95 * cos, 0.22, 0.95 * sin, 0, 0, 0.15 * cos)
    addMesh(frame, foot, metal, 0.98 * cos, 0.02, 0.98 * sin)
  }
  // Runs before the springs and the sheet join the frame, which keeps them out of the merging; the
  // sheet must still be found by name later.
  mergeAlike(frame)
  const springs = new InstancedMesh(helixTube(0.025, 0.16, 5, 0.006), chromeMaterial(), SPRINGS)
  for (const [at, angle] of around(SPRINGS).entries()) {
    // The coil lies along z, and this turn points z outwards at `angle`. Centred at 0.93 and 0.16
    // long, each spring spans 0.85 to 1.01, from the sheet's rim to the ring.
    const turned = new Matrix4().makeRotationY(QUARTER - angle)
    springs.setMatrixAt(at, turned.setPosition(0.93 * Math.cos(angle), 0.43, 0.93 * Math.sin(angle)))
  }
  frame.add(springs)

  const cloth = new MeshStandardMaterial({ map: towerTrampolineTexture(), roughness: 0.7 })
  const sheet = addUnshadowed(frame, new CircleGeometry(0.86, 40), cloth, 0, SHEET_Y, 0, -QUARTER)
  Object.assign(sheet, { name: 'mat', receiveShadow: true })
  frame.scale.setScalar(radius)
  return new Group().add(frame)
}

/** The one on the ground. A bounce sets its `squash` to 1. */
export function trampolineModel(): Group {
  const trampoline = buildTrampoline(1)
  const sheet = trampoline.getObjectByName('mat')!
  const model = new Group().add(trampoline)
  addTick(model, (_, dt) => {
    const squash: number = model.userData.squash ?? 0
    // A full squash runs out in a third of a second. The lines below still use the value from
    // before the decay, so the first frame shows the whole dent.
    model.userData.squash = Math.max(0, squash - SQUASH_DECAY * dt)
    trampoline.scale.set(1 + 0.12 * squash, 1 - 0.3 * squash, 1 + 0.12 * squash)
    // At squash 1 the sheet drops to 0.17 within a frame that is itself 0.7 as high, so it ends
    // near 0.12.
    sheet.position.y = SHEET_Y - 0.25 * squash
  })
  return model
}
