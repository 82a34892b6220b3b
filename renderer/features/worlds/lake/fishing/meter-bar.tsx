import { clamp } from '#shared/numbers.ts'
import { Meter } from '#core/ui/play/meter.tsx'

interface MeterBarProps {
  label: string
  /** From 0 to 1. */
  value: number
  /** To be full is what the user should beware of. */
  full?: boolean
}

export function MeterBar({ label, value, full }: MeterBarProps) {
  const at = clamp(value, 0, 1)
  const isLow = full ? at >= 0.8 : at <= 0.2
  return <Meter thin label={label} value={at} tone={isLow ? 'var(--toy-red)' : undefined} />
}
