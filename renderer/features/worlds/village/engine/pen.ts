import { SphereGeometry } from 'three'
import { shopPlace, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import { STAGE_SCALE } from '../../stage/space.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

const POSTS = 18
const RADIUS = 3.2

function buildPen(): ShapeBuilder {
  const pen = new ShapeBuilder()
  const rail = 2 * RADIUS * Math.sin(Math.PI / POSTS)
  for (let post = 0; post < POSTS; post++) {
    const angle = (2 * Math.PI * post) / POSTS
    pen.box(0.18, 1, 0.18, RADIUS * Math.cos(angle), 0.5, RADIUS * Math.sin(angle), '#9a6a3c')
    const next = angle + Math.PI / POSTS
    const out = RADIUS * Math.cos(Math.PI / POSTS)
    for (const y of [0.4, 0.8])
      pen.box(rail, 0.1, 0.07, out * Math.cos(next), y, out * Math.sin(next), '#b07a46', {
        ry: Math.PI / 2 - next,
      })
  }
  return pen
    .box(1.1, 0.7, 0.8, -1.6, 0.35, 1.4, '#f2c94c', { ry: 0.4, dark: 0.25 })
    .box(1.3, 0.3, 0.5, 1.2, 0.2, -1.9, '#7a8a9a')
    .box(1.1, 0.04, 0.34, 1.2, 0.34, -1.9, '#8fd0e8', { dark: 0 })
}

/** Both look along z. */
function chicken(): ShapeBuilder {
  const hen = new ShapeBuilder()
    .add(new SphereGeometry(0.22, 12, 9).scale(0.85, 0.9, 1.15).translate(0, 0.36, 0), '#ffffff', 0.15)
    .add(
      new SphereGeometry(0.12, 8, 6).scale(0.5, 1.3, 0.8).rotateX(-0.6).translate(0, 0.5, -0.26),
      '#ffffff',
    )
    .ball(0.12, 0, 0.62, 0.16, '#ffffff')
    .box(0.03, 0.1, 0.14, 0, 0.76, 0.15, '#e2352f', { dark: 0 })
    .box(0.05, 0.04, 0.1, 0, 0.61, 0.31, '#ffb02e', { dark: 0 })
  for (const side of [-1, 1])
    hen
      .cyl(0.02, 0.02, 0.18, 0.07 * side, 0.09, 0, '#ffb02e', { seg: 5 })
      .ball(0.02, 0.085 * side, 0.65, 0.25, '#2a1a10', 0)
  return hen
}

const WOOL = [
  [0, 0.62, 0, 0.36],
  [0, 0.66, 0.28, 0.29],
  [0, 0.64, -0.3, 0.31],
  [0.17, 0.72, 0.02, 0.28],
  [-0.17, 0.72, -0.04, 0.28],
]

function sheep(): ShapeBuilder {
  const animal = new ShapeBuilder()
  for (const [x, y, z, radius] of WOOL) animal.ball(radius, x, y, z, '#f7f3ea', 2)
  animal.add(new SphereGeometry(0.17, 12, 8).scale(0.85, 0.95, 1.25).translate(0, 0.8, 0.6), '#3a3a3a')
  for (const side of [-1, 1]) {
    animal
      .box(0.16, 0.05, 0.08, 0.19 * side, 0.86, 0.52, '#3a3a3a', { rz: -0.3 * side })
      .ball(0.025, 0.09 * side, 0.86, 0.77, '#ffffff', 0)
    for (const z of [-0.24, 0.26]) animal.cyl(0.05, 0.05, 0.4, 0.17 * side, 0.2, z, '#3a3a3a', { seg: 6 })
  }
  return animal
}

/** By their place in the pen, and where they look. */
const ANIMALS = [
  { model: chicken, x: -1.2, z: -0.8, yaw: 0.6 },
  { model: chicken, x: 0.4, z: 1.4, yaw: 2.2 },
  { model: chicken, x: 1.5, z: 0.6, yaw: -1.2 },
  { model: sheep, x: -0.5, z: 0.6, yaw: 1 },
  { model: sheep, x: 1, z: -1, yaw: -0.4 },
]

/** How far, in radians, an animal looks round, and how fast. */
const LOOKS = { far: 0.34, pace: 0.7 }

/** Beside the animal shop. */
export function addPen({ place, propMat, r, onFrame }: StageKit): void {
  const shop = VILLAGE_SHOPS.find(({ id }) => id === 'animais')!
  const { x, y } = shopPlace(shop)
  const [cos, sin] = [Math.cos(shop.angle), Math.sin(shop.angle)]
  const at = { x: x - 92 * sin + 10 * cos, y: y + 92 * cos + 10 * sin }
  place(buildPen(), at.x, at.y, shop.angle, propMat)
  for (const { model, x: dx, z: dz, yaw } of ANIMALS) {
    const animal = place(model(), at.x + dx / STAGE_SCALE, at.y + dz / STAGE_SCALE, yaw, propMat)
    const ground = animal.position.y
    const phase = 6 * r()
    onFrame(({ t }) => {
      animal.position.y = ground + 0.06 * Math.max(0, Math.sin(3 * t + phase))
      animal.rotation.y = yaw + LOOKS.far * (Math.cos(phase) - Math.cos(LOOKS.pace * t + phase))
    })
  }
}
