import { hiddenPicture } from '#core/graphics/pictures.ts'
import { clamp } from '#shared/numbers.ts'
import { BUILDINGS, type BuildingKind, type PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import { type DebrisKind, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { buildSize, FACINGS } from '#shared/world/farm/land/footprints.ts'
import { FARM_COLS, FARM_ROWS, FARM_TILES, TILE_SIZE, tileCenter } from '#shared/world/farm/land/grid.ts'
import type { FarmLayout } from '#shared/world/farm/land/ground.ts'
import {
  FARM_FIELD,
  FARM_HOUSE,
  FARM_POND,
  fieldNorm,
  housePathDistance,
  OWL_SPOT,
} from '#shared/world/farm/land/map.ts'
import { isBuildable } from '#shared/world/farm/land/placement.ts'
import { inEllipse, type Point } from '#shared/world/geometry.ts'

type Pen = CanvasRenderingContext2D

const TILE_PX = 8
export const PLAN_WIDTH = FARM_COLS * TILE_PX
export const PLAN_HEIGHT = FARM_ROWS * TILE_PX

const BUILD_COLORS: Record<BuildingKind, string> = {
  horta: '#d8b46a',
  celeiro: '#d23a2e',
  estufa: '#bfe6f5',
  pomar: '#8fc46a',
  fabrica: '#b0563a',
  bau: '#9a5a2e',
  espantalho_palha: '#d6a84a',
  banco: '#b07a46',
  canteiro: '#ff8fc4',
  poste: '#4a4a4a',
  catavento: '#e2452f',
  fonte: '#6fc3ef',
  coreto: '#f5f1e8',
  estatua: '#a8743a',
  espantalho: '#ffd23f',
  bateria: '#5b6b7d',
  botao: '#e53935',
}

const DEBRIS_COLORS: Record<DebrisKind, string> = {
  mato: '#2f8f2f',
  galho: '#8a5a32',
  arbusto: '#1f7a3a',
  pedraP: '#a7acb2',
  pedraM: '#8a9096',
  pedraG: '#6f757b',
  toco: '#6b4226',
  tronco: '#5a3520',
}

const PATH_COLOR = '#ead2a0'
const FREE_COLOR = '#7fc95a'

const PET_COLOR = '#ffb84d'

export const PLAN_LEGEND = { free: FREE_COLOR, debris: DEBRIS_COLORS.mato, taken: PATH_COLOR, pet: PET_COLOR }

const toPlan = ({ x, y }: Point): Point => ({
  x: ((x - FARM_FIELD.x0) / TILE_SIZE) * TILE_PX,
  y: ((y - FARM_FIELD.y0) / TILE_SIZE) * TILE_PX,
})

function groundColor(tile: number): string {
  const point = tileCenter(tile)
  const isOdd = ((tile % FARM_COLS) + Math.floor(tile / FARM_COLS)) % 2 === 1
  if (isBuildable(tile)) return isOdd ? FREE_COLOR : '#78c254'
  if (fieldNorm(point) > 0.97) return '#2f6b3a'
  if (inEllipse(point, FARM_POND, 2)) return '#5bb4e2'
  if (housePathDistance(point) < 22) return PATH_COLOR
  return fieldNorm(point) > 0.92 ? '#4f9a46' : '#a8c98a'
}

function disc(pen: Pen, { x, y }: Point, radius: number, color: string): void {
  pen.fillStyle = color
  pen.beginPath()
  pen.arc(x, y, radius, 0, 2 * Math.PI)
  pen.fill()
}

let ground: HTMLCanvasElement | undefined

/** Every farm has the same, so it is drawn only once. */
function plannerBaseMap(): HTMLCanvasElement {
  if (ground) return ground
  const pen = hiddenPicture(PLAN_WIDTH, PLAN_HEIGHT)
  ground = pen.canvas
  for (let tile = 0; tile < FARM_TILES; tile++) {
    pen.fillStyle = groundColor(tile)
    pen.fillRect((tile % FARM_COLS) * TILE_PX, Math.floor(tile / FARM_COLS) * TILE_PX, TILE_PX, TILE_PX)
  }
  const { x, y, w, h } = FARM_HOUSE
  const corner = toPlan({ x: x - w / 2, y: y - h / 2 })
  const [width, height] = [w, h].map((side) => (side / TILE_SIZE) * TILE_PX)
  pen.fillStyle = '#f8e6c2'
  pen.fillRect(corner.x, corner.y, width, height)
  pen.fillStyle = '#e2452f'
  pen.fillRect(corner.x, corner.y, width, 0.55 * height)
  disc(pen, toPlan(OWL_SPOT), 0.7 * TILE_PX, '#8a5a32')
  return ground
}

function drawBuild(pen: Pen, { k, x, y, r }: PlacedBuild, fill: string, line: string): void {
  const size = buildSize(k, r)
  const [left, top, width, height] = [x, y, size.w, size.h].map((tiles) => tiles * TILE_PX)
  pen.fillStyle = fill
  pen.fillRect(left, top, width, height)
  pen.strokeStyle = line
  pen.lineWidth = 2
  pen.strokeRect(left + 1, top + 1, width - 2, height - 2)
  if (!BUILDINGS[k].door) return

  const { x: dx, y: dy } = FACINGS[r]
  const wall = { x: left + (width / 2) * (1 + dx), y: top + (height / 2) * (1 + dy) }
  pen.fillStyle = line
  pen.beginPath()
  pen.moveTo(wall.x + 12.8 * dx, wall.y + 12.8 * dy)
  pen.lineTo(wall.x - 8.8 * dy, wall.y + 8.8 * dx)
  pen.lineTo(wall.x + 8.8 * dy, wall.y - 8.8 * dx)
  pen.fill()
}

export interface Plan {
  layout: FarmLayout
  /** Where the user's pet stands: from there they find the place that they have to clear. */
  pet?: Point
  /** It is being moved. */
  chosen?: PlacedBuild | null
  /** A press would choose it. */
  pointed?: PlacedBuild | null
  candidate: PlacedBuild | null
  /** The candidate can't stand there. */
  isBad: boolean
}

export function drawPlan(pen: Pen, { layout, pet, chosen, pointed, candidate, isBad }: Plan): void {
  pen.drawImage(plannerBaseMap(), 0, 0)
  for (const piece of FARM_DEBRIS) {
    if (layout.cleared.has(piece.id)) continue
    const radius = Math.max(1.6, (piece.r / TILE_SIZE) * TILE_PX * 0.8)
    disc(pen, toPlan(piece), radius, DEBRIS_COLORS[piece.kind])
  }
  for (const build of layout.builds) {
    if (build === chosen) drawBuild(pen, build, 'rgba(255, 255, 255, 0.35)', 'rgba(40, 24, 10, 0.45)')
    else
      drawBuild(pen, build, BUILD_COLORS[build.k], build === pointed ? '#fff6b0' : 'rgba(40, 24, 10, 0.75)')
  }
  if (pet) {
    const { x, y } = toPlan(pet)
    // At the gate it is outside the map.
    const at = { x: clamp(x, 9, PLAN_WIDTH - 9), y: clamp(y, 9, PLAN_HEIGHT - 9) }
    disc(pen, at, 9, '#24130a')
    disc(pen, at, 7, PET_COLOR)
  }
  if (!candidate) return
  const [fill, line] = isBad
    ? ['rgba(255, 80, 70, 0.55)', '#b3261e']
    : ['rgba(125, 255, 106, 0.55)', '#1f7a1f']
  drawBuild(pen, candidate, fill, line)
}
