import type { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'
import type { HouseSpotId } from '#shared/world/farm/land/interiors.ts'

/** A piece's middle and size in the room. */
export interface Spot {
  x: number
  z: number
  w: number
  h: number
}

type Piece = (room: ShapeBuilder, spot: Spot) => void

function bed(room: ShapeBuilder, { x, z, w, h }: Spot): void {
  room
    .box(w, 0.35, h, x, 0.2, z, '#7a4f2c')
    .box(w + 0.1, 1.2, 0.16, x, 0.62, z - h / 2, '#5e3b20')
    .box(w + 0.1, 0.62, 0.14, x, 0.34, z + h / 2, '#5e3b20')
    .box(w - 0.1, 0.24, h - 0.2, x, 0.48, z, '#f4ecdc')
    .box(0.62 * w, 0.16, 0.56, x, 0.66, z - h / 2 + 0.46, '#ffffff')
  const patch = (w - 0.14) / 4
  for (let row = 0; row < 5; row++) {
    for (let column = 0; column < 4; column++) {
      const color = (row + column) % 2 ? '#3f6fb5' : '#d9e6f5'
      room.box(patch, 0.03, 0.56, x + patch * (column - 1.5), 0.62, z - 0.7 + 0.56 * row, color)
    }
  }
}

const radio: Piece = (room, { x, z }) =>
  void room
    .box(1.4, 0.8, 1.2, x, 0.4, z, '#8a5a32')
    .box(0.9, 0.5, 0.42, x, 1.05, z, '#6b3a22')
    .box(0.34, 0.34, 0.03, x - 0.2, 1.06, z + 0.22, '#d9c28a')
    .cyl(0.05, 0.05, 0.05, x + 0.25, 1.1, z + 0.22, '#2b2b2b', { seg: 8, rx: Math.PI / 2 })
    .box(0.03, 0.55, 0.03, x + 0.32, 1.55, z, '#b8b8b8')

const stove: Piece = (room, { x, z, w, h }) =>
  void room
    .box(w, 1, h, x, 0.5, z, '#3b3b42')
    .box(w + 0.1, 0.08, h + 0.1, x, 1.04, z, '#55555e')
    .box(0.8, 0.5, 0.03, x - 0.5, 0.45, z + h / 2, '#23232a')
    .cyl(0.26, 0.22, 0.34, x + 0.5, 1.25, z, '#b0562f', { seg: 12 })
    .box(0.34, 3.2, 0.34, x + 0.9, 2.6, z - 0.35, '#2e2e34')

const fridge: Piece = (room, { x, z, w, h }) =>
  void room
    .box(w, 2.3, h, x, 1.15, z, '#d9efe9', { dark: 0.12 })
    .box(w - 0.04, 0.03, 0.03, x, 1.55, z + h / 2, '#9fb9b2')
    .box(0.08, 0.5, 0.06, x - 0.6, 1.9, z + h / 2, '#8a8a8a')
    .box(0.18, 0.18, 0.02, x + 0.3, 2.05, z + h / 2, '#ffd23f')

const BOOKS = ['#c9352b', '#3f6fb5', '#3fae46', '#e0a42e', '#7a4fb5', '#d9652e']

/** Its shelves look into the room. */
function bookshelf(room: ShapeBuilder, { x, z, w, h }: Spot): void {
  const front = x + w / 2
  room.box(w, 3, h, x, 1.5, z, '#6e4526')
  for (let shelf = 0; shelf < 4; shelf++) {
    const y = 0.4 + 0.68 * shelf
    room.box(0.04, 0.05, h - 0.1, front + 0.02, y, z, '#4d2f18')
    for (let book = 0; book < 9; book++) {
      const height = 0.34 + 0.04 * ((7 * book + 3 * shelf) % 5)
      const at = z - h / 2 + 0.34 + 0.36 * book
      room.box(0.04, height, 0.26, front + 0.02, y + 0.025 + height / 2, at, BOOKS[(book + shelf) % 6])
    }
  }
}

/** Its mouth looks into the room. */
function fireplace(room: ShapeBuilder, { x, z, w, h }: Spot): void {
  const front = x - w / 2
  room
    .box(w, 2.2, h, x, 1.1, z, '#9a948a', { dark: 0.2 })
    .box(w + 0.25, 0.14, h + 0.25, x, 2.25, z, '#6e4526')
    .box(0.05, 1.1, h - 1.1, front, 0.65, z, '#22191a')
    .box(0.4, 0.35, 0.3, x, 2.5, z - 0.8, '#c9a24a')
    .box(0.4, 0.5, 0.3, x, 2.56, z + 0.6, '#3f6fb5')
  for (let log = 0; log < 3; log++)
    room.cyl(0.08, 0.08, 0.9, front - 0.06, 0.25 + 0.09 * log, z - 0.3 + 0.3 * log, '#5e3b20', {
      seg: 6,
      rx: Math.PI / 2,
    })
}

const FLOWERS = ['#e8436a', '#ffd23f', '#ffffff']

function table(room: ShapeBuilder, { x, z, w, h }: Spot): void {
  room
    .box(w, 0.1, h, x, 0.95, z, '#9a6a3c')
    .box(0.7 * w, 0.012, 1.02 * h, x, 1.01, z, '#f4ecdc')
    .cyl(0.13, 0.1, 0.32, x, 1.17, z, '#3f8fb5')
  for (const side of [-1, 1]) {
    for (const end of [-1, 1])
      room.box(0.12, 0.92, 0.12, x + (side * (w - 0.2)) / 2, 0.46, z + (end * (h - 0.2)) / 2, '#7a4f2c')
  }
  for (let flower = 0; flower < 5; flower++) {
    const [dx, dz] = [0.07 * flower - 0.14, 0.06 * ((flower % 3) - 1)]
    room.ball(0.09, x + dx, 1.45 + 0.08 * (flower % 2), z + dz, FLOWERS[flower % 3])
  }
  for (const side of [-1, 1]) {
    const seat = z + side * (h / 2 + 0.42)
    room
      .box(0.62, 0.08, 0.62, x, 0.58, seat, '#b98452')
      .box(0.62, 0.72, 0.07, x, 0.95, z + side * (h / 2 + 0.72), '#8a5a32')
    for (const dx of [-0.26, 0.26])
      for (const dz of [-0.26, 0.26]) room.box(0.07, 0.56, 0.07, x + dx, 0.28, seat + dz, '#8a5a32')
  }
}

export const FURNITURE: Record<Exclude<HouseSpotId, 'calendario'>, Piece> = {
  cama: bed,
  radio,
  fogao: stove,
  geladeira: fridge,
  estante: bookshelf,
  lareira: fireplace,
  mesa: table,
}
