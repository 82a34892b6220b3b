import { ConeGeometry, CylinderGeometry, SphereGeometry } from 'three'
import type { ShopId } from '#shared/world/village.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { type ShopPlan, WALL_TOP } from './house.ts'

/** In the smith's frame: where the smoke rises, and where the fire glows. */
export const smithChimney = ({ front, depth }: ShopPlan) => ({ x: 2.9, y: 7, z: front - depth + 1.2 })
export const smithForge = ({ width, front }: ShopPlan) => ({ x: -width / 2 + 1.5, y: 0.85, z: front + 1.15 })

function forge(shop: ShapeBuilder, plan: ShopPlan): void {
  const { width, front, edge } = plan
  const chimney = smithChimney(plan)
  const fire = smithForge(plan)
  const anvil = { x: width / 2 - 2.2, z: edge + 0.1 }
  const barrel = { x: width / 2 - 0.9, z: edge - 0.3 }
  shop
    .box(1.3, 3.4, 1.3, chimney.x, 5.1, chimney.z, '#8a847c')
    .box(1.55, 0.24, 1.55, chimney.x, 6.88, chimney.z, '#5a5550')
    .box(1.5, 1.3, 1, fire.x, 0.75, front + 0.6, '#6e6a68')
    .box(0.9, 0.5, 0.12, fire.x, fire.y, front + 1.08, '#ff7a1a', { dark: 0 })
    .box(0.5, 0.55, 0.4, anvil.x, 0.28, anvil.z, '#6a4426')
    .box(0.34, 0.22, 0.24, anvil.x, 0.64, anvil.z, '#3a3d42')
    .box(0.95, 0.2, 0.34, anvil.x, 0.84, anvil.z, '#3a3d42')
    .add(
      new ConeGeometry(0.15, 0.4, 8).rotateZ(-Math.PI / 2).translate(anvil.x + 0.65, 0.86, anvil.z),
      '#3a3d42',
    )
    .cyl(0.34, 0.3, 0.8, barrel.x, 0.7, barrel.z, '#8a5634', { seg: 12 })
  for (const side of [-1, 1])
    shop
      .cyl(0.04, 0.04, 1.2, barrel.x + 0.12 * side, 1.35, barrel.z, '#b07a46', { rz: -0.16 * side })
      .box(0.34, 0.16, 0.12, barrel.x + 0.22 * side, 1.95, barrel.z, '#5a5d63', { rz: -0.16 * side })
}

function hayAndVane(shop: ShapeBuilder, { width, edge, middle, rise }: ShopPlan): void {
  const ridge = WALL_TOP + rise + 0.4
  shop
    .box(1.2, 0.7, 0.8, -width / 2 + 1.1, 0.65, edge - 0.6, '#f2c94c', { ry: 0.2, dark: 0.25 })
    .box(1.1, 0.65, 0.75, -width / 2 + 1, 1.32, edge - 0.65, '#e8bd3f', { ry: -0.15, dark: 0.25 })
    .cyl(0.04, 0.05, 1.1, 0, ridge + 0.55, middle, '#3a3a3a', { seg: 6 })
    .box(1.1, 0.05, 0.05, 0, ridge + 0.7, middle, '#3a3a3a')
    .add(new ConeGeometry(0.13, 0.3, 4).rotateZ(-Math.PI / 2).translate(0.65, ridge + 0.7, middle), '#3a3a3a')
    // A cock, who turns with the wind.
    .ball(0.2, -0.05, ridge + 1.2, middle, '#f2c14e')
    .ball(0.11, 0.16, ridge + 1.42, middle, '#f2c14e')
    .box(0.1, 0.4, 0.05, -0.28, ridge + 1.34, middle, '#f2c14e', { rz: 0.5 })
    .box(0.1, 0.1, 0.04, 0.16, ridge + 1.56, middle, '#e2352f')
}

/** A cob of maize on the ridge, and coins on the counter. */
function cobAndCoins(shop: ShapeBuilder, { middle, front, edge, rise }: ShopPlan): void {
  const ridge = WALL_TOP + rise + 0.4
  const z = (front + middle) / 2
  shop.add(new SphereGeometry(0.42, 12, 10).scale(1, 2.1, 1).translate(0, ridge + 0.95, z), '#ffcf3f', 0.15)
  for (let row = 0; row < 7; row++)
    for (let grain = 0; grain < 9; grain++) {
      const [angle, y] = [(2 * Math.PI * (grain + (row % 2) / 2)) / 9, 0.23 * (row - 2)]
      const out = 0.42 * Math.sqrt(Math.max(0, 1 - (y / 0.9) ** 2))
      shop.ball(0.095, out * Math.cos(angle), ridge + 0.95 + y, z + out * Math.sin(angle), '#ffe07a', 0)
    }
  for (let leaf = 0; leaf < 4; leaf++) {
    const blade = new ConeGeometry(0.3, 1.5, 5).scale(1, 1, 0.3).rotateX(0.45).translate(0, 0.6, 0.42)
    shop.add(blade.rotateY((leaf * Math.PI) / 2).translate(0, ridge, z), '#4fb53a', 0.25)
  }
  for (const x of [-0.9, -0.55, -0.72])
    for (const coin of [0, 1])
      shop.cyl(0.13, 0.13, 0.06, x, 1.44 + 0.07 * coin, edge - (x === -0.72 ? 0.15 : 0.42), '#ffcf3f', {
        seg: 14,
      })
}

function crossAndShrubs(shop: ShapeBuilder, { width, front, edge, rise }: ShopPlan): void {
  const sign = { y: WALL_TOP + 0.73 * rise, z: front + 0.1 }
  shop
    .add(
      new CylinderGeometry(0.42, 0.42, 0.1, 24).rotateX(Math.PI / 2).translate(0, sign.y, sign.z),
      '#ffffff',
      0,
    )
    .box(0.54, 0.18, 0.06, 0, sign.y, sign.z + 0.07, '#2fb36a', { dark: 0 })
    .box(0.18, 0.54, 0.06, 0, sign.y, sign.z + 0.07, '#2fb36a', { dark: 0 })
  for (const x of [-0.38 * width, 0.38 * width])
    shop
      .cyl(0.36, 0.27, 0.5, x, 0.55, edge - 0.45, '#c96b3a')
      .ball(0.42, x, 1.1, edge - 0.45, '#3fae4a')
      .ball(0.3, x, 1.5, edge - 0.45, '#3fae4a')
}

const SACK_TOPS = ['#7a4a26', '#e2452f', '#ffd23f', '#4fb53a']
const FRUIT = ['#ff8a2a', '#e2352f', '#5cc43e']

function sunflower(shop: ShapeBuilder, x: number, z: number): void {
  shop.cyl(0.05, 0.06, 2, x, 1, z, '#4fb53a', { seg: 6 })
  for (let petal = 0; petal < 12; petal++) {
    const leaf = new SphereGeometry(0.16, 6, 5).scale(0.55, 1.2, 0.3).translate(0, 0.36, 0)
    shop.add(leaf.rotateZ((petal * Math.PI) / 6).translate(x, 2.05, z), '#ffd23f', 0)
  }
  shop
    .add(new SphereGeometry(0.24, 12, 8).scale(1, 1, 0.45).translate(x, 2.05, z + 0.03), '#6b3d1c', 0)
    .add(new SphereGeometry(0.2, 6, 5).scale(1.3, 0.3, 0.6).translate(x + 0.2, 0.9, z), '#4fb53a', 0)
}

function seedsAndFruit(shop: ShapeBuilder, { width, edge }: ShopPlan): void {
  SACK_TOPS.forEach((top, at) => {
    const [x, z] = [-width / 2 + 1 + 0.62 * at, edge - 0.5 - 0.25 * (at % 2)]
    shop
      .add(new SphereGeometry(0.32, 10, 8).scale(1, 1.2, 0.9).translate(x, 0.62, z), '#d8b878', 0.25)
      .cyl(0.22, 0.25, 0.1, x, 0.98, z, top, { seg: 12, dark: 0 })
  })
  FRUIT.forEach((color, at) => {
    const x = width / 2 - 1 - 0.85 * at
    shop.box(0.72, 0.4, 0.6, x, 0.5, edge - 0.5, '#a8723f')
    for (let fruit = 0; fruit < 4; fruit++)
      shop.ball(0.15, x - 0.17 + 0.34 * (fruit % 2), 0.76, edge - 0.64 + 0.27 * Math.floor(fruit / 2), color)
  })
  for (const side of [-1, 1]) sunflower(shop, side * (width / 2 + 0.2), edge - 0.4)
}

function planksAndLogs(shop: ShapeBuilder, { width, edge }: ShopPlan): void {
  const planks = -width / 2 + 1.6
  for (let plank = 0; plank < 5; plank++)
    shop.box(
      2.2,
      0.12,
      0.5,
      planks + 0.06 * (plank % 2),
      0.37 + 0.13 * plank,
      edge - 0.5,
      plank % 2 ? '#c48d52' : '#d9a868',
      { ry: 0.04 * (plank % 3) },
    )
  const horse = width / 2 - 2.5
  shop.box(1.5, 0.12, 0.16, horse, 1.05, edge - 0.4, '#b07a46')
  for (const x of [-0.6, 0.6])
    for (const rx of [-0.3, 0.3])
      shop.box(0.1, 0.85, 0.1, horse + x, 0.65, edge - 0.4 - 0.4 * rx * 1.3, '#9a6436', { rx })
  shop
    .box(0.9, 0.24, 0.03, horse, 1.24, edge - 0.4, '#b8c2cc', { rz: 0.14, dark: 0 })
    .box(0.2, 0.3, 0.07, horse + 0.5, 1.32, edge - 0.4, '#8a5634', { rz: 0.14 })
  const logs = width / 2 - 0.75
  for (const [x, y] of [
    [-0.26, 0.54],
    [0.26, 0.54],
    [0, 0.98],
  ])
    shop
      .cyl(0.25, 0.25, 1.2, logs + x, y, edge - 0.7, '#8a5634', { rx: Math.PI / 2, seg: 12 })
      .cyl(0.2, 0.2, 1.22, logs + x, y, edge - 0.7, '#d9a868', { rx: Math.PI / 2, seg: 12, dark: 0 })
}

/** What tells a shop from the others. */
export const SHOP_WARES: Partial<Record<ShopId, (shop: ShapeBuilder, plan: ShopPlan) => void>> = {
  ferreiro: forge,
  animais: hayAndVane,
  caixa: cobAndCoins,
  farmacia: crossAndShrubs,
  sementes: seedsAndFruit,
  marceneiro: planksAndLogs,
}
