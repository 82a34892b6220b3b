import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { OrNothing } from '#core/ui/loading/or-nothing.tsx'
import { Place } from '#core/ui/places.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { levelProgress } from '#shared/levels.ts'
import { clamp } from '#shared/numbers.ts'
import type { Pet } from '#shared/pet/records.ts'
import './bars.css'

/** Red at 0, green at 100. */
export const needColor = (value: number): string => `hsl(${Math.round(clamp(value, 0, 100) * 1.2)} 72% 46%)`

export function MiniBar({ value, label }: { value: number; label: string }) {
  return (
    <span className="mini-bar" title={`${label}: ${value}%`}>
      <Meter thin label={`${label} ${value}%`} value={value} max={100} tone={needColor(value)} />
    </span>
  )
}

interface NeedBarProps {
  label: string
  icon: IconName
  value: number
  /** In place of the value. */
  text?: string
}

export function NeedBar({ label, icon, value, text }: NeedBarProps) {
  return (
    <div className="meter-row need-bar" title={`${label}: ${text ?? `${value}%`}`}>
      <Icon name={icon} size={14} />
      <span className="need-label">{label}</span>
      <Meter label={label} value={value} max={100} tone={needColor(value)} />
      <span className="need-value">{text ?? value}</span>
    </div>
  )
}

const XP_TONE = 'var(--toy-violet)'

/** The pet's own, and under it those of its trades in the worlds. */
export function PetXpBar({ pet }: { pet: Pet }) {
  const { have, span } = levelProgress(pet)
  const title = `${have} de ${span} XP para o próximo nível`
  return (
    <>
      <div className="meter-row xp-bar" title={title}>
        <Tag tone={XP_TONE}>Nível {pet.level}</Tag>
        <Meter label={title} value={have} max={span} tone={XP_TONE} />
        <span>
          {have}/{span} XP
        </span>
      </div>
      <div className="trades-room">
        <OrNothing>
          <Place name="petXpBars" />
        </OrNothing>
      </div>
    </>
  )
}
