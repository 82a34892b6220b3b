import { Field, Slider } from '#core/ui/controls/controls.tsx'
import type { MicSettings } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { NOISE_MODES, type NoiseMode } from './audio-tables.ts'

interface NoiseFieldsProps {
  settings: Pick<MicSettings, 'noise' | 'noiseStrength'>
  onChange: (change: Partial<AudioConfig>) => void
  /** Says what each choice does. */
  explained?: boolean
}

/** How the noise around the voice is taken away, and how much of it. */
export function NoiseFields({ settings: { noise, noiseStrength }, onChange, explained }: NoiseFieldsProps) {
  return (
    <>
      <Field label="Supressão de ruído">
        <select
          className="input"
          value={noise}
          onChange={(event) => onChange({ noiseSuppressionMode: event.currentTarget.value as NoiseMode })}
        >
          {NOISE_MODES.map(({ id, title }) => (
            <option key={id} value={id}>
              {title}
            </option>
          ))}
        </select>
      </Field>
      {explained && (
        <small className="muted">{NOISE_MODES.find(({ id }) => id === noise)?.description}</small>
      )}
      {noise === 'ai' && (
        <Field
          label="Intensidade da supressão"
          hint={explained && 'diminua se a voz falhar em falas muito baixas'}
        >
          <Slider
            value={noiseStrength}
            min={0}
            max={100}
            step={5}
            format={(value) => `${value}%`}
            onChange={(noiseSuppressionStrength) => onChange({ noiseSuppressionStrength })}
          />
        </Field>
      )}
    </>
  )
}
