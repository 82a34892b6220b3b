import {
  DoubleSide,
  Group,
  InstancedMesh,
  MeshPhysicalMaterial,
  Object3D,
  OctahedronGeometry,
  RingGeometry,
  Sphere,
  Vector3,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { markKept } from '../../../core/dispose.ts'
import { glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addTick,
  addUnshadowed,
  flatMaterial,
  GLOWING,
  makeSprite,
  QUARTER,
  TURN,
} from '../../../core/models.ts'
import { towerBoxTexture } from './textures.ts'

const SPARKLES = 4

const makeGeometries = () => ({
  box: markKept(new RoundedBoxGeometry(0.66, 0.66, 0.66, 5, 0.12)),
  star: markKept(new OctahedronGeometry(0.06)),
  ring: markKept(new RingGeometry(0.5, 0.62, 40)),
})
let itemBoxGeometries: ReturnType<typeof makeGeometries> | undefined
const sparkle = new Object3D()

export function buildItemBox(): Group {
  const { box, star, ring } = (itemBoxGeometries ??= makeGeometries())
  const glow = makeSprite(glowTexture(), '#ffd23f', 1.8, true, 0.55)
  const sparkles = new InstancedMesh(star, flatMaterial('#ffffff'), SPARKLES)
  sparkles.boundingSphere = new Sphere(new Vector3(), 0.8)
  const model = new Group().add(glow, sparkles)
  const wrapping = new MeshPhysicalMaterial({
    map: towerBoxTexture(),
    // Sun, glow and clear coat together would bleach the picture.
    color: '#b4b4b4',
    emissiveMap: towerBoxTexture(),
    emissive: '#ffffff',
    emissiveIntensity: 0.18,
    roughness: 0.12,
    clearcoat: 1,
    clearcoatRoughness: 0.05,
  })
  const cube = addMesh(model, box, wrapping, 0, 0, 0, 0.35, 0, 0.35)
  const light = flatMaterial('#ffd23f', { ...GLOWING, opacity: 0.6, side: DoubleSide, forceSinglePass: true })
  const ripple = addUnshadowed(model, ring, light, 0, -0.85, 0, -QUARTER)

  const firstHue = Math.random()
  addTick(model, (t) => {
    cube.rotation.set(0.35 + 0.15 * Math.sin(1.3 * t), 0, 0.35 + 0.15 * Math.cos(1.1 * t))
    wrapping.emissiveIntensity = 0.15 + 0.2 * Math.max(0, Math.sin(3 * t))
    light.color.copy(glow.material.color.setHSL((firstHue + 0.12 * t) % 1, 1, 0.6))
    glow.scale.setScalar(1.6 + 0.15 * Math.sin(4 * t))
    const spread = (0.8 * t) % 1
    ripple.scale.setScalar(1 + 0.35 * spread)
    light.opacity = 0.6 * (1 - spread)
    for (let at = 0; at < SPARKLES; at++) {
      const angle = 1.8 * t + (at / SPARKLES) * TURN
      sparkle.position.set(0.62 * Math.cos(angle), 0.25 * Math.sin(3 * t + at), 0.62 * Math.sin(angle))
      sparkle.rotation.y = 4 * t
      sparkle.scale.setScalar(0.6 + 0.6 * Math.abs(Math.sin(5 * t + at)))
      sparkle.updateMatrix()
      sparkles.setMatrixAt(at, sparkle.matrix)
    }
    sparkles.instanceMatrix.needsUpdate = true
  })
  return model
}
