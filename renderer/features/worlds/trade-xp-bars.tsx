import { useEffect } from 'react'
import { Meter } from '#core/ui/play/meter.tsx'
import { FARM_MAX_LEVEL, farmXpForLevel } from '#shared/world/farm/levels.ts'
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
  progress: number
  span: number
  tone: string
}

function TradeXpBar({ label, title, progress, span, tone }: TradeXpBarProps) {
  return (
    <div title={title}>
      {label}
      <Meter thin label={title} value={progress} max={span} tone={tone} />
    </div>
  )
}

function FishingXpBar() {
  const state = useFishing(({ state }) => state)
  useEffect(() => {
    if (!useFishing.getState().state) void loadFishing()
  }, [])
  if (!state) return null
  const { level = 1, xp, levelXp, nextLevelXp } = state
  const span = Math.max(1, nextLevelXp - levelXp)
  const progress = xp - levelXp
  const title = `Pesca: ${progress} de ${span} XP para o nível ${level + 1}`
  return <TradeXpBar label={`Pesqueiro nv. ${level}`} tone="var(--toy-blue)" {...{ title, progress, span }} />
}

function FarmerXpBar() {
  // During a visit the farm on screen is somebody else's.
  const state = useFarm(({ vis, s, gs }) => (vis ? gs : s))
  useEffect(() => {
    if (!useFarm.getState().s) void loadFarm()
  }, [])
  if (!state) return null
  const { level, xp } = state
  const bar = { label: `Fazendeiro nv. ${level}`, tone: 'var(--toy-green)' }
  if (level >= FARM_MAX_LEVEL)
    return <TradeXpBar {...bar} title="Fazendeiro: nível máximo" progress={1} span={1} />
  const from = farmXpForLevel(level)
  const span = Math.max(1, farmXpForLevel(level + 1) - from)
  const progress = Math.max(0, xp - from)
  const title = `Fazendeiro: ${progress} de ${span} XP para o nível ${level + 1}`
  return <TradeXpBar {...bar} {...{ title, progress, span }} />
}
