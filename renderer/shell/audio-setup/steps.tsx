import { Field, TextInput, Toggle } from '#core/ui/controls/controls.tsx'
import { DEFAULT_THRESHOLD_DB, resolveAudioProfile } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { DeviceSelect } from '../settings/voice/device-select.tsx'
import { NoiseFields } from '../settings/voice/noise-fields.tsx'
import { SensitivityBar, TransmittingText } from '../settings/voice/sensitivity-bar.tsx'

interface StepProps {
  audio: AudioConfig
  onChange: (changes: Partial<AudioConfig>) => void
}

export function DeviceStep({ audio, devices, onChange }: StepProps & { devices: MediaDeviceInfo[] }) {
  return (
    <>
      <Field label="Seu microfone">
        <DeviceSelect
          kind="audioinput"
          value={audio.inputDeviceId}
          devices={devices}
          onChange={(inputDeviceId) => onChange({ inputDeviceId })}
        />
      </Field>
      <Field label="Seu fone ou caixa de som">
        <DeviceSelect
          kind="audiooutput"
          value={audio.outputDeviceId}
          devices={devices}
          onChange={(outputDeviceId) => onChange({ outputDeviceId })}
        />
      </Field>
      <p className="small muted">
        Se não souber qual é, deixe “Padrão do Windows”. Dá para trocar depois em Configurações › Voz e vídeo.
      </p>
    </>
  )
}

interface VoiceStepProps extends StepProps {
  listening: boolean
  onListen: (on: boolean) => void
  /** A key was pressed in the typing box. */
  onType: () => void
}

export function VoiceStep({ audio, listening, onListen, onType, onChange }: VoiceStepProps) {
  const settings = resolveAudioProfile(audio)
  const auto = settings.gate === 'auto'
  const threshold = audio.inputSensitivityDb ?? DEFAULT_THRESHOLD_DB
  return (
    <>
      <button
        type="button"
        className={listening ? 'btn danger' : 'btn secondary'}
        onClick={() => onListen(!listening)}
      >
        {listening ? 'Parar de me ouvir' : 'Me ouvir'}
      </button>
      <SensitivityBar
        threshold={threshold}
        auto={auto}
        onChange={(inputSensitivityDb) => onChange({ autoSensitivity: false, inputSensitivityDb })}
      />
      <small className="muted">
        <TransmittingText /> · amarelo: não transmite · verde: transmite
      </small>
      <Toggle
        checked={auto}
        onChange={(autoSensitivity) => onChange({ autoSensitivity, inputSensitivityDb: threshold })}
        label="Ajustar a sensibilidade sozinho"
        description="Acompanha o barulho do ambiente. Desligado, você arrasta o marcador acima."
      />
      <NoiseFields settings={settings} onChange={onChange} />
      <Toggle
        checked={settings.echoCancellation}
        onChange={(on) => onChange({ echoCancellation: on })}
        label="Cancelamento de eco"
        description="Evita o som das caixas voltar pelo microfone. Com fones quase não faz diferença."
      />
      <Toggle
        checked={settings.autoGainControl}
        onChange={(on) => onChange({ autoGainControl: on })}
        label="Controle automático de ganho"
        description="Iguala o volume da sua voz quando você se afasta ou se aproxima."
      />
      <Field label="Por último, digite qualquer coisa" hint="para ver se o teclado aparece no retorno">
        <TextInput
          placeholder="Escreva bem rápido aqui, como se estivesse jogando…"
          autoComplete="off"
          onKeyDown={onType}
        />
      </Field>
    </>
  )
}
