import { useEffect, useRef } from 'react'
import { useCall } from '#core/call/store.ts'
import { useSession } from '#core/session/store.ts'
import { useBackground } from '../background.ts'
import { callEngine } from '../door.ts'

interface VideoTrackViewProps {
  identity: string
  source: 'camera' | 'screen'
  className?: string
}

/** The picture of somebody's camera or screen. */
export function VideoTrackView({ identity, source, className = '' }: VideoTrackViewProps) {
  const video = useRef<HTMLVideoElement>(null)
  const isMe = useSession((s) => s.user?.id === identity)
  // The track may be another one after each change of the room.
  useCall((call) => call.revision)
  const track = callEngine.videoTrack(identity, source)
  useEffect(() => {
    const element = video.current
    if (!track || !element) return
    track.attach(element)
    return () => void track.detach(element)
  }, [track])
  const isUnseen = useBackground(({ paused }) => paused)
  useEffect(() => {
    const element = video.current
    if (!isUnseen || !element) return
    // A picture that plays keeps the screen lit: to Chromium the page is visible even in the tray.
    element.pause()
    return () => void element.play().catch(() => {})
  }, [isUnseen, track])
  return (
    <video
      ref={video}
      className={`video-track ${className}`.trimEnd()}
      data-source={source}
      aria-label={source === 'screen' ? 'Tela' : 'Câmera'}
      data-mirrored={(isMe && source === 'camera') || undefined}
      muted
      autoPlay
      playsInline
    />
  )
}
