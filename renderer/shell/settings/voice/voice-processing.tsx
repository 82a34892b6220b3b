import { Field, Slider, Toggle } from '#core/ui/controls.tsx'
import { resolveAudioProfile } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { applyProcessingChange } from './audio-settings.ts'
import { INPUT_PROFILES, NOISE_MODES } from './audio-tables.ts'
import { NoiseSelect } from './noise-select.tsx'

export function VoiceProcessing({ audio }: { audio: AudioConfig }) {
  const { noise, noiseStrength, echoCancellation, autoGainControl } = resolveAudioProfile(audio)
  const profile = INPUT_PROFILES.find(({ value }) => value === audio.inputProfile)
  return (
    <>
      <h3 className="settings-title">Processamento de voz</h3>
      {audio.inputProfile !== 'custom' && (
        <p className="settings-note">
          Definido pelo perfil “{profile?.label}”. Alterar qualquer opção abaixo muda para Personalizado.
        </p>
      )}
      <div className="card">
        <Field label="Supressão de ruído">
          <NoiseSelect
            value={noise}
            onChange={(noiseSuppressionMode) => applyProcessingChange({ noiseSuppressionMode })}
          />
        </Field>
        <small className="muted">{NOISE_MODES.find(({ id }) => id === noise)?.description}</small>
        {noise === 'ai' && (
          <Field label="Intensidade da supressão" hint="diminua se a voz falhar em falas muito baixas">
            <Slider
              value={noiseStrength}
              min={0}
              max={100}
              step={5}
              format={(value) => `${value}%`}
              onChange={(noiseSuppressionStrength) => applyProcessingChange({ noiseSuppressionStrength })}
            />
          </Field>
        )}
        <Toggle
          checked={echoCancellation}
          onChange={(on) => applyProcessingChange({ echoCancellation: on })}
          label="Cancelamento de eco"
          description="Evita que o som das caixas volte pelo microfone. Com fones de ouvido quase não faz diferença."
        />
        <Toggle
          checked={autoGainControl}
          onChange={(on) => applyProcessingChange({ autoGainControl: on })}
          label="Controle automático de ganho"
          description="Iguala o volume da sua voz quando você se afasta ou se aproxima do microfone."
        />
      </div>
    </>
  )
}
