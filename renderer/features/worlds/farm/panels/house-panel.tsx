import type { ComponentType } from 'react'
import { serverNow } from '#features/pet/world/index.ts'
import { type FarmFestival, farmFestivalAt } from '#shared/world/farm/calendar.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { FridgePanel } from './fridge-panel.tsx'
import { AlmanacPage, CalendarPage, RadioPage, TablePage } from './house-pages.tsx'
import { StovePage } from './stove-page.tsx'

export interface HousePageProps {
  s: FarmState
  now: number
  festival: FarmFestival | null
  onClose: () => void
}

const PAGES: Record<ReturnType<typeof useFarmScene.getState>['houseTab'], ComponentType<HousePageProps>> = {
  fogao: StovePage,
  radio: RadioPage,
  calendario: CalendarPage,
  estante: AlmanacPage,
  geladeira: FridgePanel,
  mesa: TablePage,
}

/** The piece of furniture that the pet stands at. */
export function HousePanel({ onClose }: { onClose: () => void }) {
  const s = useFarm(({ s }) => s)
  const Page = PAGES[useFarmScene(({ houseTab }) => houseTab)]
  if (!s) return null
  const now = serverNow()
  return <Page {...{ s, now, onClose }} festival={farmFestivalAt(now)} />
}
