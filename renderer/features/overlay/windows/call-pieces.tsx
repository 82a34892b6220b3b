import { OverlayVideoPiece, OverlayVoiceList } from '../pieces.tsx'
import { useOverlayRuntime } from '../runtime.ts'
import { useOverlaySettings } from '../settings.ts'
import { OverlayPiece } from './overlay-piece.tsx'

/** The pieces that are switched on, each in its window. */
export function CallPieces() {
  const { hideOnApp, voice, cams, screens } = useOverlaySettings()
  const hidden = useOverlayRuntime(({ front }) => hideOnApp && front)
  return (
    <>
      {voice.on && (
        <OverlayPiece id="voice" hidden={hidden}>
          <OverlayVoiceList cfg={voice} />
        </OverlayPiece>
      )}
      {cams.on && (
        <OverlayPiece id="cams" hidden={hidden}>
          <OverlayVideoPiece source="camera" cfg={cams} live={!hidden} />
        </OverlayPiece>
      )}
      {screens.on && (
        <OverlayPiece id="screens" hidden={hidden}>
          <OverlayVideoPiece source="screen" cfg={screens} live={!hidden} />
        </OverlayPiece>
      )}
    </>
  )
}
