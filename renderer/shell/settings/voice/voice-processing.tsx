import { Toggle } from '#core/ui/controls/controls.tsx'
import { resolveAudioProfile } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { applyProcessingChange } from './audio-settings.ts'
import { INPUT_PROFILES } from './audio-tables.ts'
import { NoiseFields } from './noise-fields.tsx'

export function VoiceProcessing({ audio }: { audio: AudioConfig }) {
  const settings = resolveAudioProfile(audio)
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
        <NoiseFields settings={settings} onChange={applyProcessingChange} explained />
        <Toggle
          checked={settings.echoCancellation}
          onChange={(on) => applyProcessingChange({ echoCancellation: on })}
          label="Cancelamento de eco"
          description="Evita que o som das caixas volte pelo microfone. Com fones de ouvido quase não faz diferença."
        />
        <Toggle
          checked={settings.autoGainControl}
          onChange={(on) => applyProcessingChange({ autoGainControl: on })}
          label="Controle automático de ganho"
          description="Iguala o volume da sua voz quando você se afasta ou se aproxima do microfone."
        />
      </div>
    </>
  )
}
