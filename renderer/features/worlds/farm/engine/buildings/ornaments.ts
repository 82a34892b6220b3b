/*
 * Builds the farm's ornaments, each as a `ShapeBuilder` standing around the origin, so that the
 * caller only has to place and turn it. Things set in a ring are reckoned with sine and cosine
 * from a running index. Parts that move or need another material, such as the wind vane's rotor,
 * the lamp's panes and the fountain's water, are left out of the main models and have to be added
 * at matching places.
 */
import { ConeGeometry } from 'three'
import { FLOWER_COLORS } from '../../../stage/shapes/plants.ts'
import { createOwlModel } from '../../../stage/shapes/owl.ts'
import { facetedSolid, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { scarecrow } from '../models/scarecrow.ts'

const IRON = '#2d2d2d'
const POST = '#3a3a3a'
const WOOD = '#b07a46'
const STONE = '#c9c2b2'
const GREY_STONE = '#a9aab0'

export const strawScarecrow = (): ShapeBuilder =>
  new ShapeBuilder()
    .cyl(0.05, 0.06, 1.7, 0, 0.85, 0, '#8a5634')
    .box(1.2, 0.07, 0.07, 0, 1.3, 0, '#8a5634')
    .box(0.6, 0.62, 0.22, 0, 1.15, 0, '#c9352b')
    .ball(0.2, 0, 1.68, 0, '#e6c982')
    .cyl(0.32, 0.32, 0.04, 0, 1.84, 0, '#d6a84a', { seg: 12 })
    .cyl(0.14, 0.17, 0.18, 0, 1.94, 0, '#c99a3e')

export const goldenScarecrow = (): ShapeBuilder =>
  scarecrow({ wood: '#d9a93a', shirt: '#ffd23f', head: '#f2c14e', hat: '#e8b83a' }).box(
    0.5,
    0.2,
    0.5,
    0,
    0.1,
    0,
    '#c9a24a',
  )

export function bench(): ShapeBuilder {
  const seat = new ShapeBuilder()
  // Slats 0.16 deep at steps of 0.2 leave gaps of 0.04.
  for (const z of [-0.12, 0.08, 0.28]) seat.box(1.8, 0.06, 0.16, 0, 0.48, z, WOOD, { dark: 0.05 })
  // The negative turn tips the top toward -z, so the back leans away from whoever sits facing +z.
  for (const y of [0.72, 0.92]) seat.box(1.8, 0.14, 0.05, 0, y, -0.28, WOOD, { rx: -0.15, dark: 0.05 })
  for (const x of [-0.78, 0.78])
    seat.box(0.06, 0.48, 0.5, x, 0.24, 0.05, IRON).box(0.06, 0.55, 0.06, x, 0.7, -0.3, IRON, { rx: -0.15 })
  return seat
}

export function flowerBed(): ShapeBuilder {
  const bed = new ShapeBuilder().cyl(0.78, 0.8, 0.14, 0, 0.07, 0, '#6e4126', { seg: 18 })
  for (let at = 0; at < 16; at++) {
    // Sixteen steps of 22.5 degrees close the ring; odd and even stones differ in colour.
    const angle = (Math.PI * at) / 8
    // A new solid for each stone, because scaling and moving change the geometry itself.
    const stone = facetedSolid(0.17).scale(1.2, 0.7, 1)
    bed.add(stone.translate(0.82 * Math.cos(angle), 0.1, 0.82 * Math.sin(angle)), at % 2 ? STONE : GREY_STONE)
  }
  for (let flower = 0; flower < 14; flower++) {
    // Distances run through 0.18, 0.33, 0.48 and 0.63, all inside the bed's 0.78. With 2.4
    // radians, about 137.5 degrees, between one flower and the next, they spread without forming
    // rows.
    const out = 0.18 + 0.15 * (flower % 4)
    const [x, z] = [out * Math.cos(2.4 * flower), out * Math.sin(2.4 * flower)]
    bed
      .cyl(0.02, 0.02, 0.4, x, 0.34, z, '#4f9e2f', { seg: 4 })
      .ball(0.11, x, 0.56, z, FLOWER_COLORS[flower % 7])
  }
  return bed
}

/** Without its panes. */
export const lampPost = (): ShapeBuilder =>
  new ShapeBuilder()
    .cyl(0.18, 0.22, 0.2, 0, 0.1, 0, POST, { seg: 8 })
    .cyl(0.06, 0.08, 2.6, 0, 1.4, 0, POST)
    .box(0.42, 0.06, 0.42, 0, 2.72, 0, IRON)
    .box(0.5, 0.08, 0.5, 0, 3.22, 0, IRON)
    .add(new ConeGeometry(0.3, 0.3, 4).rotateY(Math.PI / 4).translate(0, 3.4, 0), IRON)

/** Without its rotor. */
export function windVane(): ShapeBuilder {
  const tower = new ShapeBuilder()
  // The signs tip each leg toward the middle at the top, so the tower narrows as it rises.
  for (const x of [-0.45, 0.45])
    for (const z of [-0.45, 0.45])
      tower.box(0.1, 3.3, 0.1, x, 1.6, z, '#9a6436', {
        rx: -0.12 * Math.sign(z),
        rz: 0.12 * Math.sign(x),
      })
  for (const y of [0.8, 1.7, 2.5]) {
    // The crossbars shrink with the tower: half a side is 0.74 at height 0.8 and 0.4 at 2.5.
    const half = 0.9 - 0.2 * y
    for (const side of [-1, 1])
      tower
        .box(2 * half, 0.06, 0.06, 0, y, half * side, WOOD)
        .box(0.06, 0.06, 2 * half, half * side, y, 0, WOOD)
  }
  return tower
    .box(0.36, 0.3, 0.36, 0, 3.3, 0, '#c8402f')
    .box(0.05, 0.05, 1.2, 0, 3.32, -0.7, POST)
    .box(0.04, 0.5, 0.4, 0, 3.4, -1.2, '#f4e9d4')
}

/**
 * Built around the origin and facing +z, because the caller spins it about its own z axis; a hub
 * off the centre would wobble.
 */
export function windVaneRotor(): ShapeBuilder {
  const rotor = new ShapeBuilder()
  for (let blade = 0; blade < 6; blade++) {
    // Each blade is made upright, from 0.1 to 1 above the hub, in a builder of its own. Only its
    // parts are then turned, by 60 degrees per blade, and the blades already in the rotor stay as
    // they are.
    const { parts } = new ShapeBuilder().box(
      0.22,
      0.9,
      0.03,
      0.05,
      0.55,
      0,
      blade % 2 ? '#f4e9d4' : '#e2452f',
    )
    rotor.parts.push(...parts.map((part) => part.rotateZ((Math.PI / 3) * blade)))
  }
  return rotor.ball(0.1, 0, 0, 0, POST)
}

/** Without its water. */
export const fountain = (): ShapeBuilder =>
  new ShapeBuilder()
    .cyl(1.35, 1.45, 0.5, 0, 0.25, 0, STONE, { seg: 24, dark: 0.15 })
    .cyl(1.15, 1.15, 0.52, 0, 0.26, 0, '#8a8a84', { seg: 24 })
    .cyl(0.16, 0.22, 1.4, 0, 0.9, 0, '#d8d2c4', { seg: 12 })
    .cyl(0.55, 0.2, 0.25, 0, 1.6, 0, '#d8d2c4', { seg: 16 })
    .ball(0.14, 0, 1.85, 0, '#d8d2c4')

/**
 * The sides of the floor and roof as well as the number of columns, so that they change together.
 */
const COLUMNS = 8

export function bandstand(): ShapeBuilder {
  const stand = new ShapeBuilder().cyl(1.9, 1.95, 0.35, 0, 0.175, 0, '#b67c45', { seg: COLUMNS })
  for (let at = 0; at < COLUMNS; at++) {
    const side = (2 * Math.PI * at) / COLUMNS
    // Columns stand half a step, 22.5 degrees, beside the middle of a side; the railings sit at
    // the middles, between two columns.
    const corner = side + Math.PI / COLUMNS
    stand.cyl(0.07, 0.08, 2.6, 1.75 * Math.sin(corner), 1.65, 1.75 * Math.cos(corner), '#f5f1e8', { seg: 6 })
    // The front has no railing: there one goes in.
    if (at)
      stand.box(1.3, 0.06, 0.06, 1.62 * Math.sin(side), 0.95, 1.62 * Math.cos(side), '#f5f1e8', { ry: side })
  }
  // A cone has its first corner at angle 0, so it's turned by half a step to bring its corners
  // over the columns. It reaches from 2.9 to 4.4, and the columns end just inside it at 2.95.
  const roof = new ConeGeometry(2.3, 1.5, COLUMNS).rotateY(Math.PI / COLUMNS).translate(0, 3.65, 0)
  return stand.add(roof, '#d43f2a').ball(0.14, 0, 4.45, 0, '#f2c14e')
}

export function owlStatue(): ShapeBuilder {
  const statue = new ShapeBuilder()
    .box(1.5, 0.3, 1.5, 0, 0.15, 0, GREY_STONE)
    .box(1.1, 1.1, 1.1, 0, 0.85, 0, STONE)
    .box(1.25, 0.12, 1.25, 0, 1.45, 0, GREY_STONE)
  // Enlarged before it's lifted onto the plinth: the other way round, the lift of 1.5 would grow
  // to 1.875 and the owl would float.
  statue.parts.push(
    ...createOwlModel(true).parts.map((part) => part.scale(1.25, 1.25, 1.25).translate(0, 1.5, 0)),
  )
  return statue
}
