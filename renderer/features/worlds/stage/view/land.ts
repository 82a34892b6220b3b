import { BufferAttribute, BufferGeometry, Color, ConeGeometry, Sphere, Vector3 } from 'three'
import type { CornerRect, Point } from '#shared/world/geometry.ts'
import { mergeShapes, paintGradient } from '../shapes/shape-builder.ts'
import { STAGE_SCALE, stageMapX, stageMapY, stageWorldX, stageWorldZ } from '../space.ts'

export interface Land {
  /** In world units. */
  height: (point: Point) => number
  /** In sRGB, each from 0 to 1. */
  color: (point: Point, height: number) => readonly [red: number, green: number, blue: number]
  /** What the ground covers. */
  extent: CornerRect
}

/** In world units. What is out of sight isn't drawn. */
const BLOCK = 40

/** A grid of painted ground, in blocks. `pause` is asked after every row, so that the page stays alive. */
export async function raiseGround(
  { height, color, extent }: Land,
  cell: number,
  pause: (done: number) => Promise<void>,
): Promise<BufferGeometry[]> {
  const width = (extent.x1 - extent.x0) * STAGE_SCALE
  const depth = (extent.y1 - extent.y0) * STAGE_SCALE
  const [columns, rows] = [Math.round(width / cell), Math.round(depth / cell)]
  const across = columns + 1
  const positions = new Float32Array(across * (rows + 1) * 3)
  const colors = new Float32Array(positions.length)
  const painted = new Color()
  const point = { x: 0, y: 0 }
  for (let row = 0; row <= rows; row++) {
    const z = stageWorldZ(extent.y0) + (row / rows) * depth
    point.y = stageMapY(z)
    for (let column = 0; column <= columns; column++) {
      const x = stageWorldX(extent.x0) + (column / columns) * width
      point.x = stageMapX(x)
      const y = height(point)
      const at = (row * across + column) * 3
      positions.set([x, y, z], at)
      painted.setRGB(...color(point, y), 'srgb').toArray(colors, at)
    }
    await pause(row / rows)
  }

  const corners: number[] = []
  const blocks = new Map<string, number[]>()
  const perBlock = Math.round(BLOCK / cell)
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const at = row * across + column
      const square = [at, at + across, at + 1, at + across, at + across + 1, at + 1]
      const key = `${Math.floor(row / perBlock)} ${Math.floor(column / perBlock)}`
      if (!blocks.has(key)) blocks.set(key, [])
      blocks.get(key)!.push(...square)
      corners.push(...square)
    }
  }
  const whole = new BufferGeometry()
  whole.setAttribute('position', new BufferAttribute(positions, 3))
  whole.setAttribute('color', new BufferAttribute(colors, 3))
  whole.setIndex(corners)
  whole.computeVertexNormals()
  return [...blocks.values()].map((block) => {
    const ground = new BufferGeometry()
    for (const [name, attribute] of Object.entries(whole.attributes)) ground.setAttribute(name, attribute)
    ground.setIndex(block)
    ground.boundingSphere = new Sphere().setFromPoints(
      block.map((at) => new Vector3().fromBufferAttribute(whole.attributes.position, at)),
    )
    return ground
  })
}

const MOUNTAINS = 34

/** A ring of snowy mountains, so far away that nobody sees where the ground ends. */
export function mountainRing(random: () => number, centre: Point, radius: number): BufferGeometry {
  const parts: BufferGeometry[] = []
  for (let at = 0; at < MOUNTAINS; at++) {
    const angle = (at / MOUNTAINS) * 2 * Math.PI + random() * 0.12
    const far = radius + random() * 50
    const height = 40 + random() * 42
    const foot = 42 + random() * 30
    const x = stageWorldX(centre.x) + Math.cos(angle) * far
    const z = stageWorldZ(centre.y) + Math.sin(angle) * far
    const rock = new ConeGeometry(foot, height, 7).translate(x, height / 2 - 6, z)
    // Its tip stands just above the rock's.
    const snow = new ConeGeometry(0.28 * foot, 0.28 * height, 7).translate(x, 0.86 * height - 5.8, z)
    parts.push(paintGradient(rock, at % 3 ? '#4f8fa8' : '#5f9a86', 0.25), paintGradient(snow, '#f4f8ff', 0))
  }
  return mergeShapes(parts)
}
