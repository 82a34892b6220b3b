import { memo, useId } from 'react'
import { findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import type { RoomSlot } from '#shared/pet/furniture/slots.ts'
import { BandClip } from './blocks/bands.tsx'
import type { RoomDrawer } from './drawer.ts'
import { FLOOR_ART } from './floors/table.ts'
import { CEILING_ART } from './items/ceilings/table.ts'
import { CORNER_ART } from './items/corners/table.ts'
import { RUG_ART } from './items/rugs/table.ts'
import { SEAT_ART } from './items/seats/table.ts'
import { TABLE_ART } from './items/tables/table.ts'
import { WALL_ART } from './items/walls/table.ts'
import { WINDOW_ART } from './items/windows/table.ts'
import { WALLPAPER_ART } from './wallpapers/table.ts'
import './room.css'

interface SlotDrawers {
  table: Partial<Record<string, RoomDrawer>>
  /** Stands in for an item that a record has put into another slot than its own. */
  plain: string
}

const SLOT_DRAWERS: Record<RoomSlot, SlotDrawers> = {
  tapete: { table: RUG_ART, plain: 'tapete-redondo' },
  assento: { table: SEAT_ART, plain: 'sofa' },
  mesa: { table: TABLE_ART, plain: 'mesinha' },
  canto: { table: CORNER_ART, plain: 'vaso-planta' },
  parede: { table: WALL_ART, plain: 'quadro-paisagem' },
  janela: { table: WINDOW_ART, plain: 'janela' },
  teto: { table: CEILING_ART, plain: 'pendente' },
  piso: { table: FLOOR_ART, plain: 'piso-madeira' },
  papel: { table: WALLPAPER_ART, plain: 'papel-rasgado' },
}

export interface RoomItemArtProps {
  slot: RoomSlot
  item: string
  variant: string
  /** Replaces the variant's third colour. */
  tint?: string
}

/** One item of the catalogue, in room units. Memoised: dragging one piece must not rebuild a floor. */
export const RoomItemArt = memo(function RoomItemArt({ slot, item, variant, tint }: RoomItemArtProps) {
  const uid = useId()
  const colors = findFurnitureVariant(item, variant)?.c
  const drawers = SLOT_DRAWERS[slot]
  const Drawer = drawers && (drawers.table[item] ?? drawers.table[drawers.plain])
  if (!colors || !Drawer) return null

  // The key restarts the loops, which two items of one drawer would otherwise hand on to each other.
  const drawing = (
    <Drawer key={item} c={[colors[0], colors[1], tint || colors[2]]} uid={uid} variant={variant} />
  )
  if (slot !== 'piso' && slot !== 'papel') return drawing
  return (
    <BandClip slot={slot} uid={uid}>
      {drawing}
    </BandClip>
  )
})
