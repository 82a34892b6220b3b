import { useEffect, useMemo, useState } from 'react'
import { createPortal } from 'react-dom'
import { useCall } from '#core/call/store.ts'
import { useSession } from '#core/session/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { Rect } from '#shared/host/bridge.ts'
import { positionAnchors } from '../geometry.ts'
import { ShortcutKeys } from '../layout-controls.tsx'
import { selectPiece, setOverlayEditing, useDisplayBounds, useOverlayRuntime } from '../runtime.ts'
import { OVERLAY_PIECES, patchOverlayPiece, useOverlaySettings } from '../settings.ts'
import { placeWindow, useOverlayWindow } from '../windows/registry.ts'
import { NO_GUIDES } from './arranging.ts'
import { OverlayEditorBar } from './editor-bar.tsx'
import { OverlayEditorBox } from './editor-box.tsx'
import css from './editor.css?inline'
import { boxOf, OverlayInspector } from './inspector.tsx'

const stopEditing = () => setOverlayEditing(false)

/** Covers the chosen monitor, so that the pieces are arranged where they will be. */
export function OverlayEditorWindow() {
  const handle = useOverlayWindow('edit')
  const bounds = useDisplayBounds()
  const { width, height } = bounds ?? { width: 1280, height: 720 }
  const area = useMemo(() => ({ x: 0, y: 0, width, height }), [width, height])

  useEffect(() => {
    if (handle === null) stopEditing()
    if (!handle) return
    handle.win.addEventListener('pagehide', stopEditing)
    return () => handle.win.removeEventListener('pagehide', stopEditing)
  }, [handle])
  useEffect(() => {
    if (handle && bounds) placeWindow(handle, bounds)
  }, [handle, bounds])

  return handle && createPortal(<OverlayEditor win={handle.win} area={area} />, handle.root)
}

const ARROWS: Record<string, [dx: number, dy: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}

/** Whether the key was the editor's. */
function takeKey({ key, shiftKey }: KeyboardEvent, page: Document, area: Rect): boolean {
  const { sel } = useOverlayRuntime.getState()
  if (key === 'Escape') {
    if (sel) selectPiece(null)
    else stopEditing()
    return true
  }
  if (page.activeElement?.tagName === 'SELECT') return false
  if (key === 'Enter') {
    stopEditing()
    return true
  }
  // Else no key could move a slider of the options.
  if (page.activeElement?.matches('[type=range]')) return false
  const box = sel && ARROWS[key] && boxOf(page, sel)
  if (!box) return false
  const [dx, dy] = ARROWS[key].map((way) => way * (shiftKey ? 10 : 1))
  patchOverlayPiece(sel, positionAnchors(area, box.width, box.height, box.left + dx, box.top + dy))
  return true
}

function OverlayEditor({ win, area }: { win: Window; area: Rect }) {
  const on = useOverlaySettings((settings) => settings.on)
  const shown = useOverlaySettings((settings) => OVERLAY_PIECES.filter((id) => settings[id].on))
  const sel = useOverlayRuntime((runtime) => runtime.sel)
  const sample = useCall(({ status }) => status !== 'connected')
  const [guides, setGuides] = useState(NO_GUIDES)

  useEffect(() => win.focus(), [win])
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      if (!event.defaultPrevented && takeKey(event, win.document, area)) event.preventDefault()
    }
    win.addEventListener('keydown', onKey)
    return () => win.removeEventListener('keydown', onKey)
  }, [win, area])

  return (
    <div
      className={on ? 'ov-ed' : 'ov-ed is-off'}
      onPointerDown={({ target, currentTarget }) => target === currentTarget && selectPiece(null)}
    >
      <style>{css}</style>
      <div className="ov-ed-thirds" />
      {guides.x !== null && <div className="ov-ed-guide" style={{ left: guides.x, height: '100%' }} />}
      {guides.y !== null && <div className="ov-ed-guide" style={{ top: guides.y, width: '100%' }} />}
      {shown.map((id) => (
        <OverlayEditorBox key={id} id={id} area={area} sample={sample} onGuides={setGuides} />
      ))}
      {shown.length === 0 && (
        <div className="ov-ed-empty">
          <Icon name="eyeOff" size={36} />
          <h3>Nenhuma peça à mostra</h3>
          <p>Escolha na barra de cima o que deve aparecer no jogo.</p>
        </div>
      )}
      <OverlayEditorBar />
      {sel && shown.includes(sel) && <OverlayInspector key={sel} id={sel} area={area} />}
      <HelpStrip sample={sample} />
    </div>
  )
}

const HELP = [
  ['Arrastar', 'mover'],
  ['Roda', 'tamanho'],
  ['Clique', 'opções'],
  ['Esc', 'sair'],
]

function HelpStrip({ sample }: { sample: boolean }) {
  const shortcut = useSession(({ device }) =>
    device?.shortcuts.customList.find(({ action, enabled, vk }) => action === 'overlayEdit' && enabled && vk),
  )
  return (
    <footer className="ov-ed-help">
      {HELP.map(([key, does]) => (
        <span key={key}>
          <kbd>{key}</kbd> {does}
        </span>
      ))}
      {shortcut && (
        <span>
          Atalho <ShortcutKeys label={shortcut.label} />
        </span>
      )}
      {sample && <span className="muted">Fora da call: as peças mostram um exemplo</span>}
    </footer>
  )
}
