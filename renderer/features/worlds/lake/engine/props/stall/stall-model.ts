/*
 * Models the whole fish stall as one shape, to which each function adds a part. Parts fit together
 * by plain numbers and not by reference, so moving a post, shelf or beam means moving what rests
 * on it. Colours and sizes of the goods stand in short tables, and indexes alternate stripes or
 * vary places, so the stall looks the same each time without random draws.
 */
import { ConeGeometry } from 'three'
import { ROD_IDS } from '#shared/world/lake/tackle.ts'
import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'
import { rodColour } from '../../../rod-colours.ts'
import { addFish } from './fish-model.ts'

// The stall's floor is at height 0. Customers stand in its south, toward greater z.

const FLAT = { dark: 0 }
const POST = { dark: 0, seg: 8 }
const DARK_WOOD = '#5e3f22'
const TRUNK = '#5a3a1c'

const count = (times: number) => Array.from({ length: times }, (_, k) => k)

function addFrame(stall: ShapeBuilder): void {
  // Fills the 0.9 below the floor, so that the stall also meets ground that lies lower.
  stall.box(5.3, 0.9, 2.9, 0, -0.45, 0, '#6b4a2a', FLAT)
  for (const k of count(13))
    stall.box(0.385, 0.05, 2.85, -2.3 + 0.385 * k, -0.03, 0, k % 2 ? '#a8794a' : '#b98b58', FLAT)
  // The rear posts are 0.55 taller than the front ones, which gives the awning its fall toward the
  // customers.
  for (const x of [-2.45, 2.45])
    stall
      .cyl(0.075, 0.09, 2.55, x, 1.275, 1.32, DARK_WOOD, POST)
      .cyl(0.075, 0.09, 3.1, x, 1.55, -1.32, DARK_WOOD, POST)
  stall
    .box(5.1, 0.1, 0.1, 0, 2.5, 1.32, DARK_WOOD, FLAT)
    .box(5.1, 0.1, 0.1, 0, 3.06, -1.32, DARK_WOOD, FLAT)
    .box(5.1, 2.5, 0.1, 0, 1.3, -1.36, '#7d522a', FLAT)
  // Slightly thicker than the wall, so the strips show on both of its faces.
  for (const k of count(10)) stall.box(0.02, 2.4, 0.115, -2.3 + 0.5 * k, 1.3, -1.36, TRUNK, FLAT)
}

/** Its stripes end in pennants. */
function addAwning(stall: ShapeBuilder): void {
  // The fall between the two beams, from 3.06 to 2.5, over the 2.64 between them: about 12
  // degrees. It has to follow if either beam moves.
  const slope = { dark: 0, rx: Math.atan2(0.56, 2.64) }
  for (const k of count(10)) {
    const [x, color] = [-2.52 + 0.56 * k, k % 2 ? '#fff4d6' : '#c8402a']
    // Turned over so that its tip hangs down, and pressed almost flat.
    const pennant = new ConeGeometry(0.28, 0.3, 3).rotateX(Math.PI).scale(1, 1, 0.15)
    stall.box(0.56, 0.06, 2.78, x, 2.89, 0, color, slope).add(pennant.translate(x, 2.34, 1.42), color, 0)
  }
  stall.box(5.3, 0.07, 0.12, 0, 2.45, 1.42, '#7a2a1a', FLAT)
}

const COUNTER_FISH = [
  ['#7aa6c2', '#e7eef6', 0.55],
  ['#e0912e', '#fde0a8', 0.6],
  ['#9aa7a8', '#eef2f2', 0.5],
  ['#4a7fb0', '#d9e6f2', 0.62],
  ['#e8a0a8', '#fff1f2', 0.5],
  ['#6f8fae', '#dfe8ef', 0.58],
  ['#f2c230', '#fff3bf', 0.46],
  ['#c89466', '#ecd9c3', 0.56],
] as const

function addCounter(stall: ShapeBuilder): void {
  stall.box(4.5, 1, 0.72, 0, 0.5, 1.05, '#9a6a38', FLAT)
  for (const k of count(9))
    stall.box(0.48, 0.9, 0.04, -2 + 0.5 * k, 0.5, 1.42, k % 2 ? '#a9753f' : '#8b5e2f', FLAT)
  stall.box(4.75, 0.09, 0.95, 0, 1.04, 1.05, '#d6a468', FLAT)
  // The cloth's underside is 0.004 above the counter's top at 1.085; on the same level the two
  // would flicker.
  for (const k of count(10))
    stall.box(0.44, 0.012, 0.62, -2 + 0.44 * k, 1.095, 1.06, k % 2 ? '#fdfdf5' : '#3b82c4', FLAT)
  for (const x of [-1.55, 0, 1.55]) stall.box(1.15, 0.05, 0.5, x, 1.14, 1.15, '#8b5e2f', FLAT)
  COUNTER_FISH.forEach(([color, belly, size], j) => {
    // The fourth to sixth fish move back by 0.15, and the last two do not: the third to seventh
    // lie at -0.7, -0.35, 0.15, 0.65 and 1.3.
    const x = -1.7 + 0.5 * j - (j > 2 ? 0.15 : 0) + (j > 5 ? 0.15 : 0)
    addFish(stall, { size, color, belly, at: [x, 1.24, 1.12 + 0.1 * (j % 2)], ry: 0.25 * (j % 3) - 0.2 })
  })
}

const JAR_COLORS = ['#e8909a', '#8fd0a8', '#f2c230', '#7fb6cf', '#c4b5fd']

function addShelves(stall: ShapeBuilder): void {
  for (const y of [1.15, 1.75]) stall.box(4.5, 0.07, 0.4, 0, y, -1.16, '#b98b58', FLAT)
  // Jars stand on the lower shelf, whose top is at 1.185, and their lids begin right above them at
  // 1.435. The five colours repeat from the sixth jar on.
  for (const k of count(9)) {
    const x = -1.9 + 0.42 * k
    stall
      .cyl(0.1, 0.1, 0.24, x, 1.31, -1.14, JAR_COLORS[k % 5], FLAT)
      .cyl(0.07, 0.07, 0.05, x, 1.46, -1.14, '#5a3a22', POST)
  }
  // These stand on the upper shelf, whose top is at 1.785.
  for (const k of count(4))
    stall.cyl(0.15, 0.13, 0.22, -1.5 + 0.95 * k, 1.9, -1.14, k % 2 ? '#7d8b96' : '#c9a26b', POST)
  stall.box(1.5, 0.5, 0.05, 0, 2.35, -1.28, TRUNK, FLAT)
  addFish(stall, { size: 1.25, color: '#3f6ea8', belly: '#dbe6f2', at: [0, 2.37, -1.2], rz: 0.05 })
}

function addRods(stall: ShapeBuilder): void {
  const rods = ROD_IDS.map(rodColour)
  rods.forEach((color, j) => {
    // Rods stand in rows of three, one for each id. The fifth, with j 4, gets slot 1 in the second
    // row and so z 0.47. Each leans a little less than the one before.
    const slot = j % 3
    const z = 0.85 - 0.18 * Math.floor(j / 3) - 0.2 * slot
    const leaning = { dark: 0, seg: 5, rz: 0.12 - 0.015 * j }
    stall
      .cyl(0.016, 0.03, 2.62, -2.38 + 0.12 * slot, 1.31, z, color, leaning)
      .cyl(0.06, 0.06, 0.05, -2.3 + 0.12 * slot, 0.75, z, '#d4a017', { ...POST, rx: Math.PI / 2 })
  })
  const round = { dark: 0, seg: 12 }
  stall
    .cyl(0.3, 0.26, 0.85, 2.15, 0.43, -0.55, '#7a4f26', round)
    .cyl(0.285, 0.285, 0.05, 2.15, 0.25, -0.55, '#3d2a16', round)
    .cyl(0.305, 0.305, 0.05, 2.15, 0.62, -0.55, '#3d2a16', round)
  // The first four rod colours again, in the barrel. Leans run evenly from one side to the other
  // around j 1.5, so the rods fan out.
  rods.slice(0, 4).forEach((color, j) => {
    const spread = { dark: 0, seg: 5, rx: 0.12 * (j - 1.5), rz: -0.1 * (j - 1.5) }
    stall.cyl(0.014, 0.024, 1.9, 2.05 + 0.1 * j, 1.45, -0.55 + 0.08 * (j % 2), color, spread)
  })
}

/** Crates and a bucket. */
function addCatch(stall: ShapeBuilder): void {
  stall
    .box(0.95, 0.45, 0.65, 2, 0.23, 0.55, '#a87b45', FLAT)
    .box(0.9, 0.45, 0.6, 2.05, 0.68, 0.5, '#b98b58', { dark: 0, ry: 0.2 })
    .cyl(0.27, 0.21, 0.5, -1.95, 0.25, -0.4, '#7d8b96', { dark: 0, seg: 12 })
  // Three lie in the upper crate, which ends at about 0.9. The last two stick out of the bucket
  // head first, hence their steep rz.
  const fish = [
    { size: 0.62, color: '#e0912e', belly: '#fde0a8', at: [2, 0.95, 0.5], ry: 0.3 },
    { size: 0.55, color: '#8a96a3', belly: '#e7edf2', at: [2.1, 0.96, 0.62], ry: -0.5 },
    { size: 0.5, color: '#e8a0a8', belly: '#fff1f2', at: [1.95, 1, 0.36], ry: 0.8 },
    { size: 0.5, color: '#a9b4bf', belly: '#e7edf2', at: [-1.95, 0.62, -0.4], ry: 0.4, rz: 1.2 },
    { size: 0.46, color: '#c89466', belly: '#ecd9c3', at: [-1.88, 0.6, -0.34], ry: -0.3, rz: 1 },
  ] as const
  for (const one of fish) addFish(stall, one)
}

const HANGING_FISH = [
  ['#c89466', '#ecd9c3', 0.62],
  ['#7aa6c2', '#e7eef6', 0.5],
  ['#e0912e', '#fde0a8', 0.58],
  ['#9aa7a8', '#eef2f2', 0.46],
  ['#6f8fae', '#dfe8ef', 0.55],
  ['#e8a0a8', '#fff1f2', 0.5],
] as const

function addHangingFish(stall: ShapeBuilder): void {
  const twine = '#e7dcc4'
  stall.box(4.9, 0.025, 0.025, 0, 2.18, 1.35, twine, FLAT)
  HANGING_FISH.forEach(([color, belly, size], j) => {
    const x = -2 + 0.78 * j
    stall.box(0.012, 0.22, 0.012, x, 2.07, 1.35, twine, FLAT)
    const ry = Math.PI / 2 + (j % 2 ? 0.2 : -0.2)
    // Head down, with the belly toward the customers. A fish of size 0.62 has its middle at 1.685
    // and its tail end near 2.11, so the twine, which ends at 1.96, reaches the tail. Taking off a
    // part of the size keeps this true for small and large fish.
    addFish(stall, { size, color, belly, at: [x, 1.84 - 0.25 * size, 1.35], ry, rz: -Math.PI / 2 })
  })
}

/**
 * Middles of the lanterns in the stall's own space; the hoods are placed from them.
 */
export const STALL_LANTERNS = [
  [-2.35, 2.12, 1.45],
  [2.35, 2.12, 1.45],
] as const

/** Of the lanterns. */
function addHoods(stall: ShapeBuilder): void {
  // A hood's rim is 0.17 above the lantern's middle, half the height of the boxes in lamps.ts, so
  // it rests on the top. The turn lines its four sides up with the box.
  for (const [x, y, z] of STALL_LANTERNS)
    stall.add(new ConeGeometry(0.22, 0.16, 4).rotateY(Math.PI / 4).translate(x, y + 0.25, z), '#2b2118', 0)
}

/** The painted board hangs before it. */
function addSignBoard(stall: ShapeBuilder): void {
  stall.box(3.14, 1.14, 0.06, 0, 3.48, 1.36, DARK_WOOD, { dark: 0, rx: -0.1 })
  // These bridge the space between the awning's front edge and the foot of the board.
  for (const x of [-1.1, 1.1]) stall.box(0.1, 0.3, 0.1, x, 2.8, 1.32, DARK_WOOD, FLAT)
}

/** Where Dona Cida sells rods and bait, and buys fish. */
export function stallModel(): ShapeBuilder {
  const stall = new ShapeBuilder()
  addFrame(stall)
  addAwning(stall)
  addHoods(stall)
  addSignBoard(stall)
  addCounter(stall)
  addShelves(stall)
  addRods(stall)
  addCatch(stall)
  addHangingFish(stall)
  return stall
}
