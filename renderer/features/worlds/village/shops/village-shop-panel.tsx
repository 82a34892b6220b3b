import { type ComponentType, createElement, useEffect } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { useEvery } from '#core/ui/play/time.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { type ShopId, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { MuseumPanel } from '../../farm/panels/museum-panel.tsx'
import { EspigasChip } from '../../screen/panels/espigas.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { SheetTitle } from '../../screen/panels/sheet-title.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { AnimalShopPanel, PharmacyPanel } from './animal-shop.tsx'
import { CarpenterPanel } from './carpenter.tsx'
import { CashDeskPanel } from './cash-desk.tsx'
import type { VillageShopProps } from './index.ts'
import { KeeperPortrait } from './keeper-portrait.tsx'
import { SeedHousePanel } from './seed-house.tsx'
import { SmithPanel } from './smithy.tsx'
import './shops.css'

const RELOAD_MS = 15_000

const BuildPlanner = lazily(async () => (await import('../../farm/planner/build-planner.tsx')).BuildPlanner)

const COUNTERS: Record<ShopId, ComponentType<{ s: FarmState }>> = {
  sementes: SeedHousePanel,
  caixa: CashDeskPanel,
  ferreiro: SmithPanel,
  animais: AnimalShopPanel,
  farmacia: PharmacyPanel,
  marceneiro: CarpenterPanel,
  museu: MuseumPanel,
}

/** What a shop has on its counter. While a building waits for its place, the farm's map lies there instead. */
export function VillageShopPanel({ id, onClose }: VillageShopProps) {
  const s = useFarm(({ s }) => s)
  const isPlanning = useFarm(({ ui }) => ui === 'build')
  useEffect(() => void farm.load(), [])
  // Only the server counts how long a forge takes, and each midnight it hangs up other orders: one that still showed
  // the old ones would deliver what nobody meant.
  useEvery(RELOAD_MS, () => void farm.load())
  if (!s) return null
  if (isPlanning) {
    const close = () => farm.open(null)
    return (
      <FailsAlone label="mapa da fazenda" onClose={close}>
        <BuildPlanner onClose={close} />
      </FailsAlone>
    )
  }
  const { name, keeper } = VILLAGE_SHOPS.find((shop) => shop.id === id)!
  return (
    <FarmSheet
      mood="village"
      className="shop"
      label={name}
      title={
        <SheetTitle art={<KeeperPortrait id={id} />} sub={keeper}>
          {name}
        </SheetTitle>
      }
      headEnd={<EspigasChip amount={s.espigas} />}
      onClose={onClose}
      size="lg"
    >
      {createElement(COUNTERS[id], { s })}
    </FarmSheet>
  )
}
