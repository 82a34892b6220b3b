/** The power-ups' pictures, in a square of 128: painted on the board's pickups, and drawn on the HUD's badges. */
import type { BomberPowerup } from '#shared/party/bomber-rules.ts'

/**
 * One path of a picture. `d` is SVG path data in the square's own units, from 0 to 128.
 */
export interface Stroke {
  d: string
  color: string
  /** Of a line; without it, the shape is filled. */
  width?: number
  /**
   * From 0 to 1, and fully opaque when left out.
   */
  opacity?: number
  /** Too small for a badge. */
  fine?: boolean
}

/**
 * `strokes` are painted in their order over the `tile` colour, so what lies in front has to come
 * later.
 */
export interface PowerArt {
  tile: string
  strokes: Stroke[]
}

const WHITE = '#fff'
const BLACK = '#14141c'
/**
 * Two half arcs, out from the leftmost point and back: `oval(58, 72, 30)` runs from 28 to 88 and
 * returns. One arc could not do it, since SVG draws nothing for an arc that ends where it starts.
 * Without `ry` it is a circle.
 */
const oval = (x: number, y: number, rx: number, ry = rx) =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0z`

/**
 * Shared by `bpass` and `wpass`, where it comes last, at full opacity over a faded obstacle.
 */
const ARROW = { d: 'M26 68H100M82 50L101 68L82 86', color: WHITE, width: 10 }
/**
 * Only the outline, because the board and the badges colour it differently.
 */
const HEART = 'M64 104C14 70 18 30 44 30C54 30 61 36 64 44C67 36 74 30 84 30C110 30 114 70 64 104z'

/**
 * The `Record` type demands a picture for each power-up, so a new key does not compile until it is
 * drawn here.
 */
const POWER_ART: Record<BomberPowerup, PowerArt> = {
  bomb: {
    tile: '#2f6bff',
    strokes: [
      { d: 'M72 48Q78 28 92 30', color: '#f3e3c0', width: 7 },
      { d: oval(58, 72, 30), color: BLACK },
      { d: oval(47, 61, 7), color: WHITE, fine: true },
      { d: oval(95, 29, 9), color: '#ffd23f' },
      { d: 'M90 98H110M100 88V108', color: WHITE, width: 7, fine: true },
    ],
  },
  fire: {
    tile: '#ff3d2e',
    strokes: [
      {
        d: 'M66 18C70 42 96 52 96 78A32 31 0 0 1 32 78C32 64 40 56 45 46C48 54 51 57 55 58C53 42 57 28 66 18z',
        color: '#ffd23f',
      },
      { d: oval(64, 86, 14, 18), color: '#ff8a1a', fine: true },
    ],
  },
  speed: {
    tile: '#22c55e',
    strokes: [
      { d: 'M48 28H76V56L98 64Q108 68 108 78V86H48z', color: WHITE },
      { d: 'M20 44H38M20 76H38', color: WHITE, width: 7 },
      { d: 'M16 60H38', color: WHITE, width: 7, fine: true },
      { d: [57, 78, 99].map((x) => oval(x, 97, 9)).join(''), color: BLACK, fine: true },
    ],
  },
  kick: {
    tile: '#ff9f1a',
    strokes: [
      { d: 'M34 24H70V60L94 68Q106 73 106 86V100H34z', color: '#6b3410' },
      { d: 'M36 97H104', color: WHITE, width: 8, fine: true },
    ],
  },
  glove: {
    tile: '#ec4899',
    strokes: [
      {
        d: 'M44 48Q44 24 68 24H76Q98 24 98 48V66Q98 86 78 86H62Q44 86 44 66zM50 91H92V107H50z',
        color: WHITE,
      },
      { d: 'M46 72L32 52', color: WHITE, width: 18 },
      { d: 'M59 32V52M71 30V52M83 32V52', color: '#ec4899', width: 4, fine: true },
    ],
  },
  remote: {
    tile: '#475569',
    strokes: [
      { d: 'M76 48L86 20', color: '#e2e8f0', width: 7 },
      { d: 'M48 44H80Q88 44 88 52V100Q88 108 80 108H48Q40 108 40 100V52Q40 44 48 44z', color: '#e2e8f0' },
      { d: oval(64, 67, 13), color: '#ef2b2b' },
      { d: 'M53 94H75', color: BLACK, width: 7, fine: true },
    ],
  },
  heart: {
    tile: '#fda4af',
    strokes: [
      { d: HEART, color: '#e11d48' },
      { d: oval(43, 48, 7), color: WHITE },
    ],
  },
  bpass: {
    tile: '#14b8a6',
    strokes: [
      { d: oval(62, 68, 33), color: BLACK, opacity: 0.55 },
      { d: 'M78 36Q84 22 94 24', color: BLACK, width: 6, opacity: 0.55, fine: true },
      ARROW,
    ],
  },
  wpass: {
    tile: '#a16207',
    strokes: [
      { d: 'M30 32H98V102H30z', color: '#ff9a55', opacity: 0.6 },
      {
        d: 'M32 55H96M32 79H96M64 34V55M48 55V79M64 79V100',
        color: '#4a220a',
        width: 4,
        opacity: 0.6,
        fine: true,
      },
      ARROW,
    ],
  },
  skull: {
    tile: '#4c1d95',
    strokes: [
      { d: oval(64, 56, 35, 32), color: '#f8f5ff' },
      { d: 'M44 74H84V104H44z', color: '#f8f5ff' },
      { d: oval(50, 58, 10) + oval(78, 58, 10), color: BLACK },
      { d: 'M64 69L70 81H58z', color: BLACK, fine: true },
      { d: 'M54 92V103M64 92V103M74 92V103', color: BLACK, width: 3, fine: true },
    ],
  },
}

/**
 * The badge's heart is white on red and goes without the white shine, which would not show on it.
 * The other entries are the very objects of `POWER_ART`, so a change to one shows in both places.
 */
export const BADGE_ART: typeof POWER_ART = {
  ...POWER_ART,
  heart: { tile: '#e11d48', strokes: [{ d: HEART, color: WHITE }] },
}

/**
 * Paints in fixed units without scaling, so the canvas has to be 128 wide and high. Strokes marked
 * `fine` are drawn here like the rest. The pen must come at full opacity, since the background is
 * filled before `globalAlpha` is first set.
 */
export function drawBomberItemIcon(pen: CanvasRenderingContext2D, key: BomberPowerup): void {
  const { tile, strokes } = POWER_ART[key]
  // To the very corners: what is left unpainted shows black on the tile.
  pen.fillStyle = WHITE
  pen.fillRect(0, 0, 128, 128)
  pen.fillStyle = tile
  pen.beginPath()
  // Runs from 10 to 118, which leaves a white frame 10 wide.
  pen.roundRect(10, 10, 108, 108, 18)
  pen.fill()
  pen.lineCap = pen.lineJoin = 'round'
  for (const { d, color, width, opacity = 1 } of strokes) {
    // Set for every stroke, or a faded one would fade those after it: in `wpass` the arrow has to
    // return from 0.6 to 1.
    pen.globalAlpha = opacity
    pen.fillStyle = pen.strokeStyle = color
    pen.lineWidth = width ?? 1
    // A width of 0 counts as none and fills the shape, so the fallback of 1 above is never seen.
    if (width) pen.stroke(new Path2D(d))
    else pen.fill(new Path2D(d))
  }
}
