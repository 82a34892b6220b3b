import {
  LAKE_EXIT,
  LAKE_OBSTACLES,
  LAKE_PIERS,
  type LakeObstacle,
  type LakePier,
} from '#shared/world/lake/map.ts'
import type { Polygon } from '#shared/world/geometry.ts'
import { placeValleyDecor, type DecorKind } from '../terrain/index.ts'
import { onTheMap } from './map-picture.ts'
import { fillDisc, tracePolygon } from './trace.ts'

const DECK_COLOURS: Record<LakePier['kind'], string> = {
  madeira: '#b98b52',
  ponte: '#b98b52',
  basalto: '#2f2d33',
  pedra: '#6f7466',
}
/** In the swamp the wood has gone dark. */
const DARK_DECK = { id: 'tablado', colour: '#4a3a2c' }

const OBSTACLE_COLOURS: Partial<Record<LakeObstacle['kind'], string>> = {
  vulcao: '#3a302c',
  cabana: '#7a5a3c',
  torre: '#6a7064',
}
const ROCK = '#8c877c'

function paintShape(context: CanvasRenderingContext2D, polygon: Polygon, colour: string, edge: string): void {
  tracePolygon(context, polygon)
  context.fillStyle = colour
  context.fill()
  context.strokeStyle = edge
  context.lineWidth = 2
  context.stroke()
}

export const paintDecks = (context: CanvasRenderingContext2D): void =>
  onTheMap(context, () => {
    for (const { id, kind, poly } of LAKE_PIERS) {
      const colour = id === DARK_DECK.id ? DARK_DECK.colour : DECK_COLOURS[kind]
      paintShape(context, poly, colour, 'rgb(40 25 10 / 0.6)')
    }
  })

const STALL = { x: 334, y: 1578, width: 52, depth: 28, awning: 18, stripes: 10 }
const POST = 3
const POSTS_APART = 17

/** Everything solid, and the posts of the way out. */
export const paintBuildings = (context: CanvasRenderingContext2D): void =>
  onTheMap(context, () => {
    for (const { kind, poly } of LAKE_OBSTACLES)
      paintShape(context, poly, OBSTACLE_COLOURS[kind] ?? ROCK, 'rgb(0 0 0 / 0.35)')

    const { x, y, width, depth, awning, stripes } = STALL
    context.fillStyle = '#7d522a'
    context.fillRect(x, y, width, depth)
    for (let stripe = 0; stripe < stripes; stripe++) {
      context.fillStyle = stripe % 2 ? '#fff4d6' : '#c8402a'
      context.fillRect(x + (stripe * width) / stripes, y, width / stripes, awning)
    }
    context.fillStyle = '#5e3f22'
    for (const side of [-1, 1]) context.fillRect(LAKE_EXIT.x + side * POSTS_APART, LAKE_EXIT.y, POST, POST)
  })

const DENSITY = 0.3
const TREE = 14.4
const SHRUB = 6.4
const SNOW = 'rgb(255 255 255 / 0.7)'
const SHEEN = 'rgb(255 255 255 / 0.16)'

interface Crown {
  /** Of one of scale 1, in map units. */
  radius: number
  colour: (v: number) => string
  light?: string
}

const leaves = (v: number): string => (v > 0.5 ? '#5e9a3a' : '#4f8a33')

/** What else grows is too small to be seen from above. */
const CROWNS: Partial<Record<DecorKind, Crown>> = {
  arvore: { radius: TREE, colour: leaves },
  pinheiro: { radius: TREE, colour: () => '#2f6a45' },
  pinheiroNeve: { radius: TREE, colour: () => '#3a6a58', light: SNOW },
  seca: { radius: TREE, colour: () => '#4a4038' },
  salgueiro: { radius: TREE, colour: () => '#4a5a2a' },
  arbusto: { radius: SHRUB, colour: leaves },
  pedra: { radius: SHRUB, colour: () => '#9a958a' },
}

export const paintPlants = (context: CanvasRenderingContext2D): void =>
  onTheMap(context, () => {
    for (const { kind, x, y, s, v } of placeValleyDecor(DENSITY)) {
      const crown = CROWNS[kind]
      if (!crown) continue
      const radius = crown.radius * s
      const disc = (aside: number, size: number, colour: string) =>
        fillDisc(context, { x: x + aside * radius, y: y + aside * radius }, size * radius, colour)
      disc(0.4, 1, 'rgb(0 0 0 / 0.22)')
      disc(0, 1, crown.colour(v))
      disc(-0.3, 0.5, crown.light ?? SHEEN)
    }
  })
