import {
  BufferGeometry,
  CircleGeometry,
  Color,
  CylinderGeometry,
  Float32BufferAttribute,
  Group,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  QuadraticBezierCurve3,
  Vector3,
} from 'three'
import { between, clamp01 } from '../../../core/motion.ts'
import { glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addUnshadowed,
  around,
  glossyMaterial,
  mergeAlike,
  QUARTER,
  TURN,
} from '../../../core/models.ts'

const [BROWN, GREEN, YELLOW] = ['#4a2e14', '#a9c93f', '#ffd833'].map((color) => new Color(color))
const BRUISE = new Color('#6b4318')
const FRONT = new Vector3(0, 0, 1)

/** A sheet of vertices, each placed and coloured by its two shares from 0 to 1. */
function sheet(
  [rows, columns]: [number, number],
  vertexAt: (along: number, across: number) => [Vector3, Color],
  isFlipped = false,
): BufferGeometry {
  const [points, colors, corners]: number[][] = [[], [], []]
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      const [point, color] = vertexAt(row / (rows - 1), column / (columns - 1))
      points.push(...point)
      colors.push(...color)
      const here = row * columns + column
      const next = here + columns
      if (row < rows - 1 && column < columns - 1) corners.push(here, here + 1, next, next, here + 1, next + 1)
    }
  const geometry = new BufferGeometry()
    .setAttribute('position', new Float32BufferAttribute(points, 3))
    .setAttribute('color', new Float32BufferAttribute(colors, 3))
    .setIndex(isFlipped ? corners.reverse() : corners)
  geometry.computeVertexNormals()
  return geometry
}

function skinColor(along: number): Color {
  if (along < 0.12) return BROWN.clone().lerp(GREEN, along / 0.12)
  if (along < 0.3) return GREEN.clone().lerp(YELLOW, (along - 0.12) / 0.18)
  return YELLOW.clone().lerp(BROWN, clamp01((along - 0.95) / 0.05))
}

/** From its stalk at the origin toward -x, with five ridges. */
export function buildBananaCurve(length: number, thickness: number): BufferGeometry {
  const line = new QuadraticBezierCurve3(
    new Vector3(),
    new Vector3(-0.5 * length, -0.32 * length, 0),
    new Vector3(-length, 0.06 * length, 0),
  )
  return sheet([37, 16], (along, across) => {
    const profile = Math.sin(Math.PI * Math.min(1, 0.1 + 0.93 * along)) ** 0.6
    const fullness = along < 0.16 ? 0.32 + (0.68 * profile * along) / 0.16 : profile
    const angle = across * TURN
    const radius = thickness * Math.max(0.12, fullness) * (1 + 0.08 * Math.cos(5 * angle))
    const side = new Vector3().crossVectors(FRONT, line.getTangent(along)).normalize()
    const point = line
      .getPoint(along)
      .addScaledVector(side, radius * Math.cos(angle))
      .addScaledVector(FRONT, radius * Math.sin(angle))
    return [point, skinColor(along)]
  })
}

export function buildBananas(): Group {
  const model = new Group()
  const fruit = buildBananaCurve(0.3, 0.038)
  const skin = new MeshPhysicalMaterial({ vertexColors: true, roughness: 0.45, clearcoat: 0.5 })
  for (const fan of [-1, 0, 1])
    addMesh(model, fruit, skin, 0, 0, 0, fan * 0.3, fan * 0.42, -0.25).userData.slot = 1 - fan
  const stem = glossyMaterial('#5d4a1f', { roughness: 0.8, clearcoat: 0 })
  addMesh(model, new CylinderGeometry(0.018, 0.024, 0.06, 12), stem, 0.02, 0.01, 0, 0, 0, QUARTER - 0.3)
  model.rotation.y = QUARTER
  return model
}

/** One face of a strip of peel that lies along +x. The inner one looks up. */
export function buildPeelPetal(length: number, width: number, inner: boolean): BufferGeometry {
  const vertexAt = (along: number, share: number): [Vector3, Color] => {
    const across = 2 * share - 1
    const halfWidth = width * Math.sin(Math.PI * (0.18 + 0.82 * along)) ** 0.6 * (1 - 0.3 * along) + 0.004
    const lift = 0.15 * (1 - along) ** 2.4 + 0.05 * (Math.max(0, along - 0.78) / 0.22) ** 2
    const y = lift + 0.018 * across ** 2 + (inner ? 0.004 : 0)
    const color = new Color(inner ? '#fff2c4' : '#ffd21f').lerp(BRUISE, clamp01((along - 0.9) / 0.1))
    return [new Vector3(0.05 + along * length, y, across * halfWidth), color]
  }
  return sheet([19, 9], vertexAt, !inner)
}

export function buildBananaPeel(): Group {
  const peel = new Group()
  // In full sun the pale inside would turn white, and the peel look like a flower.
  const skin = new MeshPhysicalMaterial({
    vertexColors: true,
    color: '#f2d67a',
    roughness: 0.5,
    clearcoat: 0.4,
  })
  const base = between(0, TURN)
  for (const angle of around(4)) {
    const [yaw, length] = [base + angle + between(-0.175, 0.175), between(0.34, 0.42)]
    for (const inner of [false, true]) {
      const petal = addMesh(peel, buildPeelPetal(length, 0.1, inner), skin, 0, 0, 0, 0, yaw)
      Object.assign(petal, { castShadow: !inner, receiveShadow: true })
    }
  }
  const stub = new MeshPhysicalMaterial({ color: '#f6d33a', roughness: 0.5 })
  addMesh(peel, new CylinderGeometry(0.055, 0.07, 0.16, 16), stub, 0, 0.1)
  const stem = glossyMaterial('#6b5320', { roughness: 0.8, clearcoat: 0 })
  addMesh(peel, new CylinderGeometry(0.022, 0.03, 0.09, 10), stem, 0.01, 0.22, 0, 0, 0, 0.2)
  const tip = glossyMaterial('#3a2610', { roughness: 0.9, clearcoat: 0 })
  addMesh(peel, new CylinderGeometry(0.026, 0.022, 0.02, 10), tip, 0.02, 0.27, 0, 0, 0, 0.2)
  const shade = new MeshBasicMaterial({
    map: glowTexture(),
    color: 0,
    transparent: true,
    opacity: 0.35,
    depthWrite: false,
  })
  addUnshadowed(peel, new CircleGeometry(0.5, 24), shade, 0, 0.01, 0, -QUARTER)
  mergeAlike(peel)
  peel.scale.setScalar(1.9)
  return new Group().add(peel)
}
