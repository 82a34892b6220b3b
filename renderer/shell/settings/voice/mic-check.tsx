import { useEffect, useState } from 'react'
import { playCue } from '#core/sound/play-cue.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { showToast } from '#core/ui/store.ts'
import { callEngine, useVoiceFx } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { useMicTest } from './use-mic-test.ts'

/** The microphone as the page hears it, and the test in which the user hears it, too. */
export function useMicCheck(audio: AudioConfig) {
  const [wanted, setWanted] = useState(false)
  const hearingInCall = useVoiceFx((fx) => fx.hearing)
  const test = useMicTest(audio, wanted)
  useEffect(() => () => void callEngine.hearFx(false), [])

  const { inCall } = test
  // The call has a test of its own, which keeps the others from hearing it.
  if (inCall && wanted) setWanted(false)
  const toggle = async () => {
    if (!inCall) return setWanted(!wanted)
    if (!(await callEngine.hearFx(!hearingInCall)) && !hearingInCall)
      showToast('Não foi possível abrir o microfone da call para o teste.', 'error')
  }
  return { ...test, running: inCall ? hearingInCall : wanted, toggle }
}

export function MicCheck({ check }: { check: ReturnType<typeof useMicCheck> }) {
  const { inCall, running, error, toggle } = check
  return (
    <div className="card">
      <h3>Teste de microfone</h3>
      <p className="small muted">
        {inCall
          ? 'Você está em uma chamada: durante o teste seu microfone e o som da call ficam desligados (mesmo mutado você se ouve) e voltam como estavam ao parar. Use fones.'
          : 'Fale algo: você vai se ouvir exatamente como os outros ouvem (com a supressão de ruído e a detecção de voz). Use fones.'}
      </p>
      <div className="settings-buttons">
        <BusyButton className={running ? 'btn danger' : 'btn'} onClick={() => toggle()}>
          {running ? 'Parar teste' : 'Vamos checar'}
        </BusyButton>
        <button type="button" className="btn secondary" onClick={() => playCue('join', 0.25, true)}>
          Testar saída
        </button>
      </div>
      {error && (
        <p className="error" role="alert">
          Não foi possível abrir o microfone: {error}
        </p>
      )}
    </div>
  )
}
