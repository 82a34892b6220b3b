import { useEffect } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { holdBlobUrl } from './blob-cache.ts'
import { saveUrl } from './save-file.ts'
import './viewers.css'

/** A picture as large as the window allows. */
export function ImageViewer({ src, name }: { src: string; name: string }) {
  const close = useCloseDialog()
  useEffect(() => holdBlobUrl(src), [src])
  // The page may show what lies outside, but not save it.
  const isOwn = /^(blob|data):/.test(src)
  const save = () => (isOwn ? saveUrl(src, name) : talvio.openExternal(src).catch(() => {}))
  return (
    <Modal size="lg" className="image-viewer" label={name}>
      <div className="image-viewer-stage">
        <img src={src} alt={name} />
      </div>
      <div className="image-viewer-bar">
        <b className="grow cut">{name}</b>
        <button type="button" className="btn secondary" onClick={() => void save()}>
          <Icon name="download" size={18} /> Baixar
        </button>
        <button type="button" className="btn secondary" onClick={close}>
          Fechar
        </button>
      </div>
    </Modal>
  )
}
