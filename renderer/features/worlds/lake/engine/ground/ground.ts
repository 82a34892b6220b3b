import { BufferAttribute, BufferGeometry, Color, Group, type Material, Mesh, SRGBColorSpace } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import type { Point } from '#shared/world/geometry.ts'
import {
  LAKE_SCALE,
  toWorldX,
  toWorldZ,
  valleyAt,
  valleyColor,
  type ValleySample,
} from '../../terrain/index.ts'
import { groundAt } from './banks.ts'

/** In map units: the side of a chunk, and where the first one begins. */
export const CHUNK = 400
const ORIGIN = -400
const COLUMNS = 8
const ROWS = 7

export interface Chunk {
  /** Its corner on the map. */
  x0: number
  y0: number
  /** Its middle in the world. */
  x: number
  z: number
  /** Everything in it. What is out of sight isn't drawn. */
  group: Group
  /** Of its vertices, row by row; missing until its ground is there. */
  heights?: Float32Array
}

/** A slope steeper than this shows its rock. */
const STEEP = 0.45
const BARE_ROCK = [0.48, 0.48, 0.5]
const ROCKY = [0, 0.2, 0, 0.8]

interface GroundOptions {
  keep: Surface['keep']
  prof: GraphicsProfile
  material: Material
  /** Whether the material reads how much of each pattern a vertex has. */
  detailed: boolean
}

export function createGround({ keep, prof, material, detailed }: GroundOptions) {
  const cells = Math.max(8, Math.round((CHUNK * LAKE_SCALE) / prof.grid))
  const cell = CHUNK / cells
  const across = cells + 1

  const chunks: Chunk[] = Array.from({ length: COLUMNS * ROWS }, (_, at) => {
    const x0 = ORIGIN + (at % COLUMNS) * CHUNK
    const y0 = ORIGIN + Math.floor(at / COLUMNS) * CHUNK
    return { x0, y0, x: toWorldX(x0 + CHUNK / 2), z: toWorldZ(y0 + CHUNK / 2), group: new Group() }
  })

  function chunkAt({ x, y }: Point): Chunk | undefined {
    const [column, row] = [Math.floor((x - ORIGIN) / CHUNK), Math.floor((y - ORIGIN) / CHUNK)]
    return column >= 0 && column < COLUMNS && row >= 0 ? chunks[row * COLUMNS + column] : undefined
  }

  const corners: number[] = []
  for (let row = 0; row < cells; row++) {
    for (let column = 0; column < cells; column++) {
      const at = row * across + column
      corners.push(at, at + across, at + 1, at + 1, at + across, at + across + 1)
    }
  }

  /** The drawn ground's height, also where it is yet to be drawn: what stands there must not float later. */
  function height(point: Point): number {
    const chunk = chunkAt(point)
    if (!chunk) return valleyAt(point).h
    const { x0, y0, heights } = chunk
    const [x, y] = [(point.x - x0) / cell, (point.y - y0) / cell]
    const [column, row] = [Math.floor(x), Math.floor(y)]
    const corner = (right: number, down: number) =>
      heights
        ? heights[(row + down) * across + column + right]
        : groundAt({ x: x0 + (column + right) * cell, y: y0 + (row + down) * cell }, cell).h
    const [east, south] = [x - column, y - row]
    const [northEast, southWest] = [corner(1, 0), corner(0, 1)]
    // The two triangles of a cell.
    if (east + south <= 1) {
      const northWest = corner(0, 0)
      return northWest + (northEast - northWest) * east + (southWest - northWest) * south
    }
    const southEast = corner(1, 1)
    return southEast + (southWest - southEast) * (1 - east) + (northEast - southEast) * (1 - south)
  }

  /** Works out a chunk's ground a row at a time. */
  function* raise(chunk: Chunk): Generator<void> {
    const { x0, y0 } = chunk
    // One more on every side, for the slopes along its edges.
    const wide = across + 2
    const samples: ValleySample[] = []
    for (let row = -1; row <= across; row++) {
      for (let column = -1; column <= across; column++)
        samples.push(groundAt({ x: x0 + column * cell, y: y0 + row * cell }, cell))
      yield
    }
    const heights = new Float32Array(across * across)
    const positions = new Float32Array(heights.length * 3)
    const normals = new Float32Array(positions.length)
    const colors = new Float32Array(positions.length)
    const splats = new Float32Array(heights.length * 4)
    const painted = new Color()
    const run = 2 * cell * LAKE_SCALE
    for (let row = 0, at = 0; row < across; row++) {
      for (let column = 0; column < across; column++, at++) {
        const middle = (row + 1) * wide + column + 1
        const sample = samples[middle]
        const point = { x: x0 + column * cell, y: y0 + row * cell }
        heights[at] = sample.h
        positions.set([toWorldX(point.x), sample.h, toWorldZ(point.y)], at * 3)
        const eastward = (samples[middle + 1].h - samples[middle - 1].h) / run
        const southward = (samples[middle + wide].h - samples[middle - wide].h) / run
        const length = Math.hypot(eastward, 1, southward)
        normals.set([-eastward / length, 1 / length, -southward / length], at * 3)
        const isSteep = 1 - 1 / length > STEEP
        const { rgb, splat } = valleyColor(point, sample)
        const [red, green, blue] = isSteep ? rgb.map((part, of) => (part + BARE_ROCK[of]) / 2) : rgb
        painted.setRGB(red, green, blue, SRGBColorSpace).toArray(colors, at * 3)
        splats.set(isSteep ? ROCKY : splat, at * 4)
      }
      yield
    }
    const geometry = keep(new BufferGeometry())
      .setAttribute('position', new BufferAttribute(positions, 3))
      .setAttribute('normal', new BufferAttribute(normals, 3))
      .setAttribute('color', new BufferAttribute(colors, 3))
      .setIndex(corners)
    if (detailed) geometry.setAttribute('splat', new BufferAttribute(splats, 4))
    const mesh = new Mesh(geometry, material)
    mesh.receiveShadow = prof.shadows > 0
    chunk.group.add(mesh)
    chunk.heights = heights
  }
  return { chunks, height, raise }
}

export type Ground = ReturnType<typeof createGround>
