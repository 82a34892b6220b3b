import type { ComponentProps, ReactNode } from 'react'
import { ItemSlot } from '#core/ui/play/items.tsx'
import { CROP_QUALITIES } from '#shared/world/farm/goods/crops.ts'
import { farmItemName, type ItemSlot as Held, type ItemStack } from '#shared/world/farm/goods/items.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { isFarmTool, toolName } from '#shared/world/farm/tools.ts'
import { ItemIcon } from '../icons/item-icon.tsx'
import { QualityStar } from '../icons/marks.tsx'

type Tools = Pick<FarmState, 'tools'>

export const tierOf = ({ tools }: Tools, id: string): number => (isFarmTool(id) ? tools[id] : 0)

/** "Enxada de cobre", "Tomate (ouro)". */
export function itemLabel(state: Tools, { id, q }: ItemStack): string {
  if (isFarmTool(id)) return toolName(id, state.tools[id])
  return q ? `${farmItemName(id)} (${CROP_QUALITIES[q]})` : farmItemName(id)
}

interface BagSlotProps extends ComponentProps<typeof ItemSlot> {
  held: Held
  /** Whose tools are in it. */
  state: Tools
  size?: number
  /** In an empty place. */
  empty?: ReactNode
}

/** A place in a bag, a chest or the tool bar, with what lies in it. */
export function BagSlot({ held, state, size = 34, empty, children, ...rest }: BagSlotProps) {
  return (
    <ItemSlot
      count={held && held.n > 1 && held.n}
      mark={held?.q ? <QualityStar q={held.q} /> : null}
      {...rest}
    >
      {held ? <ItemIcon id={held.id} tier={tierOf(state, held.id)} size={size} /> : empty}
      {children}
    </ItemSlot>
  )
}
