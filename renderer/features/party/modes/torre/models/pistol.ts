import {
  CylinderGeometry,
  DoubleSide,
  Group,
  MeshPhysicalMaterial,
  SphereGeometry,
  TorusGeometry,
} from 'three'
import { glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addTick,
  addUnshadowed,
  around,
  flatMaterial,
  glossyMaterial,
  makeSprite,
  mergeAlike,
  QUARTER,
  roundedBox,
  TURN,
} from '../../../core/models.ts'
import { helixTube } from './spring.ts'

const MINT = '#9dffcf'
const RECOIL_DECAY = 5

function buildCasing(): Group {
  const casing = new Group()
  const orange = glossyMaterial('#ff7a1a', { roughness: 0.28, clearcoat: 1 })
  const teal = glossyMaterial('#1fc8b8', { roughness: 0.3, clearcoat: 1 })
  const dark = glossyMaterial('#1d2030', { roughness: 0.3, metalness: 0.4 })
  addMesh(casing, roundedBox(0.11, 0.12, 0.24, 0.045), orange, 0, 0, -0.02)
  addMesh(casing, new SphereGeometry(0.062, 20, 12, 0, TURN, 0, QUARTER), teal, 0, 0, -0.14, -QUARTER)
  for (const turn of around(3)) {
    const [x, y] = [0.07 * Math.cos(turn + QUARTER), 0.07 * Math.sin(turn + QUARTER)]
    addMesh(casing, roundedBox(0.012, 0.07, 0.08, 0.005), teal, x, y, 0.08, 0, 0, turn)
  }
  // With transmission, everything opaque in the scene would be drawn twice.
  const glass = new MeshPhysicalMaterial({
    color: '#bff6ff',
    transparent: true,
    opacity: 0.35,
    roughness: 0.05,
    side: DoubleSide,
  })
  addUnshadowed(casing, new CylinderGeometry(0.04, 0.04, 0.2, 24, 1, true), glass, 0, 0.005, 0.18, QUARTER)
  addMesh(casing, new CylinderGeometry(0.05, 0.05, 0.02, 24), dark, 0, 0.005, 0.085, QUARTER)
  addMesh(casing, new CylinderGeometry(0.075, 0.05, 0.06, 24), teal, 0, 0.005, 0.3, QUARTER)
  addMesh(casing, roundedBox(0.06, 0.15, 0.08, 0.025), dark, 0, -0.1, -0.07, -0.35)
  addMesh(casing, new TorusGeometry(0.03, 0.007, 8, 16, Math.PI), dark, 0, -0.065, 0, 0, QUARTER, Math.PI)
  mergeAlike(casing)
  return casing
}

export function buildPistol(): Group {
  const body = buildCasing()
  const chrome = glossyMaterial('#d8dce6', { metalness: 0.95, roughness: 0.2 })
  const spring = addMesh(body, helixTube(0.026, 0.18, 8, 0.004), chrome, 0, 0.005, 0.18)
  const muzzle = addMesh(body, new TorusGeometry(0.06, 0.011, 8, 28), flatMaterial(MINT), 0, 0.005, 0.335)
  const flash = makeSprite(glowTexture(), '#ffe066', 0)
  flash.position.set(0, 0.005, 0.37)
  body.add(flash)
  const [bulb, light] = [new SphereGeometry(0.013, 10, 8), flatMaterial(MINT)]
  for (let slot = 0; slot < 3; slot++)
    addUnshadowed(body, bulb, light, 0, 0.066, -0.07 + 0.045 * slot).userData.slot = slot

  const model = new Group().add(body)
  const { userData } = model
  userData.kickable = true
  let recoil = 0
  addTick(model, (t, dt) => {
    recoil = Math.max(0, (userData.kick ? 1 : recoil) - RECOIL_DECAY * dt)
    userData.kick = 0
    body.position.z = -0.05 * recoil
    body.rotation.x = -0.35 * recoil
    spring.scale.z = 1 - 0.55 * recoil
    flash.visible = recoil > 0.6
    flash.scale.setScalar(0.35 * recoil)
    muzzle.material.color.setHSL(0.42, 1, 0.65 + 0.12 * Math.sin(6 * t) + 0.3 * recoil)
  })
  return model
}
