import { useEffect, useState } from 'react'
import look from '#core/ui/look.css?inline'
import { guardPictures } from '#core/ui/look/picture-guard.ts'
import type { Rect } from '#shared/host/bridge.ts'
import pieces from '../pieces.css?inline'
import frame from './window.css?inline'

/** These windows have none of the page's style sheets. */
const OVERLAY_CSS = look + pieces + frame
/** A piece that comes back this soon keeps its window. */
const LINGER_MS = 250

export type OverlayWindowId = 'voice' | 'cams' | 'screens' | 'edit'

export interface OverlayHandle {
  name: string
  win: Window
  /** What the page draws into. */
  root: HTMLElement
}

interface Entry {
  handle: OverlayHandle
  refs: number
  timer?: ReturnType<typeof setTimeout>
}

const entries = new Map<OverlayWindowId, Entry>()

/** The host knows the prefix, and makes such a window transparent and keeps it on top. */
const overlayFrameName = (id: OverlayWindowId) => `kiv-ovl-${id}`

function openOverlayWindow(id: OverlayWindowId): OverlayHandle | null {
  const name = overlayFrameName(id)
  const win = window.open('', name, 'popup,width=10,height=10')
  if (!win) return null
  const editor = id === 'edit'
  const page = win.document
  page.title = editor ? 'Editar sobreposição' : 'Sobreposição'
  if (!page.getElementById('ov-css')) {
    const charset = page.createElement('meta')
    charset.setAttribute('charset', 'utf-8')
    const style = Object.assign(page.createElement('style'), { id: 'ov-css', textContent: OVERLAY_CSS })
    page.head.append(charset, style)
    guardPictures(page)
  }
  Object.assign(page.documentElement, { className: 'ov-doc', lang: 'pt-BR' })
  page.body.className = editor ? 'ov-scope ov-body is-editor' : 'ov-scope ov-body'
  const root = Object.assign(page.createElement('div'), { className: editor ? 'ov-ed-root' : 'ov-root' })
  page.body.replaceChildren(root)
  return { name, win, root }
}

function acquireOverlayWindow(id: OverlayWindowId): OverlayHandle | null {
  let entry = entries.get(id)
  clearTimeout(entry?.timer)
  if (!entry || entry.handle.win.closed) {
    const handle = openOverlayWindow(id)
    if (!handle) return null
    entries.set(id, (entry = { handle, refs: 0 }))
  }
  entry.refs++
  return entry.handle
}

function releaseOverlayWindow(id: OverlayWindowId): void {
  const entry = entries.get(id)
  if (!entry) return
  entry.refs = Math.max(0, entry.refs - 1)
  if (entry.refs > 0) return
  clearTimeout(entry.timer)
  entry.timer = setTimeout(() => {
    entries.delete(id)
    entry.handle.win.close()
  }, LINGER_MS)
}

/** The window for as long as the component lives: undefined until it is open, null when it can't be. */
export function useOverlayWindow(id: OverlayWindowId): OverlayHandle | null | undefined {
  const [handle, setHandle] = useState<OverlayHandle | null>()
  useEffect(() => {
    const opened = acquireOverlayWindow(id)
    // oxlint-disable-next-line react/set-state-in-effect -- a window can't be opened while drawing
    setHandle(opened)
    if (opened) return () => releaseOverlayWindow(id)
  }, [id])
  return handle
}

/** Null hides the window. One that the host refuses to move stays as it is. */
export const placeWindow = ({ name }: OverlayHandle, rect: Rect | null): void =>
  void talvio.overlay.place(name, rect).catch(() => {})
