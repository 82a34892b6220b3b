import { useEffect } from 'react'
import { useCall } from '#core/call/store.ts'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { closeReactionWindow } from '#features/call/index.ts'
import type { OverlayDisplay } from '#shared/host/bridge.ts'
import { hasOverlay, setOverlayEditing, useOverlayRuntime } from '../runtime.ts'
import { useOverlaySettings } from '../settings.ts'

// Their windows bring a copy of the style sheets, which nobody needs before a call.
const CallPieces = lazily(async () => (await import('./call-pieces.tsx')).CallPieces)
const OverlayEditorWindow = lazily(async () => (await import('../editor/editor.tsx')).OverlayEditorWindow)

/** Everything that floats over a game, for as long as somebody is signed in. */
export function OverlayHost() {
  useReactionWindow()
  return hasOverlay() && <Windows />
}

/** The reactions are drawn by the host, which only needs to know where. */
function useReactionWindow(): void {
  const { ax, ay, size } = useOverlaySettings(({ reacts }) => reacts)
  const wanted = useOverlaySettings(({ on, reacts }) => on && reacts.on)
  useEffect(() => void talvio.streamReact?.layout({ ax, ay, size }).catch(() => {}), [ax, ay, size])
  useEffect(() => {
    if (!wanted) closeReactionWindow()
  }, [wanted])
}

function followDesktop(): () => void {
  const keep = (displays: OverlayDisplay[]) => useOverlayRuntime.setState({ displays })
  const noteFocus = () => useOverlayRuntime.setState({ front: document.hasFocus() })
  talvio.overlay.displays().then(keep, (error) => console.warn('Não consegui listar os monitores:', error))
  const stop = talvio.overlay.onDisplays(keep)
  noteFocus()
  window.addEventListener('focus', noteFocus)
  window.addEventListener('blur', noteFocus)
  // A game in a frame has the focus instead of this document, which then hears nothing when another program gets it.
  const asking = setInterval(noteFocus, 1000)
  return () => {
    stop()
    clearInterval(asking)
    window.removeEventListener('focus', noteFocus)
    window.removeEventListener('blur', noteFocus)
  }
}

function Windows() {
  const on = useOverlaySettings((settings) => settings.on)
  const editing = useOverlayRuntime((runtime) => runtime.editing)
  const inCall = useCall(
    ({ channelId, status }) => channelId !== null && (status === 'connected' || status === 'reconnecting'),
  )
  useEffect(followDesktop, [])
  if (!editing) return on && inCall && <CallPieces />
  return (
    <FailsAlone label="sobreposição" onClose={() => setOverlayEditing(false)}>
      <OverlayEditorWindow />
    </FailsAlone>
  )
}
