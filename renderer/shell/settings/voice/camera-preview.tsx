import { useEffect, useRef, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { myId } from '#core/session/store.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { deviceErrorText, openCamera, VideoTrackView } from '#features/call/index.ts'

/** The picture of a camera; null for the system's default. */
export function SettingsCameraPreview({ deviceId }: { deviceId: string | null }) {
  // Opened twice, it would stay at the smaller size of the two, for the others in the call as well.
  const inCall = useCall((call) => call.cameraOn)
  if (!inCall) return <OwnPicture deviceId={deviceId} />
  return (
    <div className="camera-check">
      <VideoTrackView identity={myId()!} source="camera" />
    </div>
  )
}

function OwnPicture({ deviceId }: { deviceId: string | null }) {
  const frame = useRef<HTMLDivElement>(null)
  const video = useRef<HTMLVideoElement>(null)
  const [inSight, setInSight] = useState(false)
  const [turn, setTurn] = useState(0)
  const [state, setState] = useState<'opening' | 'shown' | { error: string }>('opening')

  // Nobody's camera should come on while they choose a microphone further up.
  useEffect(() => {
    const watch = new IntersectionObserver(([entry]) => setInSight(entry!.isIntersecting))
    watch.observe(frame.current!)
    return () => watch.disconnect()
  }, [])

  useEffect(() => {
    if (!inSight) return
    const end = new AbortController()
    const open = async () => {
      const stream = await openCamera(deviceId, end.signal)
      const openAgain = () => setTurn((now) => now + 1)
      stream.getVideoTracks()[0]!.addEventListener('ended', openAgain, { signal: end.signal })
      video.current!.srcObject = stream
      setState('shown')
    }
    open().catch((error: unknown) => {
      if (!end.signal.aborted) setState({ error: deviceErrorText(error, 'a câmera') })
    })
    return () => {
      end.abort()
      setState('opening')
    }
  }, [inSight, deviceId, turn])

  return (
    <div ref={frame} className="camera-check">
      <video ref={video} aria-label="Prévia" muted autoPlay playsInline hidden={state !== 'shown'} />
      {state === 'opening' && <Spinner />}
      {typeof state === 'object' && (
        <>
          <p role="alert">{state.error}</p>
          <button type="button" className="btn secondary sm" onClick={() => setTurn(turn + 1)}>
            Tentar novamente
          </button>
        </>
      )}
    </div>
  )
}
