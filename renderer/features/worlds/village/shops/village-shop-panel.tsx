import { type ComponentType, createElement } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { type ShopId, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { MuseumPanel } from '../../farm/panels/museum-panel.tsx'
import { EspigasChip } from '../../screen/panels/espigas.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import type { VillageShopProps } from './index.ts'

const BuildPlanner = lazily(async () => (await import('../../farm/planner/build-planner.tsx')).BuildPlanner)

const COUNTERS: Partial<Record<ShopId, ComponentType<{ s: FarmState }>>> = {
  museu: MuseumPanel,
}

/** What a shop has on its counter. While a building waits for its place, the farm's map lies there instead. */
export function VillageShopPanel({ id, onClose }: VillageShopProps) {
  const s = useFarm(({ s }) => s)
  const isPlanning = useFarm(({ ui }) => ui === 'build')
  if (!s) return null
  if (isPlanning) return <BuildPlanner onClose={() => farm.open(null)} />
  const { name, keeper } = VILLAGE_SHOPS.find((shop) => shop.id === id)!
  const Counter = COUNTERS[id]
  return (
    <FarmSheet
      mood="village"
      title={name}
      sub={keeper}
      headEnd={<EspigasChip amount={s.espigas} />}
      onClose={onClose}
      size="lg"
    >
      {Counter && createElement(Counter, { s })}
    </FarmSheet>
  )
}
