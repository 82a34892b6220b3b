/*
 * Draws the HP and MP of a battle profile as two labelled meters. The helpers supply the current
 * points for bar and numbers, while the HP colour follows `hpPct`: 50 gives hue 60, a yellow
 * halfway between red and green.
 */
import { Meter } from '#core/ui/play/meter.tsx'
import type { BattleProfile } from '#shared/battle/records.ts'
import { hpPoints, mpPoints } from '#shared/battle/vitals.ts'
import { clamp } from '#shared/numbers.ts'
import './battle-vitals.css'

/**
 * Fixed, unlike the HP colour, which changes with what is left.
 */
const MP_COLOR = '#3b82f6'

/** Red at 0, green at 100. */
export const hpColor = (pct: number): string => `hsl(${Math.round(clamp(pct, 0, 100) * 1.2)} 70% 45%)`

interface BattleMeterProps {
  label: string
  now: number
  max: number
  color: string
  /** Without the numbers, which its title still tells. */
  compact?: boolean
}

/**
 * The title repeats label and numbers, so a compact meter can still be read by pointing at it.
 */
export const BattleMeter = ({ label, now, max, color, compact }: BattleMeterProps) => (
  <div className="meter-row" title={`${label}: ${now}/${max}`}>
    <b>{label}</b>
    <Meter label={label} value={now} max={max} tone={color} />
    {!compact && (
      <span>
        {now}/{max}
      </span>
    )}
  </div>
)

export const BattleVitals = ({ profile, compact }: { profile: BattleProfile; compact?: boolean }) => (
  <div className="battle-vitals">
    <BattleMeter
      label="HP"
      now={hpPoints(profile)}
      max={profile.maxHp}
      color={hpColor(profile.hpPct)}
      compact={compact}
    />
    <BattleMeter label="MP" now={mpPoints(profile)} max={profile.maxMp} color={MP_COLOR} compact={compact} />
  </div>
)
