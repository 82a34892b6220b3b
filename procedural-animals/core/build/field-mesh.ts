import { cull, evalList, fieldGradient, type Primitive } from '../rig/sdf.ts'
import { clamp } from '../scalar.ts'
import { vNormalize, type Vec3 } from '../vec.ts'

/** A box to mesh. Lengths in metres. */
export interface MeshBox {
  bmin: Vec3
  bmax: Vec3
  /** Cell size. */
  h: number
  /** Cells per edge of a block; 6 when absent. */
  F?: number
  /** Cells whose centre gives false stay empty. */
  clip?: (x: number, y: number, z: number) => boolean
}

export interface FieldMesh {
  positions: Float32Array
  normals: Float32Array
  /** Counter-clockwise seen from outside. */
  indices: Uint16Array | Uint32Array
  /** The shapes near each vertex; vertices of a block share one list. */
  lists: Primitive[][]
  /** Vertices. */
  count: number
}

/** The surface that shapes make in a box: a vertex in every cell that it crosses. */
export function meshField(shapes: Primitive[], box: MeshBox): FieldMesh {
  const grid = sampleField(shapes, layGrid(box))
  const vertices = placeVertices(grid)
  const count = vertices.cells.length
  const triangles = joinVertices(grid, vertices)
  return {
    positions: vertices.positions,
    normals: surfaceNormals(grid, vertices),
    indices: count <= 65535 ? Uint16Array.from(triangles) : Uint32Array.from(triangles),
    lists: vertices.lists,
    count,
  }
}

type Cell = [i: number, j: number, k: number]

/** Points over a box, and blocks of its cells. A cell is named by its lowest corner. */
interface Grid {
  origin: Vec3
  h: number
  /** Points along each axis. */
  points: Cell
  /** Cells per block edge, and blocks along each axis. */
  F: number
  blocks: Cell
  /** Whether a cell may hold a vertex. */
  shows: (i: number, j: number, k: number) => boolean
}

interface SampledGrid extends Grid {
  /** At each point near the surface; elsewhere NaN. */
  field: Float32Array
  /** The shapes that matter in each block; none where the surface doesn't pass. */
  near: (Primitive[] | undefined)[]
}

function layGrid({ bmin, bmax, h, F = 6, clip }: MeshBox): Grid {
  const points = bmin.map((low, axis) => Math.ceil((bmax[axis] - low) / h) + 3) as Cell
  const [x, y, z] = bmin.map((low) => low - h)
  return {
    origin: [x, y, z],
    h,
    points,
    F,
    blocks: points.map((along) => Math.ceil((along - 1) / F)) as Cell,
    shows: (i, j, k) => !clip || clip(x + h * (i + 0.5), y + h * (j + 0.5), z + h * (k + 0.5)),
  }
}

const numberIn = ([nx, ny]: Cell, i: number, j: number, k: number) => i + nx * (j + ny * k)

/** Visits a box of whole places, x fastest; `to` is excluded. */
function visit(from: Cell, to: Cell, at: (i: number, j: number, k: number) => void): void {
  for (let k = from[2]; k < to[2]; k++) {
    for (let j = from[1]; j < to[1]; j++) for (let i = from[0]; i < to[0]; i++) at(i, j, k)
  }
}

/** Blocks per edge of the larger blocks that sort out the shapes first. */
const SUPER = 4

/** Samples only where the surface may pass: first the corners of blocks, then the points of those it crosses. */
function sampleField(shapes: Primitive[], grid: Grid): SampledGrid {
  const { origin, h, points, F, blocks } = grid
  const edge = F * h
  const kMax = shapes.reduce((most, { k }) => Math.max(most, k), 0)
  const place = (axis: number, blocksFromOrigin: number) => origin[axis] + edge * blocksFromOrigin

  const corners = blocks.map((along) => along + 1) as Cell
  const coarse = new Float32Array(corners[0] * corners[1] * corners[2]).fill(NaN)
  const supers = blocks.map((along) => Math.ceil(along / SUPER)) as Cell
  const nearSuper: Primitive[][] = []
  visit([0, 0, 0], supers, (si, sj, sk) => {
    const centre = [si, sj, sk].map((s, axis) => place(axis, SUPER * (s + 0.5)))
    const near = cull(shapes, centre[0], centre[1], centre[2], (SUPER / 2) * edge * Math.sqrt(3), kMax)
    nearSuper.push(near)
    const from: Cell = [SUPER * si, SUPER * sj, SUPER * sk]
    visit(from, boxEnd(from, SUPER + 1, corners), (i, j, k) => {
      const at = numberIn(corners, i, j, k)
      if (!Number.isNaN(coarse[at])) return
      coarse[at] = near.length ? evalList(near, place(0, i), place(1, j), place(2, k)) : 1
    })
  })

  const field = new Float32Array(points[0] * points[1] * points[2]).fill(NaN)
  const near: SampledGrid['near'] = []
  visit([0, 0, 0], blocks, (bi, bj, bk) => {
    const values = CORNERS.map(([i, j, k]) => coarse[numberIn(corners, bi + i, bj + j, bk + k)])
    if (!mayHoldSurface(values, edge) || !blockShows(grid, bi, bj, bk)) return near.push(undefined)
    const list = cull(
      nearSuper[numberIn(supers, Math.floor(bi / SUPER), Math.floor(bj / SUPER), Math.floor(bk / SUPER))],
      place(0, bi + 0.5),
      place(1, bj + 0.5),
      place(2, bk + 0.5),
      (edge * Math.sqrt(3)) / 2,
      kMax,
    )
    near.push(list)
    const from: Cell = [F * bi, F * bj, F * bk]
    visit(from, boxEnd(from, F + 1, points), (i, j, k) => {
      const at = numberIn(points, i, j, k)
      if (!Number.isNaN(field[at])) return
      field[at] = evalList(list, origin[0] + h * i, origin[1] + h * j, origin[2] + h * k)
    })
  })
  return { ...grid, field, near }
}

const boxEnd = (from: Cell, size: number, limit: Cell) =>
  from.map((low, axis) => Math.min(low + size, limit[axis])) as Cell

/** The surface may also pass between corners that all lie on one side. */
function mayHoldSurface(corners: number[], edge: number): boolean {
  const inside = corners.filter((value) => value < 0).length
  const nearest = Math.min(...corners.map(Math.abs))
  return (inside > 0 && inside < corners.length) || nearest < (edge * Math.sqrt(3) * 1.15) / 2
}

/** A block that is clipped away needs no field. */
function blockShows({ F, shows }: Grid, bi: number, bj: number, bk: number): boolean {
  for (let n = 0; n < F ** 3; n++) {
    if (shows(F * bi + (n % F), F * bj + (Math.floor(n / F) % F), F * bk + Math.floor(n / F ** 2)))
      return true
  }
  return false
}

const CORNERS: readonly Cell[] = Array.from({ length: 8 }, (_, n) => [n & 1, (n >> 1) & 1, (n >> 2) & 1])
/** Pairs of corners, along x, then y, then z. */
const EDGES = [
  [0, 1],
  [2, 3],
  [4, 5],
  [6, 7],
  [0, 2],
  [1, 3],
  [4, 6],
  [5, 7],
  [0, 4],
  [1, 5],
  [2, 6],
  [3, 7],
] as const

interface Vertices {
  positions: Float32Array
  cells: Cell[]
  lists: Primitive[][]
  /** The vertex of each cell, or −1. */
  ofCell: Int32Array
}

function placeVertices(grid: SampledGrid): Vertices {
  const { origin, h, points, F, blocks, shows, field, near } = grid
  const places: number[] = []
  const cells: Cell[] = []
  const lists: Primitive[][] = []
  const ofCell = new Int32Array(field.length).fill(-1)
  const lastCells = points.map((along) => along - 1) as Cell
  const corners = new Float64Array(8)

  visit([0, 0, 0], blocks, (bi, bj, bk) => {
    const list = near[numberIn(blocks, bi, bj, bk)]
    if (!list) return
    const from: Cell = [F * bi, F * bj, F * bk]
    visit(from, boxEnd(from, F, lastCells), (i, j, k) => {
      const cell = numberIn(points, i, j, k)
      let inside = 0
      for (let n = 0; n < 8; n++) {
        corners[n] = field[cell + numberIn(points, n & 1, (n >> 1) & 1, n >> 2)]
        if (corners[n] < 0) inside++
      }
      if (inside === 0 || inside === 8 || !shows(i, j, k)) return
      const low: Vec3 = [origin[0] + h * i, origin[1] + h * j, origin[2] + h * k]
      const [x, y, z] = meanCrossing(corners)
      const vertex = pullToSurface(list, [low[0] + h * x, low[1] + h * y, low[2] + h * z], h)
      ofCell[cell] = cells.length
      places.push(...vertex.map((at, axis) => clamp(at, low[axis] - 0.35 * h, low[axis] + 1.35 * h)))
      cells.push([i, j, k])
      lists.push(list)
    })
  })
  return { positions: Float32Array.from(places), cells, lists, ofCell }
}

/** Where the surface crosses a cell's edges, on average; from 0 to 1 within the cell. */
function meanCrossing(corners: Float64Array): Vec3 {
  let x = 0
  let y = 0
  let z = 0
  let crossings = 0
  for (let edge = 0; edge < 12; edge++) {
    const [from, to] = EDGES[edge]
    if (corners[from] < 0 === corners[to] < 0) continue
    const t = corners[from] / (corners[from] - corners[to])
    const [i, j, k] = CORNERS[from]
    x += edge < 4 ? t : i
    y += edge >= 4 && edge < 8 ? t : j
    z += edge >= 8 ? t : k
    crossings++
  }
  return [x / crossings, y / crossings, z / crossings]
}

/** Two steps down the field's slope at most. */
function pullToSurface(list: Primitive[], [x, y, z]: Vec3, h: number): Vec3 {
  const step = Math.min(6e-4, 0.6 * h)
  const tolerance = Math.min(2e-5, 0.02 * h)
  for (let pull = 0; pull < 2; pull++) {
    const q1 = evalList(list, x + step, y - step, z - step)
    const q2 = evalList(list, x - step, y - step, z + step)
    const q3 = evalList(list, x - step, y + step, z - step)
    const q4 = evalList(list, x + step, y + step, z + step)
    const value = (q1 + q2 + q3 + q4) / 4
    const gx = (q1 - q2 - q3 + q4) / (4 * step)
    const gy = (-q1 - q2 + q3 + q4) / (4 * step)
    const gz = (-q1 + q2 - q3 + q4) / (4 * step)
    const slope2 = gx * gx + gy * gy + gz * gz
    const wanted = -value / (slope2 + 1e-12)
    const length = Math.abs(wanted) * Math.sqrt(slope2)
    const move = length > h ? (wanted * h) / length : wanted
    x += gx * move
    y += gy * move
    z += gz * move
    if (Math.abs(value) < tolerance) break
  }
  return [x, y, z]
}

/** Around every crossed edge of the grid, the vertices of its four cells make two triangles. */
function joinVertices({ points, field }: SampledGrid, { positions, cells, ofCell }: Vertices): number[] {
  const triangles: number[] = []
  const strides = [1, points[0], points[0] * points[1]]
  const distance2 = (a: number, b: number) =>
    (positions[3 * a] - positions[3 * b]) ** 2 +
    (positions[3 * a + 1] - positions[3 * b + 1]) ** 2 +
    (positions[3 * a + 2] - positions[3 * b + 2]) ** 2

  cells.forEach(([i, j, k], own) => {
    const cell = numberIn(points, i, j, k)
    for (let axis = 0; axis < 3; axis++) {
      const next = strides[(axis + 1) % 3]
      const other = strides[(axis + 2) % 3]
      const start = cell + next + other
      const startsInside = field[start] < 0
      if (startsInside === field[start + strides[axis]] < 0) continue
      const beside = ofCell[cell + next]
      const across = ofCell[start]
      const above = ofCell[cell + other]
      if (beside < 0 || across < 0 || above < 0) continue
      const b = startsInside ? beside : above
      const d = startsInside ? above : beside
      if (distance2(own, across) <= distance2(b, d)) triangles.push(own, b, across, own, across, d)
      else triangles.push(own, b, d, b, across, d)
    }
  })
  return triangles
}

function surfaceNormals({ h }: SampledGrid, { positions, lists }: Vertices): Float32Array {
  const normals = new Float32Array(positions.length)
  lists.forEach((list, vertex) => {
    const [x, y, z] = positions.subarray(3 * vertex)
    normals.set(vNormalize(fieldGradient(list, x, y, z, Math.min(8e-4, 0.8 * h))), 3 * vertex)
  })
  return normals
}
