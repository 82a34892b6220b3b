import {
  BoxGeometry,
  type BufferGeometry,
  Group,
  InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  PlaneGeometry,
  Vector3,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { BOMBER_RULES, spiralOrder } from '#shared/party/bomber-rules.ts'
import { BOMBER_CELL, isPillar, WALL_FALL_MS } from '#shared/party/views/bomber.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { between } from '../../core/motion.ts'
import { partySynth } from '../../sound/synth.ts'
import { addUnshadowed, QUARTER, roundedBox } from '../../core/models.ts'

const CELL_PX = 64
const WALL_DROP = 6
const WALL_THUD_MS = 180
const CHIPS = { color: '#d9782f', color2: '#8a4218', size: 0.16, life: 0.6, drag: 2, g: 6 }
const DUST = { color: '#d8c8b0', size: 0.5, grow: 2, life: 0.8, drag: 2 }
const WALL_DUST = { ...DUST, life: 0.6, drag: 3 }

const lightOrDark = (opacity: number) =>
  Math.random() < 0.5 ? `rgba(255,255,255,${opacity})` : `rgba(0,0,0,${opacity})`

const grassTexture = (w: number, h: number) =>
  canvasTexture(w * CELL_PX, h * CELL_PX, (pen) => {
    pen.strokeStyle = 'rgba(0,30,0,.12)'
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const [left, top] = [x * CELL_PX, y * CELL_PX]
        pen.fillStyle = (x + y) % 2 ? '#3f9e45' : '#4cb052'
        pen.fillRect(left, top, CELL_PX, CELL_PX)
        for (let tuft = 0; tuft < 9; tuft++) {
          pen.fillStyle = lightOrDark(0.12)
          pen.fillRect(left + between(2, CELL_PX - 5), top + between(2, CELL_PX - 8), 3, 6)
        }
        pen.strokeRect(left + 1, top + 1, CELL_PX - 2, CELL_PX - 2)
      }
  })

const stoneTexture = () =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = '#a3adc2'
    pen.fillRect(0, 0, 128, 128)
    for (let speck = 0; speck < 70; speck++) {
      pen.fillStyle = lightOrDark(0.08)
      pen.fillRect(between(0, 128), between(0, 128), between(4, 18), between(4, 14))
    }
    pen.strokeStyle = '#4a5268'
    pen.lineWidth = 4
    pen.strokeRect(2, 2, 124, 124)
  })

const brickTexture = () =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = '#cf7434'
    pen.fillRect(0, 0, 128, 128)
    for (let fleck = 0; fleck < 60; fleck++) {
      pen.fillStyle = lightOrDark(0.18)
      pen.fillRect(between(0, 128), between(0, 128), 6, 4)
    }
    pen.fillStyle = '#5c2d12'
    for (let course = 0; course <= 4; course++) {
      pen.fillRect(0, course * 32 - 3, 128, 6)
      for (let joint = (course % 2) * 32; joint <= 128; joint += 64)
        pen.fillRect(joint - 3, course * 32, 6, 32)
    }
  })

const matrix = new Matrix4()

/** One round's arena, centred on the origin, a unit for each cell. */
export class Board {
  readonly group = new Group()
  readonly w: number
  readonly h: number
  readonly softMesh: InstancedMesh
  readonly wallMesh: InstancedMesh
  private readonly fx: Effects
  private readonly spiral: number[]
  private grid = ''
  /** How long after the start of the closing the walls were last placed. */
  private closingMs = Infinity

  constructor(w: number, h: number, fx: Effects, shadows: boolean) {
    this.w = w
    this.h = h
    this.fx = fx
    this.spiral = spiralOrder(w, h)

    const blocks = (geometry: BufferGeometry, look: MeshStandardMaterialParameters, room = w * h) => {
      const mesh = new InstancedMesh(geometry, new MeshStandardMaterial(look), room)
      this.group.add(mesh)
      return Object.assign(mesh, { count: 0, castShadow: shadows, receiveShadow: true, frustumCulled: false })
    }
    const grass = new MeshStandardMaterial({ map: grassTexture(w, h), roughness: 0.95 })
    addUnshadowed(this.group, new PlaneGeometry(w, h), grass, 0, 0, 0, -QUARTER).receiveShadow = true
    const base = new MeshStandardMaterial({ color: '#1d2230', roughness: 1 })
    addUnshadowed(this.group, new BoxGeometry(w + 3, 1, h + 3), base, 0, -0.52, 0)

    const map = stoneTexture()
    const border = blocks(roundedBox(1, 1.05, 1, 0.08), { map, color: '#9aa0b4' }, 2 * (w + h + 2))
    const pillars = blocks(roundedBox(0.96, 1, 0.96, 0.1), {
      map,
      color: '#e4eaf8',
      roughness: 0.55,
      metalness: 0.15,
    })
    for (let y = -1; y <= h; y++)
      for (let x = -1; x <= w; x++) {
        if (x < 0 || y < 0 || x === w || y === h) this.put(border, this.at(x, y, 0.52))
        else if (isPillar(x, y)) this.put(pillars, this.at(x, y, 0.5))
      }
    this.softMesh = blocks(roundedBox(0.9, 0.86, 0.9, 0.08), { map: brickTexture(), roughness: 0.85 })
    this.wallMesh = blocks(roundedBox(0.98, 1, 0.98, 0.06), {
      map,
      color: '#b48aff',
      emissive: '#2a1160',
      emissiveIntensity: 0.5,
      roughness: 0.4,
      metalness: 0.5,
    })
  }

  /** Where a place on the grid lies in the scene. */
  at(x: number, y: number, height = 0, target = new Vector3()): Vector3 {
    return target.set(x - (this.w - 1) / 2, height, y - (this.h - 1) / 2)
  }

  atCell(cell: number, height = 0): Vector3 {
    return this.at(cell % this.w, Math.floor(cell / this.w), height)
  }

  applyGrid(grid: string): void {
    if (grid === this.grid) return
    this.softMesh.count = 0
    for (let cell = 0; cell < this.w * this.h; cell++) {
      if (grid[cell] === BOMBER_CELL.brick) this.put(this.softMesh, this.atCell(cell, 0.43))
      else if (this.grid[cell] === BOMBER_CELL.brick) {
        this.fx.sparks.burst(this.atCell(cell, 0.4), 14, 3.2, CHIPS)
        this.fx.dust.burst(this.atCell(cell, 0.4), 6, 1.2, DUST)
      }
    }
    this.grid = grid
  }

  /** Walls on the first `count` cells of the spiral, as they stand or fall `closingMs` after the first one's turn. */
  closeWalls(count: number, closingMs: number): void {
    this.wallMesh.count = 0
    for (let turn = 0; turn < count; turn++) {
      const cell = this.spiral[turn]
      if (isPillar(cell % this.w, Math.floor(cell / this.w))) continue
      const turnMs = turn * BOMBER_RULES.SUDDEN_STEP_MS
      const above = WALL_DROP * Math.max(0, 1 - (closingMs - turnMs) / WALL_FALL_MS)
      this.put(this.wallMesh, this.atCell(cell, 0.5 + above))
      const thudMs = turnMs + WALL_THUD_MS
      if (this.closingMs >= thudMs || closingMs < thudMs) continue
      this.fx.dust.burst(this.atCell(cell, 0.1), 4, 1.5, WALL_DUST)
      if (turn % 3 === 0) partySynth.fxs.clang()
    }
    this.closingMs = closingMs
  }

  private put(mesh: InstancedMesh, position: Vector3): void {
    mesh.setMatrixAt(mesh.count++, matrix.makeTranslation(position))
    mesh.instanceMatrix.needsUpdate = true
  }
}
