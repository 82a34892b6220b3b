/*
 * Draws what needs a sharp edge at any zoom: ice, plants, shores, piers and buildings, in map
 * units under the transform that the caller has set. `paintThings` fixes the order, and later
 * layers cover earlier ones. Plants and waters outside the seen rectangle are skipped, while the
 * rest is drawn whole. The plants' places come from `placeValleyDecor`, which `sowPlants` calls
 * once ahead of the first picture.
 */
import {
  LAKE_EXIT,
  LAKE_ICE,
  LAKE_OBSTACLES,
  LAKE_PIERS,
  type LakeObstacle,
  type LakePier,
} from '#shared/world/lake/map.ts'
import { type CornerRect, inCornerRect, type Polygon } from '#shared/world/geometry.ts'
import { FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { type DecorKind, type DecorSpot, placeValleyDecor } from '../terrain/index.ts'
import { MAP_PICTURE } from './map-picture.ts'
import { fillDisc, tracePolygon } from './trace.ts'

const DECK_COLOURS: Record<LakePier['kind'], string> = {
  madeira: '#b98b52',
  ponte: '#b98b52',
  basalto: '#2f2d33',
  pedra: '#6f7466',
}
/** In the swamp the wood has gone dark. */
const DARK_DECK = { id: 'tablado', colour: '#4a3a2c' }

/**
 * Kinds that are not listed here are painted in `ROCK`.
 */
const OBSTACLE_COLOURS: Partial<Record<LakeObstacle['kind'], string>> = {
  vulcao: '#3a302c',
  cabana: '#7a5a3c',
  torre: '#6a7064',
}
const ROCK = '#8c877c'

/**
 * The edge is centred on the outline, so one of its 2 units lies outside the polygon.
 */
function paintShape(context: CanvasRenderingContext2D, polygon: Polygon, colour: string, edge: string): void {
  tracePolygon(context, polygon)
  context.fillStyle = colour
  context.fill()
  context.strokeStyle = edge
  context.lineWidth = 2
  context.stroke()
}

function paintDecks(context: CanvasRenderingContext2D): void {
  for (const { id, kind, poly } of LAKE_PIERS) {
    // The id goes before the kind: this one deck is dark whatever wood it is listed as.
    const colour = id === DARK_DECK.id ? DARK_DECK.colour : DECK_COLOURS[kind]
    paintShape(context, poly, colour, 'rgb(40 25 10 / 0.6)')
  }
}

const STALL = { x: 334, y: 1578, width: 52, depth: 28, awning: 18, stripes: 10 }
const POST = 3
const POSTS_APART = 17

/** Everything solid, and the posts of the way out. */
function paintBuildings(context: CanvasRenderingContext2D): void {
  for (const { kind, poly } of LAKE_OBSTACLES)
    paintShape(context, poly, OBSTACLE_COLOURS[kind] ?? ROCK, 'rgb(0 0 0 / 0.35)')

  const { x, y, width, depth, awning, stripes } = STALL
  context.fillStyle = '#7d522a'
  context.fillRect(x, y, width, depth)
  // Ten stripes over 52 units are 5.2 wide each; even ones are red, beginning at the left.
  for (let stripe = 0; stripe < stripes; stripe++) {
    context.fillStyle = stripe % 2 ? '#fff4d6' : '#c8402a'
    context.fillRect(x + (stripe * width) / stripes, y, width / stripes, awning)
  }
  context.fillStyle = '#5e3f22'
  // The offset is that of each post's left edge, so the opening between the two is 34 less 3, or
  // 31 units.
  for (const side of [-1, 1]) context.fillRect(LAKE_EXIT.x + side * POSTS_APART, LAKE_EXIT.y, POST, POST)
}

/**
 * Used by both `sowPlants` and `paintPlants`, which must ask for the same planting, or the early
 * call prepares the wrong one.
 */
const DENSITY = 0.6
const TREE = 14.4
const SHRUB = 6.4
const SNOW = 'rgb(255 255 255 / 0.7)'
const SHEEN = 'rgb(255 255 255 / 0.16)'

interface Crown {
  /** Of one of scale 1, in map units. */
  radius: number
  /**
   * `v` is the plant's own variation, so a plant keeps its colour from one picture to the next.
   */
  colour: (v: number) => string
  light?: string
}

const leaves = (v: number): string => (v > 0.5 ? '#5e9a3a' : '#4f8a33')

/**
 * A `v` of 0.6 gives index 2, white. A `v` of exactly 1 would give 4, which the remainder brings
 * back to 0.
 */
const BLOSSOMS = ['#ff8fb6', '#ffd23f', '#ffffff', '#b98bff']

/**
 * A kind without an entry is drawn as a tuft by `paintPlants`, so leaving one out is a choice of
 * shape.
 */
const CROWNS: Partial<Record<DecorKind, Crown>> = {
  arvore: { radius: TREE, colour: leaves },
  pinheiro: { radius: TREE, colour: () => '#2f6a45' },
  pinheiroNeve: { radius: TREE, colour: () => '#3a6a58', light: SNOW },
  seca: { radius: TREE, colour: () => '#4a4038' },
  salgueiro: { radius: TREE, colour: () => '#4a5a2a' },
  arbusto: { radius: SHRUB, colour: leaves },
  pedra: { radius: SHRUB, colour: () => '#9a958a' },
  obsidiana: { radius: SHRUB, colour: () => '#2b2730' },
  cristal: { radius: SHRUB, colour: () => '#8fd6f2' },
  tronco: { radius: SHRUB, colour: () => '#6a4a2e' },
  cogumelo: { radius: 2.6, colour: () => '#c8503a' },
  flor: { radius: 1.8, colour: (v) => BLOSSOMS[Math.floor(v * BLOSSOMS.length) % BLOSSOMS.length] },
  vitoria: { radius: 4, colour: () => '#5f9c4a' },
}

/**
 * Each blade's lean spreads its foot a little and its tip by the height: at height 6 the feet are
 * at -1, 0 and 1, the tips at -3, 0 and 3.
 */
const BLADES = [-0.5, 0, 0.5]

/** Grass and reeds, as a tuft of strokes. */
function paintTuft(context: CanvasRenderingContext2D, { kind, x, y, s, v }: DecorSpot): void {
  const height = (kind === 'junco' ? 11 : 6) * s
  context.strokeStyle = v > 0.5 ? 'rgb(120 176 74 / 0.85)' : 'rgb(66 120 50 / 0.85)'
  context.lineWidth = 1.1
  context.beginPath()
  for (const lean of BLADES) {
    context.moveTo(x + lean * 2, y)
    context.lineTo(x + lean * height, y - height)
  }
  // One stroke for all three blades, so their translucent colour doesn't darken where they cross.
  context.stroke()
}

const AFLOAT = new Set<DecorKind>(['junco', 'vitoria'])

/** What grows on land, or in the water. */
function paintPlants(context: CanvasRenderingContext2D, seen: CornerRect, afloat: boolean): void {
  for (const spot of placeValleyDecor(DENSITY)) {
    const { kind, x, y, s, v } = spot
    // The 28.8 units of slack are for plants that stand just outside but reach in: at scale 1 a
    // tree's shadow ends about 20 units from its middle.
    if (AFLOAT.has(kind) !== afloat || !inCornerRect(spot, seen, 2 * TREE)) continue
    const crown = CROWNS[kind]
    if (!crown) {
      paintTuft(context, spot)
      continue
    }
    const radius = crown.radius * s
    const disc = (aside: number, size: number, colour: string) =>
      fillDisc(context, { x: x + aside * radius, y: y + aside * radius }, size * radius, colour)
    // The shadow is shifted down and right, the crown covers most of it, and a half-sized light
    // spot goes up and left on top.
    disc(0.4, 1, 'rgb(0 0 0 / 0.22)')
    disc(0, 1, crown.colour(v))
    disc(-0.3, 0.5, crown.light ?? SHEEN)
  }
}

/** Before the first picture: it takes a while. */
export const sowPlants = (): unknown => placeValleyDecor(DENSITY)

/** With the water that the map's picture has there, cut out sharply. */
function paintShores(context: CanvasRenderingContext2D, picture: HTMLCanvasElement, seen: CornerRect): void {
  // Compares boxes only, so a water whose box overlaps the view is kept even if its shape doesn't
  // reach in.
  const waters = FISHING_SPOTS.filter(
    ({ box }) => box.x0 < seen.x1 && box.x1 > seen.x0 && box.y0 < seen.y1 && box.y1 > seen.y0,
  )
  // All of them first: where a river joins a lake there is no shore.
  for (const { kind, polys } of waters) {
    context.strokeStyle = kind === 'lava' ? 'rgb(255 200 90 / 0.9)' : 'rgb(240 250 255 / 0.7)'
    // The water will cover the inner half.
    context.lineWidth = 5
    for (const poly of polys) {
      tracePolygon(context, poly)
      context.stroke()
    }
  }
  const { x, y, width, height } = MAP_PICTURE
  for (const poly of waters.flatMap(({ polys }) => polys)) {
    // Clips only ever narrow within one saved state, so without this pair the second polygon would
    // show just where it overlaps the first.
    context.save()
    tracePolygon(context, poly)
    context.clip()
    context.drawImage(picture, x, y, width, height)
    context.restore()
  }
}

/** What has an edge, in map units: the map's picture is too coarse for it. */
export function paintThings(
  context: CanvasRenderingContext2D,
  picture: HTMLCanvasElement,
  seen: CornerRect,
): void {
  paintShape(context, LAKE_ICE, 'rgb(214 234 248 / 0.92)', 'rgb(255 255 255 / 0.8)')
  paintPlants(context, seen, false)
  // The water covers the crowns and shadows that hang over it from the land, which is why floating
  // plants wait until after this.
  paintShores(context, picture, seen)
  paintPlants(context, seen, true)
  // Decks come after the water and what floats on it, so that neither shows through a pier.
  paintDecks(context)
  paintBuildings(context)
}
