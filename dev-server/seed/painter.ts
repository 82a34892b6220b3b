/*
 * Rasterises a list of flat shapes over a vertical colour gradient and wraps the result as a PNG.
 * The paint function fills one buffer of raw rows, then blends each shape into it in list order,
 * so a later shape covers an earlier one. For every shape, boundsOf narrows the pixels to visit
 * and distance tells how much of a pixel the shape covers. The finished rows go through png, which
 * compresses them and frames each chunk with a length and a checksum.
 */
import { deflateSync } from 'node:zlib'
import type { Picture } from '../core/routes.ts'

// A little painter, so that no picture has to lie in the repository. Lengths are parts of the picture's height.

export type Shape =
  | { kind: 'oval'; color: string; x: number; y: number; rx: number; ry?: number }
  | { kind: 'polygon'; color: string; points: number[] }
  /** Everything below a wavy line. */
  | { kind: 'hill'; color: string; y: number; height: number; length: number; shift?: number }

export interface Drawing {
  /** Colours of the ground, from top to bottom. */
  ground: [string, string]
  shapes: Shape[]
}

export function paint(width: number, height: number, { ground, shapes }: Drawing): Picture {
  // Each row begins with a byte that names its filter.
  const row = width * 3 + 1
  // A fresh buffer is all zeros, so every row's first byte already reads as filter 0, none. The
  // painting below must skip that byte, hence the + 1 in each offset.
  const pixels = Buffer.alloc(row * height)
  const [top, bottom] = ground.map(readColour)
  for (let y = 0; y < height; y++) {
    const colour = top.map((part, at) => part + (bottom[at] - part) * (y / height))
    pixels.fill(Uint8Array.from(colour), y * row + 1, (y + 1) * row)
  }
  for (const shape of shapes) {
    const [red, green, blue] = readColour(shape.color)
    const [left, right, from, to] = boundsOf(shape, width / height)
    const [startX, endX] = [limit(left * height, width), limit(right * height + 1, width)]
    for (let y = limit(from * height, height); y < limit(to * height + 1, height); y++) {
      for (let x = startX; x < endX; x++) {
        // Turns distance into soft edges. A pixel whose centre lies on the outline gets 0.5, half
        // a pixel inside gets 1, and half a pixel outside gets 0 and is skipped.
        const cover = 0.5 - distance(shape, (x + 0.5) / height, (y + 0.5) / height) * height
        if (cover <= 0) continue
        const part = Math.min(1, cover)
        const at = y * row + 1 + x * 3
        pixels[at] += (red - pixels[at]) * part
        pixels[at + 1] += (green - pixels[at + 1]) * part
        pixels[at + 2] += (blue - pixels[at + 2]) * part
      }
    }
  }
  return { type: 'image/png', bytes: png(width, height, pixels) }
}

/**
 * Keeps loop bounds within the picture. An x past the width would otherwise write into the next
 * row.
 */
const limit = (value: number, max: number) => Math.min(max, Math.max(0, Math.floor(value)))

function readColour(text: string): [red: number, green: number, blue: number] {
  // Needs six digits after the sign: '#f2a65a' gives 242, 166, 90.
  const value = parseInt(text.slice(1), 16)
  return [value >> 16, (value >> 8) & 255, value & 255]
}

function boundsOf(shape: Shape, ratio: number): [number, number, number, number] {
  if (shape.kind === 'hill') return [0, ratio, shape.y - shape.height - 0.02, 1]
  if (shape.kind === 'oval') {
    const { x, y, rx, ry = rx } = shape
    return [x - rx - 0.02, x + rx + 0.02, y - ry - 0.02, y + ry + 0.02]
  }
  const xs = shape.points.filter((_, at) => at % 2 === 0)
  const ys = shape.points.filter((_, at) => at % 2 === 1)
  return [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
}

/** How far a point lies outside the shape; negative inside. */
function distance(shape: Shape, x: number, y: number): number {
  if (shape.kind === 'hill') {
    const { height, length, shift = 0 } = shape
    return shape.y - height * Math.sin((x / length + shift) * 2 * Math.PI) - y
  }
  if (shape.kind === 'oval') {
    const { rx, ry = rx } = shape
    // Exact for a circle, an estimate for other ovals. With radii 0.33 and 0.28, a point 0.033
    // beyond the side gives (1.1 - 1) * 0.28 = 0.028.
    return (Math.hypot((x - shape.x) / rx, (y - shape.y) / ry) - 1) * Math.min(rx, ry)
  }
  const { points } = shape
  let nearest = Infinity
  let inside = false
  for (let i = 0, j = points.length - 2; i < points.length; j = i, i += 2) {
    const dx = points[j] - points[i]
    const dy = points[j + 1] - points[i + 1]
    const toX = x - points[i]
    const toY = y - points[i + 1]
    const along = Math.min(1, Math.max(0, (toX * dx + toY * dy) / (dx * dx + dy * dy)))
    nearest = Math.min(nearest, (toX - along * dx) ** 2 + (toY - along * dy) ** 2)
    // Each edge crossed to the right of the point flips the answer. The first test also rules out
    // level edges, so dy is not zero in the division.
    if (points[i + 1] > y !== points[j + 1] > y && toX < (dx * toY) / dy) inside = !inside
  }
  return inside ? -Math.sqrt(nearest) : Math.sqrt(nearest)
}

function png(width: number, height: number, pixels: Buffer): Buffer {
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  // Eight bits a colour, red, green and blue.
  header.set([8, 2], 8)
  // Written as latin1 so that \x89 stays one byte; UTF-8 would make two of it.
  const signature = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
  return Buffer.concat([
    signature,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels, { level: 3 })),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data])
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(data.length, 0)
  // The checksum covers name and data, while the length above counts the data alone.
  frame.writeUInt32BE(crc(body), 4)
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)])
}

function crc(data: Buffer): number {
  let value = ~0
  for (const byte of data) {
    value ^= byte
    for (let bit = 0; bit < 8; bit++) value = (value >>> 1) ^ (value & 1 ? 0xedb88320 : 0)
  }
  return ~value >>> 0
}
