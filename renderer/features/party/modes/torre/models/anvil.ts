import {
  type BufferGeometry,
  Color,
  ConeGeometry,
  ExtrudeGeometry,
  Group,
  MeshPhysicalMaterial,
  Shape,
  SphereGeometry,
  Vector2,
} from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { clamp01 } from '../../../core/motion.ts'
import {
  addMesh,
  addTick,
  flatMaterial,
  glossyMaterial,
  paintVertices,
  roundedBox,
} from '../../../core/models.ts'

/** It stands on y 0, its horn toward -x. */
export function buildAnvilShape(): BufferGeometry {
  const back = [
    [-0.36, 0],
    [0.36, 0],
    [0.36, 0.07],
    [0.24, 0.12],
    [0.16, 0.32],
    [0.3, 0.4],
    [0.44, 0.44],
    [0.44, 0.62],
    [-0.3, 0.62],
  ]
  const outline = new Shape(back.map(([x, y]) => new Vector2(x, y)))
    .quadraticCurveTo(-0.56, 0.62, -0.8, 0.55)
    .quadraticCurveTo(-0.5, 0.45, -0.24, 0.4)
    .lineTo(-0.16, 0.32)
    .lineTo(-0.24, 0.12)
    .lineTo(-0.36, 0.07)
    .closePath()
  const bevel = { bevelThickness: 0.03, bevelSize: 0.025, bevelSegments: 3 }
  return new ExtrudeGeometry(outline, { depth: 0.34, curveSegments: 16, ...bevel }).translate(0, 0, -0.17)
}

/** Its middle is the origin. */
export function buildAnvil(scale = 1.4): Group {
  const anvil = new Group()
  const iron = new MeshPhysicalMaterial({
    color: '#2e3340',
    metalness: 0.85,
    roughness: 0.38,
    clearcoat: 0.3,
  })
  addMesh(anvil, buildAnvilShape(), iron, 0, -0.32)
  const polished = glossyMaterial('#9aa3b5', { metalness: 0.95, roughness: 0.18 })
  addMesh(anvil, roundedBox(0.74, 0.03, 0.36, 0.01), polished, 0.07, 0.655 - 0.32)
  anvil.scale.setScalar(scale)
  return anvil
}

const PUFFS = [
  [0, 0, 0, 1],
  [-0.9, -0.15, 0.1, 0.72],
  [0.9, -0.12, -0.05, 0.75],
  [0.35, 0.45, 0, 0.7],
  [-0.4, 0.38, 0.1, 0.6],
  [0, -0.2, 0.55, 0.65],
  [0, -0.15, -0.5, 0.62],
]

export function buildStormCloud(size: number): BufferGeometry {
  const puffs = PUFFS.map(([x, y, z, radius]) => new SphereGeometry(radius, 18, 14).translate(x, y, z))
  const [below, above, color] = [new Color('#5b6274'), new Color('#f4f6fb'), new Color()]
  const shaded = paintVertices(mergeGeometries(puffs), ({ y }) =>
    color.lerpColors(below, above, clamp01((y + 0.6) / 1.2)),
  )
  return shaded.scale(size, size, size)
}

export function buildAnvilRain(): Group {
  const model = new Group()
  const vapour = new MeshPhysicalMaterial({ vertexColors: true, roughness: 0.7, clearcoat: 0.2 })
  const cloud = addMesh(model, buildStormCloud(0.07), vapour, 0, 0.09)
  const bolt = addMesh(
    model,
    new ConeGeometry(0.018, 0.08, 4),
    flatMaterial('#ffe14d'),
    0.05,
    0.01,
    0.03,
    0,
    0,
    0.5,
  )
  bolt.visible = false
  addTick(cloud, (t) => {
    cloud.position.y = 0.09 + 0.008 * Math.sin(2.4 * t)
    bolt.visible = Math.sin(3.1 * t) * Math.sin(7.7 * t) > 0.82
    vapour.emissive.setHex(bolt.visible ? 0x3a3a10 : 0)
  })
  const shape = buildAnvilShape().scale(0.08, 0.08, 0.08)
  const iron = glossyMaterial('#3b4150', { metalness: 0.85, roughness: 0.35 })
  for (let at = 0; at < 3; at++) {
    const anvil = addMesh(model, shape, iron)
    addTick(anvil, (t) => {
      const age = (0.9 * t + at / 3) % 1
      anvil.position.set((at - 1) * 0.06, 0.04 - 0.24 * age ** 2, 0.03 * Math.sin(2.1 * at))
      anvil.visible = age < 0.92
      anvil.rotation.y = at + t
    })
  }
  return model
}
