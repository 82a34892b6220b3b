import { type ComponentType, createElement } from 'react'
import type { FarmState } from '#shared/world/farm/state.ts'
import { type ShopId, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { MuseumPanel } from '../../farm/panels/museum-panel.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { useFarm } from '../../stores/farm.ts'
import type { VillageShopProps } from './index.ts'

const COUNTERS: Partial<Record<ShopId, ComponentType<{ s: FarmState }>>> = {
  museu: MuseumPanel,
}

export function VillageShopPanel({ id, onClose }: VillageShopProps) {
  const s = useFarm(({ s }) => s)
  const { name, keeper } = VILLAGE_SHOPS.find((shop) => shop.id === id)!
  const Counter = COUNTERS[id]
  if (!s) return null
  return (
    <FarmSheet title={name} sub={keeper} mood="village" size="lg" onClose={onClose}>
      {Counter && createElement(Counter, { s })}
    </FarmSheet>
  )
}
