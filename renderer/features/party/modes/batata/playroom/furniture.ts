import {
  BoxGeometry,
  type BufferGeometry,
  CylinderGeometry,
  Group,
  type Material,
  MeshStandardMaterial,
  type Texture,
  Vector3,
  type Vector3Tuple,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { addMesh, around, roundedBox } from '../../../core/models.ts'

const CHECKER = ['#ffd27a', '#ff9fc4', '#86d2ff', '#97e89e']
const RAMP_THICKNESS = 0.4

const checkerTexture = () =>
  canvasTexture(
    512,
    512,
    (pen) => {
      Object.assign(pen, { strokeStyle: '#fff', lineWidth: 5 })
      for (let square = 0; square < 16; square++) {
        const [column, row] = [square % 4, Math.floor(square / 4)]
        pen.fillStyle = CHECKER[(column + 2 * row) % 4]
        pen.fillRect(column * 128, row * 128, 128, 128)
        pen.strokeRect(column * 128, row * 128, 128, 128)
      }
    },
    [4.5, 4.5],
  )

/** Upright stripes where `repeat` is wide, level ones where it is tall. */
const stripeTexture = (first: string, second: string, repeat: [number, number]) =>
  canvasTexture(
    128,
    128,
    (pen) => {
      pen.fillStyle = first
      pen.fillRect(0, 0, 128, 128)
      pen.fillStyle = second
      if (repeat[0] > repeat[1]) pen.fillRect(0, 0, 64, 128)
      else pen.fillRect(0, 0, 128, 64)
    },
    repeat,
  )

const crateTexture = () =>
  canvasTexture(256, 256, (pen) => {
    pen.fillStyle = '#e0a45e'
    pen.fillRect(0, 0, 256, 256)
    pen.fillStyle = '#b97a3a'
    for (let plank = 1; plank < 5; plank++) pen.fillRect(0, plank * 51, 256, 3)
    Object.assign(pen, { strokeStyle: '#a8672c', lineWidth: 28 })
    pen.strokeRect(14, 14, 228, 228)
    pen.beginPath()
    pen.moveTo(20, 236)
    pen.lineTo(236, 20)
    pen.stroke()
    pen.fillStyle = '#5c3a1c'
    for (const x of [16, 232]) for (const y of [16, 232]) pen.fillRect(x, y, 8, 8)
  })

export const plastic = (color: number) => new MeshStandardMaterial({ color, roughness: 0.5 })
const patterned = (map: Texture) => new MeshStandardMaterial({ map, roughness: 0.7 })

function builders(group: Group, shadows: boolean) {
  const add = (geometry: BufferGeometry, material: Material, at: Vector3Tuple) =>
    Object.assign(addMesh(group, geometry, material, ...at), { castShadow: shadows, receiveShadow: true })
  return {
    box: (material: Material, size: Vector3Tuple, centre: Vector3Tuple, corner = 0.12) =>
      add(roundedBox(...size, Math.min(corner, Math.min(...size) / 2.1)), material, centre),
    cylinder: (material: Material, radius: number, height: number, [x, y, z]: Vector3Tuple, sides = 28) =>
      add(new CylinderGeometry(radius, radius, height, sides), material, [x, y + height / 2, z]),
    /** Its top face runs from one point to the other. */
    ramp: (material: Material, width: number, from: Vector3Tuple, to: Vector3Tuple): void => {
      const [start, end] = [new Vector3(...from), new Vector3(...to)]
      const slab = new BoxGeometry(width, RAMP_THICKNESS, start.distanceTo(end) + 0.4)
      const ramp = add(slab, material, start.lerp(end, 0.5).toArray())
      ramp.lookAt(end)
      ramp.translateY(-RAMP_THICKNESS / 2)
    },
  }
}

/** All of the playroom that bodies and rays meet. */
export function buildFurniture(shadows: boolean): Group {
  const group = new Group()
  const { box, cylinder, ramp } = builders(group, shadows)
  const [white, yellow, red] = [0xfff7ec, 0xffd23f, 0xff4f5e].map(plastic)
  const crate = patterned(crateTexture())
  const slide = patterned(stripeTexture('#3d9bff', '#fff', [1, 6]))

  box(patterned(checkerTexture()), [40, 1, 40], [0, -0.5, 0]).castShadow = false
  const wall = patterned(stripeTexture('#ff7ab0', '#fff', [15, 1]))
  for (const angle of around(4)) {
    const side = box(wall, [39, 3.2, 1.4], [18.7 * Math.sin(angle), 1.6, 18.7 * Math.cos(angle)], 0.65)
    side.rotation.y = angle
    // Each face has its own mapping, and the stripes would break at the rounded top.
    const { position, uv } = side.geometry.attributes
    for (let at = 0; at < uv.count; at++) uv.setX(at, position.getX(at) / 39)
  }

  // The tower.
  box(plastic(0x9b6bff), [6, 2.4, 6], [0, 1.2, 0], 0.2)
  box(yellow, [6.1, 0.12, 6.1], [0, 2.43, 0])
  box(crate, [1.1, 1.1, 1.1], [1.8, 3, -1.6])
  for (const side of [-1, 1]) {
    ramp(slide, 3, [0, 2.4, 3 * side], [0, 0, 9 * side])
    for (const x of [-2.6, 2.6]) cylinder(white, 0.16, 2.3, [x, 2.4, 2.6 * side], 14)
  }

  // The west platform, and its bridge to the tower.
  box(plastic(0x3fd67f), [5, 2.4, 5], [-12, 1.2, 0])
  box(yellow, [6.6, 0.3, 2.2], [-6.25, 2.25, 0])
  for (const z of [-1.05, 1.05]) box(red, [6.6, 0.45, 0.12], [-6.25, 2.62, z])
  box(crate, [1.6, 1.2, 1.6], [-12, 0.6, -3.3])

  // The north-east platform.
  box(plastic(0xff9a3d), [6, 3, 6], [11, 1.5, -11])
  box(crate, [1.6, 1, 2], [5.4, 0.5, -11])
  box(crate, [1.8, 2, 2], [7.1, 1, -11])
  ramp(slide, 2.4, [11, 3, -8], [11, 0, -1.6])

  const blue = plastic(0x4aa8ff)
  const mazeWall = (width: number, depth: number, x: number, z: number) =>
    box(blue, [width, 2.8, depth], [x, 1.4, z], 0.2)
  mazeWall(0.6, 8, -15, -10)
  mazeWall(8, 0.6, -10, -14.5)
  mazeWall(4.5, 0.6, -9, -7.5)
  mazeWall(0.6, 4.5, -6.5, -11)
  mazeWall(0.6, 3, -11.5, -10.5)

  const candy = patterned(stripeTexture('#ffd23f', '#ff7ab0', [1, 4]))
  const pillar = (x: number, z: number) => cylinder(candy, 0.7, 3.6, [x, 0, z])
  pillar(8, 6)
  pillar(12, 10)
  pillar(6, 12.5)
  pillar(14.5, 4)
  const barrel = (x: number, z: number) => cylinder(red, 0.48, 1.1, [x, 0, z], 22)
  barrel(10, 3)
  barrel(10.9, 3.4)
  barrel(10.4, 2.3)
  barrel(3.5, 14.5)

  box(crate, [1.2, 1.2, 1.2], [-8, 0.6, 10])
  box(crate, [1.2, 1.2, 1.2], [-9.3, 0.6, 10.3])
  box(crate, [1.2, 1.2, 1.2], [-8.6, 1.8, 10.1])
  box(plastic(0x2fd0d6), [6, 1.2, 0.5], [-12, 0.6, 12])
  return group
}
