import { useSession } from '#core/session/store.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { Choices, Field, Slider, Tabs } from '#core/ui/controls/controls.tsx'
import { settingsPages } from '#core/ui/navigation/settings-pages.ts'
import { openModal } from '#core/ui/store.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { saveAudioSettings } from './audio-settings.ts'
import { INPUT_PROFILES } from './audio-tables.ts'
import { SettingsCameraPreview } from './camera-preview.tsx'
import { ClipsSwitch } from './clips-switch.tsx'
import { DeviceSelect } from './device-select.tsx'
import { InputSensitivity } from './input-sensitivity.tsx'
import { MicCheck, useMicCheck } from './mic-check.tsx'
import { useMediaDevices } from './use-media-devices.ts'
import { VoiceProcessing } from './voice-processing.tsx'
import './voice-video.css'

export function VoiceVideoSettings() {
  const audio = useSession((s) => s.device?.audio)
  return audio ? <Page audio={audio} /> : null
}

function Page({ audio }: { audio: AudioConfig }) {
  const { devices, denied } = useMediaDevices()
  const check = useMicCheck(audio)
  return (
    <>
      {denied && (
        <p className="error" role="alert">
          Acesso aos dispositivos negado: {denied}. Verifique Configurações do Windows › Privacidade ›
          Microfone/Câmera.
        </p>
      )}
      <div className="card voice-pair">
        <Field label="Dispositivo de entrada">
          <DeviceSelect
            kind="audioinput"
            value={audio.inputDeviceId}
            devices={devices}
            onChange={(inputDeviceId) => saveAudioSettings({ inputDeviceId })}
          />
        </Field>
        <Field label="Dispositivo de saída">
          <DeviceSelect
            kind="audiooutput"
            value={audio.outputDeviceId}
            devices={devices}
            onChange={(outputDeviceId) => saveAudioSettings({ outputDeviceId })}
          />
        </Field>
        <Volume
          label="Volume de entrada"
          value={audio.inputVolume}
          onChange={(inputVolume) => saveAudioSettings({ inputVolume })}
        />
        <Volume
          label="Volume de saída"
          value={audio.outputVolume}
          onChange={(outputVolume) => saveAudioSettings({ outputVolume })}
        />
        <p className="small muted">A música da call toca sempre no dispositivo padrão do Windows.</p>
      </div>
      <MicCheck check={check} />

      <h3 className="settings-title">Perfil de entrada</h3>
      <div className="card">
        <Choices
          stacked
          choices={INPUT_PROFILES}
          value={audio.inputProfile}
          label="Perfil de entrada"
          onChange={(inputProfile) => saveAudioSettings({ inputProfile })}
        />
      </div>

      <h3 className="settings-title">Modo de entrada</h3>
      <div className="card">
        <Tabs
          label="Modo de entrada"
          tabs={[
            { id: 'voice', label: 'Detecção de voz' },
            { id: 'ptt', label: 'Pressione para falar' },
          ]}
          value={audio.inputMode}
          onChange={(inputMode) => saveAudioSettings({ inputMode })}
        />
        <InputSensitivity audio={audio} />
      </div>

      <VoiceProcessing audio={audio} />

      <h3 className="settings-title">Vídeo</h3>
      <div className="card">
        <Field label="Câmera">
          <DeviceSelect
            kind="videoinput"
            value={audio.videoDeviceId}
            devices={devices}
            onChange={(videoDeviceId) => saveAudioSettings({ videoDeviceId })}
          />
        </Field>
        <SettingsCameraPreview deviceId={audio.videoDeviceId} />
      </div>
      <StreamReactions />

      <h3 className="settings-title">Clipes</h3>
      <div className="card">
        <ClipsSwitch />
      </div>
    </>
  )
}

interface VolumeProps {
  label: string
  value: number
  onChange: (value: number) => void
}

const Volume = ({ label, ...slider }: VolumeProps) => (
  <Field label={label}>
    <Slider {...slider} min={0} max={2} step={0.05} format={formatPercent} />
  </Field>
)

/** Says where the reactions on the shared screen are set, in a program that can show them. */
function StreamReactions() {
  if (!settingsPages().some(({ id, isListed }) => id === 'overlay' && (isListed?.() ?? true))) return null
  return (
    <>
      <h3 className="settings-title">Reações na transmissão de tela</h3>
      <p className="settings-note">
        O que aparece na sua tela enquanto você transmite (emojis e mensagens de quem assiste), onde e de que
        tamanho fica em{' '}
        <button
          type="button"
          className="link"
          onClick={() => openModal({ kind: 'settings', tab: 'overlay' })}
        >
          Sobreposição
        </button>
        .
      </p>
    </>
  )
}
