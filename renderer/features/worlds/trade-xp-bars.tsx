import { useEffect } from 'react'
import { Meter } from '#core/ui/play/meter.tsx'
import { levelProgress } from '#shared/levels.ts'
import { farmLevelProgress } from '#shared/world/farm/levels.ts'
import { load as loadFishing, useFishing } from './lake/fishing/store.ts'
import { useFarm } from './stores/farm.ts'
import { load as loadFarm } from './stores/farm-request.ts'
import './trade-xp-bars.css'

/** How far the user got as an angler and as a farmer. Each shows once it is known. */
export function TradeXpBars() {
  return (
    <div className="trade-xp-bars">
      <FishingXpBar />
      <FarmerXpBar />
    </div>
  )
}

interface TradeXpBarProps {
  label: string
  title: string
  have: number
  span: number
  tone: string
}

function TradeXpBar({ label, title, have, span, tone }: TradeXpBarProps) {
  return (
    <div title={title}>
      {label}
      <Meter thin label={title} value={have} max={span} tone={tone} />
    </div>
  )
}

function FishingXpBar() {
  const state = useFishing(({ state }) => state)
  useEffect(() => {
    if (!useFishing.getState().state) void loadFishing()
  }, [])
  if (!state) return null
  const { level = 1 } = state
  const { have, span } = levelProgress(state)
  const title = `Pesca: ${have} de ${span} XP para o nível ${level + 1}`
  return <TradeXpBar label={`Pesqueiro nv. ${level}`} tone="var(--toy-blue)" {...{ title, have, span }} />
}

function FarmerXpBar() {
  // During a visit the farm on screen is somebody else's.
  const state = useFarm(({ vis, s, gs }) => (vis ? gs : s))
  useEffect(() => {
    if (!useFarm.getState().s) void loadFarm()
  }, [])
  if (!state) return null
  const { level } = state
  const progress = farmLevelProgress(state)
  const { have, span } = progress ?? { have: 1, span: 1 }
  const goal = progress ? `${have} de ${span} XP para o nível ${level + 1}` : 'nível máximo'
  return (
    <TradeXpBar
      label={`Fazendeiro nv. ${level}`}
      title={`Fazendeiro: ${goal}`}
      tone="var(--toy-green)"
      {...{ have, span }}
    />
  )
}
