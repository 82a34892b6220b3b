// What stands on the farm's screen, a line for each: panels, things on the map, and what lies around the picture.
import type { ComponentType, ReactNode } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { Walker } from '#shared/world/room.ts'
import { FarmStatsCard } from '../../hud/stats-card.tsx'
import { FarmTestMenu } from '../../hud/test-menu.tsx'
import { FarmWallet } from '../../hud/wallet.tsx'
import { HeldTool } from '../../screen/hand/held-item.tsx'
import type { WorldPanels } from '../../screen/panels/open-panel.tsx'
import type { SeenWalker } from '../../screen/view/walker-layer.tsx'
import { FarmSigns } from '../signs/farm-signs.tsx'
import { SleepersNight } from '../signs/night.tsx'
import { OwlStory } from '../signs/owl-story.tsx'
import { PenSigns } from '../signs/pens.tsx'
import { FarmTooltips } from '../signs/tooltips.tsx'
import { FarmHand } from '../work/farm-hand.tsx'
import { FarmTools } from './farm-tools.tsx'

const InventoryPanel = lazily(async () => (await import('../../bag/inventory-panel.tsx')).InventoryPanel)

/** Each opens by `farm.open(id)`, over everything else. */
export const PANELS: WorldPanels = {
  auto: lazily(async () => (await import('../panels/battery-panel.tsx')).BatteryPanel),
  bag: InventoryPanel,
  barn: lazily(async () => (await import('../panels/barn-board.tsx')).BarnBoard),
  build: lazily(async () => (await import('../planner/build-planner.tsx')).BuildPlanner),
  chest: InventoryPanel,
  diary: lazily(async () => (await import('../diary/farm-diary.tsx')).FarmDiary),
  factory: lazily(async () => (await import('../panels/factory-panel.tsx')).FactoryPanel),
  house: lazily(async () => (await import('../panels/house-panel.tsx')).HousePanel),
  pin: lazily(async () => (await import('../panels/seeder-panels.tsx')).SeederPinPanel),
  silo: lazily(async () => (await import('../panels/seeder-panels.tsx')).SeederButtonPanel),
  visit: lazily(async () => (await import('../visits/visit-farm-panel.tsx')).VisitFarmPanel),
}

/** Over the picture, under the displays: signs, tooltips (see `screen/view/anchor.tsx`). They see `useWorldView`. */
export const ON_THE_MAP: readonly ComponentType[] = [FarmSigns, PenSigns, FarmTooltips]

/** Draws nothing, or what covers the screen: keys, talks, the sleeper's night. */
export const OVER_ALL: readonly ComponentType[] = [
  FarmHand,
  OwlStory,
  SleepersNight,
  lazily(async () => (await import('../visits/gift-bag-panel.tsx')).GiftBag),
]

/** In their corner of the picture; at the bottom only while the user may act. */
export const DISPLAYS: Record<'topLeft' | 'topRight' | 'bottom', readonly ComponentType[]> = {
  topLeft: [
    FarmStatsCard,
    lazily(async () => (await import('../visits/guests-panel.tsx')).GuestsPanel),
    FarmTestMenu,
  ],
  topRight: [FarmWallet],
  bottom: [FarmTools],
}

/** Over a pet, in a box of its size: the tool that it swings. */
export const overPet = (_walker: Walker, isMine: boolean, { left }: SeenWalker): ReactNode =>
  isMine && <HeldTool left={left} />
