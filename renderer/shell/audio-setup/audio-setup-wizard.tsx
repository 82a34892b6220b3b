import { useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { openModal } from '#core/ui/store.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { saveAudioSettings } from '../settings/voice/audio-settings.ts'
import { useMediaDevices } from '../settings/voice/use-media-devices.ts'
import { useMicTest, useTestedLevel } from '../settings/voice/use-mic-test.ts'
import { AudioWizardMascot } from './audio-wizard-mascot.tsx'
import { remarkOnDevices, remarkOnVoice } from './remarks.ts'
import { DeviceStep, VoiceStep } from './steps.tsx'
import { useDetectors } from './use-detectors.ts'
import './audio-setup.css'

const STEPS = ['1. Dispositivos', '2. Ouvir e ajustar']

/** Walks through microphone and headphones, while the mascot comments on what it hears. */
export function AudioSetupWizard() {
  const audio = useSession((s) => s.device?.audio)
  return audio ? <Wizard audio={audio} /> : null
}

const save = (changes: Partial<AudioConfig>) => saveAudioSettings({ inputProfile: 'custom', ...changes })

function Wizard({ audio }: { audio: AudioConfig }) {
  const close = useCloseDialog()
  const [step, setStep] = useState(0)
  const [listening, setListening] = useState(false)
  const { devices, denied } = useMediaDevices()
  const { error } = useMicTest(audio, listening && step === 1)
  const open = useTestedLevel((level) => level?.open ?? false)
  const detectors = useDetectors(listening, open)

  const finish = () => {
    close()
    openModal({
      kind: 'joinServer',
      hint: 'Agora com o seu microfone configurado, coloque ou solicite o código do servidor para o seu amigo!',
    })
  }
  const { mood, text } =
    step === 0
      ? remarkOnDevices(denied !== null, Boolean(audio.inputDeviceId || audio.outputDeviceId))
      : remarkOnVoice({ listening, failed: error !== null, open, ...detectors })
  return (
    <Modal
      title="Configurar seu áudio"
      size="lg"
      className="audio-setup"
      footer={
        <>
          <button type="button" className="btn ghost sm" onClick={finish}>
            Pular
          </button>
          <span className="grow" />
          {step === 1 && (
            <button type="button" className="btn secondary" onClick={() => setStep(0)}>
              Voltar
            </button>
          )}
          <BusyButton onClick={() => (step === 0 ? setStep(1) : finish())}>
            {step === 0 ? 'Avançar' : 'Confirmar e salvar'}
          </BusyButton>
        </>
      }
    >
      <div className="audio-guide">
        <AudioWizardMascot mood={mood} />
        <div aria-live="polite">
          <p key={text} className="audio-remark">
            {text}
          </p>
        </div>
      </div>
      <div>
        <ol className="audio-steps" aria-label={`Passo ${step + 1} de 2`}>
          {STEPS.map((title, at) => (
            <li
              key={title}
              data-done={at < step || undefined}
              aria-current={at === step ? 'step' : undefined}
            >
              {at < step && <Icon name="check" size={16} />}
              {title}
            </li>
          ))}
        </ol>
        {step === 0 ? (
          <DeviceStep audio={audio} devices={devices} onChange={save} />
        ) : (
          <VoiceStep
            audio={audio}
            listening={listening}
            onListen={setListening}
            onType={detectors.onType}
            onChange={save}
          />
        )}
      </div>
    </Modal>
  )
}
