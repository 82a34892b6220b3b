import { useEffect, useEffectEvent, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { useBlobAddress } from '#core/ui/loading/use-blob-address.ts'
import { VIEW_ONCE_SECONDS } from './view-once-seconds.ts'
import './viewers.css'

/** How long the host may take to keep the window out of screenshots. */
const PROTECT_MS = 2_000

/** Who writes on until the picture comes would press "Fechar" with the next space, and nobody can open it again. */
const takeFocus = (stage: HTMLElement | null) => stage?.focus()

/** Shows a picture for its only time. Whatever takes the window's focus ends it. */
export function ViewOnceViewer({ blob, name }: { blob: Blob; name: string }) {
  const close = useCloseDialog()
  const [isProtected, setIsProtected] = useState(false)
  const [hasFocus, setHasFocus] = useState(document.hasFocus())
  const [left, setLeft] = useState(VIEW_ONCE_SECONDS)
  // Its time must not pass while nobody can see it.
  const isShown = isProtected && hasFocus

  useEffect(() => {
    let here = true
    const ready = () => here && setIsProtected(true)
    talvio.protectWindow(true).then(ready, ready)
    const timer = setTimeout(ready, PROTECT_MS)
    return () => {
      here = false
      clearTimeout(timer)
      talvio.protectWindow(false).catch(() => {})
    }
  }, [])
  const lose = useEffectEvent(() => {
    if (isShown) close()
    setHasFocus(false)
  })
  useEffect(() => {
    const gain = () => setHasFocus(true)
    const onBlur = () => lose()
    addEventListener('focus', gain)
    addEventListener('blur', onBlur)
    return () => {
      removeEventListener('focus', gain)
      removeEventListener('blur', onBlur)
    }
  }, [])
  const address = useBlobAddress(blob)
  useEffect(() => {
    if (!isShown) return
    const timer = setInterval(() => setLeft((seconds) => seconds - 1), 1000)
    return () => clearInterval(timer)
  }, [isShown])
  useEffect(() => {
    if (left <= 0) close()
  }, [left, close])

  const seconds = Math.max(0, left)
  return (
    <Modal size="lg" className="image-viewer" label={`Imagem bomba: ${name}`}>
      <div
        ref={takeFocus}
        tabIndex={-1}
        className="image-viewer-stage"
        onContextMenu={(event) => event.preventDefault()}
      >
        {isShown && <img ref={address} alt={name} draggable={false} />}
      </div>
      <div className="image-viewer-bar">
        <Icon name="bomb" />
        <b role="timer">{seconds} s</b>
        <span className="view-once-time">
          <span style={{ width: `${(seconds / VIEW_ONCE_SECONDS) * 100}%` }} />
        </span>
        <span className="grow muted small">Depois de fechar, ninguém consegue abrir de novo.</span>
        <button type="button" className="btn secondary" onClick={close}>
          Fechar
        </button>
      </div>
    </Modal>
  )
}
