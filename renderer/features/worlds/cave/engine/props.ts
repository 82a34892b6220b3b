import {
  type BufferGeometry,
  ConeGeometry,
  CylinderGeometry,
  DoubleSide,
  Float32BufferAttribute,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  PointLight,
  TorusGeometry,
} from 'three'
import { CAVE_BOUNDS, CAVE_CART, CAVE_EXIT } from '#shared/world/cave/map.ts'
import type { Point } from '#shared/world/geometry.ts'
import { facetedSolid, ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import { stageSmoothstep } from '../../stage/space.ts'
import type { StageKit } from '../../stage/stage-kit.ts'
import { GLOWING } from '../../stage/view/lamps.ts'

const WOOD = '#8a5634'
const RUNG = '#b07a46'
const BEAM = '#6a4426'
const DAYLIGHT = '#fff3c8'

/** What goes out on a dark floor. */
export interface Shining {
  /** Hidden then. */
  glows: Object3D[]
  /** Without a light in them: a light that is hidden would have all shaders compiled anew. */
  lights: PointLight[]
}

/** Brightest over the floor: it has neither edges, as the camera sees them, nor an end. */
function shaftOfLight(): BufferGeometry {
  const tube = new CylinderGeometry(0.9, 1.8, 9, 24, 4, true)
  const { normal, position } = tube.attributes
  const colors: number[] = []
  for (let at = 0; at < normal.count; at++) {
    // From its foot, where it is 4.5 below its middle.
    const height = position.getY(at) + 4.5
    const share = normal.getZ(at) ** 4 * (height ? 1 - height / 9 : 0)
    colors.push(share, share, share)
  }
  return tube.setAttribute('color', new Float32BufferAttribute(colors, 3))
}

/** Up to the village, in the daylight that falls in. */
export function addWayUp(kit: StageKit, { glows, lights }: Shining): void {
  const { place, keep, at3, scene, camera, onFrame } = kit
  const ladder = new ShapeBuilder()
  for (const x of [-0.55, 0.55]) ladder.box(0.14, 5.2, 0.14, x, 2.5, 0.5, WOOD, { rx: 0.25 })
  for (let rung = 0; rung < 9; rung++)
    ladder.box(1.1, 0.08, 0.1, 0, 0.35 + 0.55 * rung, -0.05 + 0.14 * rung, RUNG)
  place(ladder, CAVE_EXIT.x, CAVE_EXIT.y)

  const daylight = keep(
    new MeshBasicMaterial({
      name: 'daylight',
      color: DAYLIGHT,
      ...GLOWING,
      vertexColors: true,
      side: DoubleSide,
      fog: false,
    }),
  )
  const shaft = new Mesh(keep(shaftOfLight()), daylight)
  shaft.position.copy(at3(CAVE_EXIT.x, CAVE_EXIT.y, 4.5))
  const light = new PointLight(DAYLIGHT, 6, 10, 1.5)
  light.position.copy(at3(CAVE_EXIT.x, CAVE_EXIT.y, 4))
  scene.add(shaft, light)
  // It would veil the whole picture of a pet that is deep in the cave.
  onFrame(() => {
    const near = camera.position.distanceTo(shaft.position)
    daylight.opacity = 0.25 * stageSmoothstep(8, 13, near)
  })
  glows.push(shaft)
  lights.push(light)
}

const LOAD = [
  ['#e0773a', -0.35, 0.1],
  ['#ffd23f', 0.1, -0.2],
  ['#d9e2ea', 0.4, 0.15],
  ['#9a9590', 0, 0.25],
] as const

export function addCart({ place, propMat }: StageKit): void {
  const cart = new ShapeBuilder()
  for (const z of [-0.55, 0.55]) cart.box(5, 0.1, 0.1, 0, 0.13, z, '#5a5550')
  for (let at = -3; at <= 3; at++) cart.box(0.22, 0.08, 1.5, 0.75 * at, 0.05, 0, BEAM)
  cart.box(1.4, 0.75, 1.1, 0, 0.82, 0, '#6e6a68')
  for (const x of [-0.45, 0.45])
    for (const z of [-0.55, 0.55])
      cart.cyl(0.18, 0.18, 0.1, x, 0.36, z, '#2d2d2d', { rx: Math.PI / 2, seg: 12 })
  for (const [color, x, z] of LOAD) cart.add(facetedSolid(0.22).translate(x, 1.25, z), color)
  place(cart, CAVE_CART.x, CAVE_CART.y, 0, propMat)
}

const { x0, y0, x1, y1 } = CAVE_BOUNDS
const TORCHES: readonly Point[] = [
  { x: x0 + 60, y: y0 + 4 },
  { x: (x0 + x1) / 2, y: y0 + 4 },
  { x: x1 - 60, y: y0 + 4 },
  { x: x0 + 4, y: (y0 + y1) / 2 },
  { x: x1 - 4, y: (y0 + y1) / 2 },
]

/** Along the walls. */
export function addTorches(kit: StageKit, { glows, lights }: Shining): void {
  const { keep, at3, scene, place, propMat, onFrame } = kit
  const holder = () =>
    new ShapeBuilder().box(0.12, 0.7, 0.12, 0, 2.2, 0, BEAM).cyl(0.16, 0.1, 0.16, 0, 2.6, 0, '#3a3a3a')
  const shape = keep(new ConeGeometry(0.16, 0.45, 8))
  const fire = keep(new MeshBasicMaterial({ name: 'flame', color: '#ffb347' }))
  const flames = TORCHES.map(({ x, y }) => {
    place(holder(), x, y, 0, propMat)
    const flame = new Mesh(shape, fire)
    flame.position.copy(at3(x, y, 2.9))
    const light = new PointLight('#ffa64d', 7, 14, 1.5)
    light.position.copy(at3(x, y, 3))
    scene.add(flame, light)
    lights.push(light)
    return flame
  })
  glows.push(...flames)
  onFrame(({ t }) =>
    flames.forEach((flame, n) => {
      const size = 0.85 + 0.12 * Math.sin(13 * t + 2.1 * n) + 0.06 * Math.sin(29 * t + n)
      flame.scale.set(size, 1.1 * size, size)
    }),
  )
}

/** The hole under a broken rock, with the ladder that leads down. */
export function caveLadderModel(): ShapeBuilder {
  const model = new ShapeBuilder()
    .cyl(0.85, 0.85, 0.02, 0, 0.05, 0, '#050302', { seg: 24, dark: 0 })
    .add(new TorusGeometry(0.9, 0.12, 6, 20).rotateX(Math.PI / 2).translate(0, 0.06, 0), '#6a5a4c')
  for (const x of [-0.35, 0.35]) model.box(0.1, 1.4, 0.1, x, 0.5, 0, WOOD)
  for (const y of [0.2, 0.55, 0.9]) model.box(0.8, 0.07, 0.09, 0, y, 0, RUNG)
  return model
}
