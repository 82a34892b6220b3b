import type { CSSProperties } from 'react'
import { useRange } from '#core/ui/controls/controls.tsx'
import { clamp } from '#shared/numbers.ts'
import { useTestedLevel } from './use-mic-test.ts'
import './sensitivity-bar.css'

/** Silence of −100 dBFS and below is 0, the loudest 100. */
export const levelToPercent = (level: number): number => clamp(level + 100, 0, 100)

interface SensitivityBarProps {
  /** In dBFS. */
  threshold: number
  /** The gate finds the threshold itself. */
  auto: boolean
  onChange: (threshold: number) => void
}

/** The microphone's level against what it takes to be heard. */
export function SensitivityBar({ threshold, auto, onChange }: SensitivityBarProps) {
  const range = useRange(threshold, onChange)
  const level = useTestedLevel((now) => now)
  const at = levelToPercent(auto && level ? level.threshold : threshold)
  const style = {
    '--threshold': `${at}%`,
    '--level': `${level ? levelToPercent(level.level) : 0}%`,
  } as CSSProperties
  return (
    <div className="sensitivity-bar" style={style}>
      <span className="sensitivity-level" />
      {auto ? (
        <span className="sensitivity-marker" title="Limiar automático" />
      ) : (
        <input
          min={-100}
          max={0}
          step={1}
          {...range}
          aria-label="Sensibilidade de entrada"
          aria-valuetext={`${threshold} dB`}
        />
      )}
    </div>
  )
}

/** Says whether the microphone is open now. */
export function TransmittingText({ closed = 'Em silêncio' }: { closed?: string }) {
  return useTestedLevel((level) => level?.open) ? 'Transmitindo' : closed
}
