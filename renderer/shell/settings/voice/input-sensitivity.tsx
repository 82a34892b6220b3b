import { useSession } from '#core/session/store.ts'
import { Field, Slider, Toggle } from '#core/ui/controls/controls.tsx'
import { DEFAULT_THRESHOLD_DB, resolveAudioProfile } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { applyProcessingChange, saveAudioSettings } from './audio-settings.ts'
import { PushToTalkKeyField } from './push-to-talk-key.tsx'
import { SensitivityBar, TransmittingText } from './sensitivity-bar.tsx'

const nothing = () => {}

/** What opens the microphone: a key, or the voice itself. */
export function InputSensitivity({ audio }: { audio: AudioConfig }) {
  if (audio.inputMode === 'ptt') return <PushToTalk audio={audio} />
  if (audio.inputProfile === 'studio') {
    return (
      <section className="voice-sensitivity">
        <h4>Sensibilidade de entrada</h4>
        <p className="small muted">No perfil Estúdio o microfone fica sempre aberto.</p>
        <SensitivityBar threshold={-100} auto={false} onChange={nothing} />
      </section>
    )
  }
  const threshold = audio.inputSensitivityDb ?? DEFAULT_THRESHOLD_DB
  const auto = resolveAudioProfile(audio).gate === 'auto'
  return (
    <section className="voice-sensitivity">
      <h4>Sensibilidade de entrada</h4>
      <Toggle
        checked={auto}
        onChange={(autoSensitivity) =>
          applyProcessingChange({ autoSensitivity, inputSensitivityDb: threshold })
        }
        label="Ajustar automaticamente a sensibilidade de entrada"
        description="Acompanha o barulho do ambiente e transmite só quando você fala."
      />
      <SensitivityBar
        threshold={threshold}
        auto={auto}
        onChange={(inputSensitivityDb) =>
          applyProcessingChange({ autoSensitivity: false, inputSensitivityDb })
        }
      />
      <small className="muted">
        <TransmittingText /> · amarelo: não transmite · verde: transmite
        {!auto && ' · arraste o marcador para ajustar'}
      </small>
    </section>
  )
}

function PushToTalk({ audio }: { audio: AudioConfig }) {
  const isGlobal = useSession((s) => s.appInfo?.globalPushToTalk)
  return (
    <section className="voice-sensitivity">
      <Field label="Tecla">
        <PushToTalkKeyField />
      </Field>
      <Field label="Atraso para soltar">
        <Slider
          value={audio.pttReleaseMs}
          min={0}
          max={2000}
          step={10}
          format={(value) => `${value} ms`}
          onChange={(pttReleaseMs) => saveAudioSettings({ pttReleaseMs })}
        />
      </Field>
      <p className="small muted">
        {isGlobal
          ? 'Funciona mesmo com o aplicativo minimizado ou com um jogo em primeiro plano. A tecla continua funcionando normalmente no outro programa.'
          : 'Na versão do navegador, funciona com a aba do Bramblo em foco. Para usar dentro de jogos, use o app para Windows.'}
      </p>
      <SensitivityBar threshold={DEFAULT_THRESHOLD_DB} auto onChange={nothing} />
      <small className="muted">
        <TransmittingText closed="Segure a tecla para falar" />
      </small>
    </section>
  )
}
