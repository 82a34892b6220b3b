import type { Disc, Point } from '#shared/world/geometry.ts'
import { playBlockedSound } from '../../sounds/farm-sounds.ts'
import { showHint } from '../view/feedback.ts'

/** Beyond the piece's own edge. */
const REACH = 18
/** A piece right ahead counts as so much nearer than one beside the pet. */
const AHEAD = 12

/** The piece of debris, or the rock, that a blow would meet; `heading` is a unit vector. */
export function aimAtPiece<Piece extends Disc & { id: number }>(
  pieces: readonly Piece[],
  gone: ReadonlySet<number>,
  me: Point,
  heading: Point,
): Piece | undefined {
  let best: Piece | undefined
  let least = Infinity
  for (const piece of pieces) {
    const [dx, dy] = [piece.x - me.x, piece.y - me.y]
    const away = Math.hypot(dx, dy)
    if (away > piece.r + REACH || gone.has(piece.id)) continue
    const score = away - piece.r - (AHEAD * (dx * heading.x + dy * heading.y)) / Math.max(1, away)
    if (score >= least) continue
    least = score
    best = piece
  }
  return best
}

const HINT_EVERY_MS = 1200

/** A blow that meets nothing. A newcomer clicks on what is far away, and mustn't wait for the pet to go there. */
export function strikeNothing(idleMs: number): void {
  playBlockedSound()
  if (idleMs > HINT_EVERY_MS) showHint('Longe demais: ande com W A S D até encostar e use de novo.')
}
