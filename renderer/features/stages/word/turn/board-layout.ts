import type { Size } from '#core/ui/play/use-element-size.ts'

// A card's measures, as watch-view.css draws it.
const GAP_PX = 14
const SIDES_PX = 28
const ENDS_PX = 42
const TILE_WITH_GAP = 1.12
/** Six rows and the pet. */
const CARD_HEIGHT_TILES = 8.22
const TILE_PX = { min: 18, max: 64 }

/** The number of columns that gives the largest tiles. */
export function boardLayout(cards: number, letters: number, { width, height }: Size) {
  let best = { columns: 1, tile: -Infinity }
  for (let columns = 1; columns <= Math.max(1, cards); columns++) {
    const rows = Math.max(1, Math.ceil(cards / columns))
    const cellWidth = (width - GAP_PX * (columns - 1)) / columns
    const cellHeight = (height - GAP_PX * (rows - 1)) / rows
    const tile = Math.min(
      (cellWidth - SIDES_PX) / (TILE_WITH_GAP * letters),
      (cellHeight - ENDS_PX) / CARD_HEIGHT_TILES,
      TILE_PX.max,
    )
    if (tile > best.tile + 0.5) best = { columns, tile }
  }
  return { columns: best.columns, tile: Math.max(TILE_PX.min, Math.floor(best.tile)) }
}

/** The smallest cards may not fit side by side: then some go below, where the wheel reaches them. */
export function columnsThatFit(tile: number, letters: number, width: number): number {
  const cardWidth = tile * TILE_WITH_GAP * letters + SIDES_PX
  return Math.max(1, Math.floor((width + GAP_PX) / (cardWidth + GAP_PX)))
}
