import { NOISE_MODES, type NoiseMode } from './audio-tables.ts'

interface NoiseSelectProps {
  id?: string
  value: NoiseMode
  onChange: (mode: NoiseMode) => void
}

export const NoiseSelect = ({ id, value, onChange }: NoiseSelectProps) => (
  <select
    id={id}
    className="input"
    value={value}
    onChange={(event) => onChange(event.currentTarget.value as NoiseMode)}
  >
    {NOISE_MODES.map((mode) => (
      <option key={mode.id} value={mode.id}>
        {mode.title}
      </option>
    ))}
  </select>
)
