import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'

const HEIGHT = 4.4
const SKIRTING = '#8a5a32'
const FRAME = '#6e4526'

const RUG = [
  [4.6, 0.02, 3.2, '#a8433a'],
  [4.1, 0.022, 2.7, '#d6a24a'],
  [3.6, 0.024, 2.2, '#7a2f2a'],
] as const

/** Floor, back and sides, with all that hangs on the back wall. */
export function addWalls(room: ShapeBuilder, width: number, depth: number, calendarX: number): void {
  const back = -depth / 2
  room.box(width + 0.8, 0.3, depth + 0.8, 0, -0.15, 0, '#b58a58', { dark: 0 })
  for (let z = back + 0.3; z < depth / 2; z += 0.6) room.box(width, 0.012, 0.03, 0, 0, z, '#8e673c')
  room
    .box(width + 0.8, HEIGHT, 0.3, 0, HEIGHT / 2, back - 0.15, '#ead9b8', { dark: 0.18 })
    .box(width, 0.2, 0.06, 0, 0.1, back + 0.03, SKIRTING)
    .box(width, 0.22, 0.2, 0, 4.3, back + 0.1, SKIRTING)
  for (const side of [-1, 1]) {
    const x = (width / 2) * side
    room
      .box(0.3, HEIGHT, depth + 0.8, x + 0.15 * side, HEIGHT / 2, 0, '#e2cfa9', { dark: 0.2 })
      .box(0.06, 0.2, depth, x - 0.03 * side, 0.1, 0, SKIRTING)
  }
  for (const [w, h, d, color] of RUG) room.box(w, h, d, -0.4, h / 2, 0.8, color, { dark: 0 })

  for (const [x, color] of [
    [-1.7, '#7fbf6a'],
    [1.15, '#6aa8d6'],
  ] as const) {
    room.box(1.1, 0.8, 0.04, x, 2.5, back + 0.03, '#5e3b20').box(0.92, 0.62, 0.04, x, 2.5, back + 0.05, color)
  }
  room
    .box(0.95, 1.2, 0.03, calendarX, 2.45, back + 0.06, '#f8f4ea')
    .box(0.95, 0.3, 0.04, calendarX, 2.92, back + 0.07, '#c9352b')
  for (let day = 0; day < 12; day++) {
    const [x, y] = [calendarX - 0.3 + 0.2 * (day % 4), 2.62 - 0.22 * Math.floor(day / 4)]
    room.box(0.13, 0.13, 0.03, x, y, back + 0.07, '#c9c2ae')
  }
}

/** The window's frame, and the low wall that one looks in over. */
export function houseFront(width: number, depth: number, windowX: number): ShapeBuilder {
  const z = -depth / 2 + 0.06
  const front = new ShapeBuilder()
    .box(1.7, 0.1, 0.05, windowX, 3.25, z, FRAME)
    .box(1.7, 0.1, 0.05, windowX, 1.85, z, FRAME)
    .box(0.08, 1.4, 0.05, windowX, 2.55, z, FRAME)
  const length = width / 2 - 1.5
  for (const side of [-1, 1]) {
    front
      .box(0.1, 1.5, 0.05, windowX + 0.8 * side, 2.55, z, FRAME)
      .box(length, 0.9, 0.3, (1.5 + length / 2) * side, 0.45, depth / 2 + 0.15, '#d6c29c', { dark: 0.2 })
      .box(0.3, 2.6, 0.34, 1.5 * side, 1.3, depth / 2 + 0.15, FRAME)
  }
  return front
}
