import { useEffect, useRef, useState } from 'react'
import { useCallDialog } from '#core/call/use-call-dialog.ts'
import { useSession } from '#core/session/store.ts'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { openCamera } from '../cameras.ts'
import { deviceErrorText } from '../device-errors.ts'
import { callEngine } from '../door.ts'
import { rememberCameraPreview, wantsCameraPreview } from './camera.ts'
import './camera-preview.css'

/** Some systems need a moment until a camera that was closed can be opened again. */
const FREE_AFTER_MS = 150

/** What the others will see, before they do. */
export function CameraPreview() {
  const close = useCloseDialog()
  useCallDialog()
  const deviceId = useSession((s) => s.device?.audio.videoDeviceId)
  const video = useRef<HTMLVideoElement>(null)
  const [stream, setStream] = useState<MediaStream | null>(null)
  const [error, setError] = useState<string | null>(null)
  const [always, setAlways] = useState(wantsCameraPreview)
  const [turn, setTurn] = useState(0)
  const openAgain = () => {
    setStream(null)
    setError(null)
    setTurn((now) => now + 1)
  }

  useEffect(() => {
    const end = new AbortController()
    openCamera(deviceId, end.signal).then(
      (opened) => {
        opened.getVideoTracks()[0]!.addEventListener('ended', openAgain, { signal: end.signal })
        setStream(opened)
        setError(null)
      },
      (failure) => {
        // The line begins with these words already.
        const reason = deviceErrorText(failure, 'a câmera').replace('Não foi possível abrir a câmera: ', '')
        if (!end.signal.aborted) setError(reason)
      },
    )
    return () => end.abort()
  }, [deviceId, turn])

  // Only now: after a failure there is no video until this camera's picture is drawn.
  useEffect(() => {
    if (video.current) video.current.srcObject = stream
  }, [stream])

  const turnOn = () => {
    rememberCameraPreview(always)
    close()
    setTimeout(() => void callEngine.setCamera(true), FREE_AFTER_MS)
  }
  return (
    <Modal
      title="Prévia da câmera"
      onSubmit={turnOn}
      footer={
        <>
          <div className="grow">
            <CheckBox checked={always} onChange={setAlways}>
              Sempre mostrar antes de ligar
            </CheckBox>
          </div>
          <button type="button" className="btn secondary" onClick={close}>
            Cancelar
          </button>
          <button type="submit" className="btn" disabled={error !== null}>
            Ligar câmera
          </button>
        </>
      }
    >
      {error === null ? (
        <div className="camera-preview">
          <video ref={video} aria-label="Prévia" muted autoPlay playsInline />
          {!stream && <Spinner large />}
        </div>
      ) : (
        <>
          <p className="error" role="alert">
            Não deu para abrir a câmera: {error}
          </p>
          <button type="button" className="btn secondary sm" onClick={openAgain}>
            Tentar novamente
          </button>
        </>
      )}
    </Modal>
  )
}
