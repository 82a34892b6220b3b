/*
 * Turns the piers of the map into instanced boxes and columns. Each pier first becomes a Deck,
 * which hides whether it runs east or south, so that the builders for wood, stones and basalt
 * think only of along and across. They return plain pieces, which are gathered over all piers and
 * drawn as one mesh of boxes and one of columns with a shared material. The builders draw from the
 * same random sequence, so the order of the piers and of the draws decides how each one looks.
 */
import { BoxGeometry, CylinderGeometry, MeshLambertMaterial } from 'three'
import { boundingBox, pointInPolygon } from '#shared/world/geometry.ts'
import { LAKE_PIERS, type LakePier } from '#shared/world/lake/map.ts'
import { pickOne } from '#shared/random.ts'
import { deckHeight, fromWorldX, fromWorldZ, toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addPieces, type Piece } from './pieces.ts'

/** A pier in its own directions: along it, and across from its middle. */
interface Deck {
  id: string
  top: number
  length: number
  width: number
  /** Where its rails and posts stand, on either side. */
  sides: readonly number[]
  /**
   * Along counts from the pier's west or north end, across from its middle line. The height is
   * that of the piece's middle, not of its top.
   */
  piece: (
    along: number,
    height: number,
    across: number,
    size: readonly [along: number, height: number, across: number],
    rest: Pick<Piece, 'turn' | 'color'>,
  ) => Piece
  /** Something that stands in the ground and ends at a height. */
  support: (
    along: number,
    top: number,
    across: number,
    size: readonly [along: number, across: number],
    color: string,
  ) => Piece
}

function deckOf({ id, poly }: LakePier, { groundHeight }: LakeKit): Deck {
  const { x0, y0, x1, y1 } = boundingBox(poly)
  const [west, east, north, south] = [toWorldX(x0), toWorldX(x1), toWorldZ(y0), toWorldZ(y1)]
  // The longer side of the bounding box is the way one walks; a square pier runs south.
  const eastward = east - west > south - north
  const [length, width] = eastward ? [east - west, south - north] : [south - north, east - west]

  // For a pier that runs south, along becomes z and across becomes x, and the size swaps in the
  // same way.
  const piece: Deck['piece'] = (along, height, across, [long, high, wide], rest) =>
    eastward
      ? { at: [west + along, height, (north + south) / 2 + across], size: [long, high, wide], ...rest }
      : { at: [(west + east) / 2 + across, height, north + along], size: [wide, high, long], ...rest }
  return {
    id,
    top: deckHeight(id),
    length,
    width,
    sides: [-1, 1].map((side) => side * (width / 2 + 0.05)),
    piece,
    support(along, top, across, [long, wide], color) {
      // Only the place of this piece is used, to find the ground under it; its size is a dummy.
      const [x, , z] = piece(along, top, across, [1, 1, 1], {}).at
      const foot = groundHeight({ x: fromWorldX(x), y: fromWorldZ(z) }) - 0.5
      // Half a unit of it is buried. With its top at 1 and the ground at -2, the foot is at -2.5,
      // the height 3.5 and the middle -0.75. Where the ground is above the top, it still keeps a
      // height of 0.1.
      return piece(along, (top + foot) / 2, across, [long, Math.max(0.1, top - foot), wide], { color })
    },
  }
}

const PLANK_COLORS: Record<string, readonly string[]> = {
  tablado: ['#4a3a2c', '#3f3226', '#56442f'],
  ponte: ['#9c7040', '#a87b45', '#8f6638'],
  madeira: ['#b98b52', '#a87b45', '#c49a5e', '#9c7040'],
}

/** The swamp's boardwalk is rotten: some planks are gone, the others lie askew. */
function woodenDeck(deck: Deck, bridge: boolean, r: () => number): Piece[] {
  const { top, length, width, sides, piece, support } = deck
  const rotten = deck.id === 'tablado'
  const colors = PLANK_COLORS[rotten ? 'tablado' : bridge ? 'ponte' : 'madeira']
  const pieces: Piece[] = []
  // A plank of 0.225 every 0.26 leaves a slit of 0.035. The 0.01 keeps rounding from adding one
  // more plank at the very end.
  for (let along = 0; along < length - 0.01; along += 0.26) {
    if (rotten && r() < 0.12) continue
    // Half the thickness of 0.08 is taken off, so that one walks at top, give or take 0.01.
    const height = top - 0.04 + 0.02 * (r() - 0.5)
    const color = pickOne(r, colors)
    const turn = rotten ? 0.12 * (r() - 0.5) : 0
    pieces.push(piece(along + 0.13, height, 0, [0.225, 0.08, width], { color, turn }))
  }
  // Posts stand about 1.7 apart, 0.2 in from both ends: a length of 7.2 has 4 gaps, with posts at
  // 0.2, 1.9, 3.6, 5.3 and 7. The number divides below, so a wooden pier has to be at least 1.25
  // long.
  const gaps = Math.round((length - 0.4) / 1.7)
  for (let post = 0; post <= gaps; post++)
    for (const side of sides) {
      const along = 0.2 + ((length - 0.4) * post) / gaps
      const color = r() > 0.5 ? '#6b4a2a' : '#5e3f22'
      // A little lower than the planks, so that those of another pier hide them.
      pieces.push(support(along, top + (bridge ? 0.9 : -0.03), side, [0.18, 0.18], color))
    }
  if (bridge)
    for (const side of sides)
      pieces.push(piece(length / 2, top + 0.85, side, [length, 0.08, 0.1], { color: '#7a5532' }))
  return pieces
}

/** Some stones have sunk. */
function steppingStones({ top, length, width, piece, support }: Deck, r: () => number): Piece[] {
  const pieces: Piece[] = []
  for (let along = 0; along < length; along += 0.62) {
    if (r() < 0.08) continue
    const long = 0.55 + 0.06 * r()
    const thick = 0.35 + 0.1 * r()
    // Thickness varies but is taken downward from top, so that the stones stay level to within
    // 0.02.
    const height = top - thick / 2 + 0.04 * (r() - 0.5)
    const wide = width * (0.85 + 0.15 * r())
    const color = r() > 0.5 ? '#6f7466' : '#5f6a58'
    const turn = 0.08 * (r() - 0.5)
    pieces.push(
      piece(along + 0.31, height, 0, [long, thick, wide], { color, turn }),
      support(along + 0.31, top - thick, 0, [0.5, 0.7 * width], '#4d5448'),
    )
  }
  return pieces
}

/** Columns as cooled lava has them. */
function basaltColumns({ top, length, width, support }: Deck, r: () => number): Piece[] {
  const pieces: Piece[] = []
  for (let across = 0.17 - width / 2; across < width / 2; across += 0.3)
    for (let along = 0.17; along < length; along += 0.3) {
      const end = top + 0.06 * (r() - 0.5)
      const aside = across + 0.04 * (r() - 0.5)
      const color = r() > 0.5 ? '#2b2a2e' : '#36343a'
      // The cylinder is 0.17 in radius and 1 high, so a size of 1 across keeps its width and only
      // the height is stretched.
      pieces.push(support(along, end, aside, [1, 1], color))
    }
  return pieces
}

/** All that one walks on over water. */
export function addDecks(kit: LakeKit): void {
  const boxes: Piece[] = []
  const columns: Piece[] = []
  for (const [index, pier] of LAKE_PIERS.entries()) {
    const deck = deckOf(pier, kit)
    // Two layers of planks would flicker.
    const later = LAKE_PIERS.slice(index + 1)
    // Where piers overlap, the later one in the list keeps its pieces. The middle of a piece
    // decides for all of it, a long rail included. The filter runs after the deck is built, so
    // dropped pieces have taken their random draws too.
    const isOnTop = ({ at: [x, , z] }: Piece) =>
      !later.some(({ poly }) => pointInPolygon({ x: fromWorldX(x), y: fromWorldZ(z) }, poly))
    if (pier.kind === 'basalto') columns.push(...basaltColumns(deck, kit.r))
    else if (pier.kind === 'pedra') boxes.push(...steppingStones(deck, kit.r))
    else boxes.push(...woodenDeck(deck, pier.kind === 'ponte', kit.r).filter(isOnTop))
  }
  const material = kit.keep(new MeshLambertMaterial({ name: 'deck' }))
  addPieces(kit, new BoxGeometry(), material, boxes)
  addPieces(kit, new CylinderGeometry(0.17, 0.17, 1, 6), material, columns)
}
