import { Vector3 } from 'three'
import { FARM_HOUSE } from '#shared/world/farm/land/map.ts'
import { FLOWER_COLORS } from '../../../stage/shapes/plants.ts'
import { extrudePrism, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'

const WOOD = '#8a5634'
const TRIM = '#ffffff'
const LAMP = '#2d2d2d'
const ROOF_RISE = 2.45
const ROOF_REACH = 4.5
const WINDOWS_X = [-2.9, 2.9]

function buildWalls(house: ShapeBuilder): void {
  house.box(10.6, 0.5, 8.2, 0, 0.15, 0, '#a59d8f').box(10, 3, 7.6, 0, 1.9, 0, '#f8e6c2', { dark: 0.1 })
  for (const y of [1, 1.6, 2.2, 2.8]) house.box(10.02, 0.05, 7.62, 0, y, 0, '#e6cd9c')
  for (const x of [-4.95, 4.95]) {
    for (const z of [-3.75, 3.75]) house.box(0.38, 3.1, 0.38, x, 1.95, z, WOOD)
    const gable = extrudePrism(
      [
        [-4, 0],
        [4, 0],
        [0, 2.3],
      ],
      0.2,
    )
    house.add(gable.rotateY(Math.PI / 2).translate(Math.sign(x) * 4.9, 3.6, 0), '#f2dcb2')
  }
  house.box(10.3, 0.32, 7.9, 0, 3.45, 0, WOOD)
}

function buildRoof(house: ShapeBuilder): void {
  const tilt = Math.atan(ROOF_RISE / ROOF_REACH)
  for (const side of [-1, 1]) {
    house.box(11.4, 0.3, 5.12, 0, 4.92, 2.25 * side, '#e2452f', { rx: tilt * side })
    for (let k = 1; k < 5; k++) {
      house.box(11.42, 0.06, 0.12, 0, 3.9 + ROOF_RISE * (1 - k / 5), (side * ROOF_REACH * k) / 5, '#b83222')
    }
  }
  house
    .box(11.6, 0.3, 0.55, 0, 6.05, 0, '#9e2f1f')
    .box(0.95, 2.4, 0.95, 2.9, 5.4, -1.5, '#c0573c')
    .box(1.2, 0.26, 1.2, 2.9, 6.7, -1.5, '#6d3424')
}

function buildFront(house: ShapeBuilder): void {
  house
    .box(1.45, 2.3, 0.12, 0, 1.55, 3.83, '#8b4a26')
    .box(1.9, 0.2, 0.16, 0, 2.78, 3.83, '#5d3420')
    .ball(0.07, 0.48, 1.55, 3.94, '#f2c14e')
  for (const side of [-1, 1]) house.box(0.18, 2.4, 0.16, 0.86 * side, 1.55, 3.83, '#5d3420')
  for (const x of WINDOWS_X) {
    for (const y of [1.38, 2.62]) house.box(1.6, 0.14, 0.14, x, y, 3.87, TRIM)
    house.box(0.08, 1.2, 0.08, x, 2, 3.89, TRIM).box(1.5, 0.08, 0.08, x, 2, 3.89, TRIM)
    for (const side of [-1, 1]) {
      house
        .box(0.12, 1.3, 0.14, x + 0.74 * side, 2, 3.87, TRIM)
        .box(0.5, 1.3, 0.08, x + 1.07 * side, 2, 3.86, '#2fa36e')
    }
    house.box(1.6, 0.34, 0.45, x, 1.15, 4.08, WOOD)
    for (let at = 0; at < 5; at++) {
      house.ball(0.15, x - 0.6 + 0.3 * at, 1.42, 4.08 + 0.08 * (at % 2), FLOWER_COLORS[at])
    }
  }
  house.box(0.14, 1.5, 1.6, 5.05, 2, 0, TRIM)
}

function buildPorch(house: ShapeBuilder): void {
  house.box(6.2, 0.22, 2.5, 0, 0.42, 5.05, '#b67c45').box(2.4, 0.2, 0.55, 0, 0.2, 6.55, '#9a6a3c')
  for (let plank = 0; plank < 7; plank++)
    house.box(0.04, 0.02, 2.5, -2.7 + 0.9 * plank, 0.54, 5.05, '#9a6436')
  for (const x of WINDOWS_X) house.cyl(0.13, 0.15, 2.62, x, 1.79, 6.1, TRIM)
  house.box(6.8, 0.18, 3, 0, 3.3, 5.2, '#d43f2a', { rx: 0.17 }).box(0.22, 0.32, 0.22, 1.05, 2.45, 3.96, LAMP)
}

/** The farmhouse. Returns the mouth of its chimney. */
export function addHouse({ place, addWindow, lanterns }: StageKit): Vector3 {
  const house = new ShapeBuilder()
  buildWalls(house)
  buildRoof(house)
  buildFront(house)
  buildPorch(house)
  const mesh = place(house, FARM_HOUSE.x, FARM_HOUSE.y)
  for (const x of WINDOWS_X) addWindow(mesh, 1.36, 1.1, x, 2, 3.83)
  addWindow(mesh, 1.3, 1.2, 5.03, 2, 0, Math.PI / 2)
  lanterns.push(new Vector3(1.05, 2.45, 4.1).add(mesh.position))
  return new Vector3(2.9, 7, -1.5).add(mesh.position)
}
