/*
 * Builds the smoke bomb out of primitive shapes and hangs tick callbacks on the parts that move,
 * so the smoke stands still unless something runs the model's ticks. The lying item wraps the same
 * can, enlarges it, tips it over and adds seven large clouds that circle it. Both builders use
 * `thickness` only as a factor on opacity; size and motion stay the same.
 */
import { CylinderGeometry, Group, MeshPhysicalMaterial, TorusGeometry } from 'three'
import { cloudTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addTick,
  around,
  chromeMaterial,
  glossyMaterial,
  makeSprite,
  QUARTER,
  roundedBox,
} from '../../../core/models.ts'
import { towerSmokeLabelTexture } from './textures.ts'

/** `thickness` is the share of its smoke that is seen. */
export function buildSmokeBomb(thickness = 1): Group {
  const model = new Group()
  const label = new MeshPhysicalMaterial({ map: towerSmokeLabelTexture(), roughness: 0.4, clearcoat: 0.6 })
  addMesh(model, new CylinderGeometry(0.07, 0.07, 0.19, 28), label, 0, -0.02)
  const metal = chromeMaterial()
  for (const y of [-0.115, 0.075]) addMesh(model, new CylinderGeometry(0.074, 0.074, 0.018, 28), metal, 0, y)
  addMesh(model, new CylinderGeometry(0.045, 0.062, 0.04, 24), metal, 0, 0.1)
  const lever = glossyMaterial('#8b8f99', { metalness: 0.8 })
  addMesh(model, roundedBox(0.03, 0.17, 0.012, 0.005), lever, 0.068, 0.02, 0, 0, 0, 0.08)
  addMesh(model, new TorusGeometry(0.028, 0.006, 8, 20), metal, -0.045, 0.13, 0, 0, QUARTER)
  addMesh(model, new CylinderGeometry(0.02, 0.02, 0.02, 14), glossyMaterial('#1b1530'), 0, 0.125)
  for (let at = 0; at < 3; at++) {
    const wisp = makeSprite(cloudTexture(), '#e9e4ff', 0.08, false)
    model.add(wisp)
    addTick(wisp, (t) => {
      // The three wisps share one climb of about 1.67 seconds, a third of a cycle apart: at t = 1
      // their ages are 0.6, 0.93 and 0.27.
      const age = (0.6 * t + at / 3) % 1
      wisp.position.set(0.02 * age * Math.sin(2 * t + at), 0.14 + 0.18 * age, 0)
      wisp.scale.setScalar(0.05 + 0.12 * age)
      // Opacity reaches 0 as age nears 1, which hides the wisp's jump back to the bottom.
      wisp.material.opacity = 0.65 * (1 - age) * thickness
    })
  }
  return model
}

/** A thrown bomb where it lies. */
export function buildSmokeItem(thickness = 1): Group {
  const can = buildSmokeBomb(thickness)
  can.scale.setScalar(2.4)
  // On its side the can's widest radius is 0.074 * 2.4, about 0.18, so this height rests it on the
  // ground.
  can.position.y = 0.17
  can.rotation.z = QUARTER - 0.15
  addTick(can, (t) => (can.rotation.x = 0.03 * Math.sin(30 * t)))
  const model = new Group().add(can)
  for (const [at, base] of around(7).entries()) {
    const cloud = makeSprite(cloudTexture(), at % 2 ? '#c9c2e6' : '#a9b0bc', 2.5, false, 0.85 * thickness)
    model.add(cloud)
    addTick(cloud, (t) => {
      const angle = base + 0.25 * t
      const distance = 1.1 + 0.4 * Math.sin(0.7 * t + at)
      // The remainder spreads the clouds over three layers, centred at heights 1, 1.5 and 2.
      const height = 1 + 0.5 * Math.sin(0.9 * t + 1.7 * at) + 0.5 * (at % 3)
      cloud.position.set(distance * Math.cos(angle), height, distance * Math.sin(angle))
      cloud.scale.setScalar(2.6 + 0.4 * Math.sin(t + at))
      cloud.material.rotation = (at % 2 ? 0.2 : -0.2) * t
    })
  }
  return model
}
