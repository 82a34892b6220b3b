import { round2 } from '#shared/numbers.ts'
import { type RoomSlot, slotPlace } from '#shared/pet/furniture/slots.ts'
import { ITEM_SCALE } from '#shared/pet/placement.ts'
import { type PlacedItem, type RoomCamera, roomSize, roomViewport } from '#shared/pet/room.ts'

/** Where each slot's items are drawn. For floors and wallpapers it is the middle of their band. */
export const SLOT_ANCHOR: Record<RoomSlot, { x: number; y: number }> = {
  tapete: { x: 120, y: 133 },
  assento: { x: 50, y: 146 },
  mesa: { x: 120, y: 142 },
  canto: { x: 211, y: 146 },
  parede: { x: 60, y: 40 },
  janela: { x: 179, y: 39 },
  teto: { x: 120, y: 0 },
  piso: { x: 120, y: 127 },
  papel: { x: 120, y: 52 },
}

/** It spans the room, so it is never moved sideways. */
export const LIGHT_STRING = 'luzinhas'

export interface RoomViewBox {
  x: number
  y: number
  w: number
  h: number
  aspect: 'xMidYMid meet' | 'xMidYMax slice'
}

/** With `fit` the whole room, whatever the camera says. A layer over the scene needs the same box to line up. */
export function roomViewBox(size = 0, view?: Partial<RoomCamera> | null, fit = false): RoomViewBox {
  if (fit) {
    const { w, h } = roomSize(size)
    return { x: 0, y: 0, w, h, aspect: 'xMidYMid meet' }
  }
  const { x, y, w, h } = roomViewport(size, view)
  return { x, y, w, h, aspect: 'xMidYMax slice' }
}

/** Carries a drawing from its slot's anchor to its place, and scales it about that point. */
export function roomItemTransform(
  piece: Pick<PlacedItem, 'slot' | 'item' | 'x' | 'y' | 's'>,
): string | undefined {
  // A newer server may know a slot that this version doesn't.
  const anchor = SLOT_ANCHOR[piece.slot]
  if (!anchor) return undefined
  const x = piece.item === LIGHT_STRING ? anchor.x : piece.x
  const scale = Math.min(piece.s ?? 1, ITEM_SCALE.max)
  if (scale !== 1) return `translate(${x} ${piece.y}) scale(${scale}) translate(${-anchor.x} ${-anchor.y})`
  const [dx, dy] = [round2(x - anchor.x), round2(piece.y - anchor.y)]
  return dx || dy ? `translate(${dx} ${dy})` : undefined
}

/** Back to front: what stands on the floor hides what hangs, whatever their `z`. */
export function roomDrawOrder<Piece extends Pick<PlacedItem, 'slot' | 'z'>>(
  pieces: readonly Piece[],
): Piece[] {
  const group = ({ slot }: Piece) => (slotPlace(slot) === 'floor' ? 1 : 0)
  return pieces.toSorted((a, b) => group(a) - group(b) || a.z - b.z)
}
