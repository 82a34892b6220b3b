import { useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { holdBlobUrl } from './blob-cache.ts'
import { saveUrl } from './save-file.ts'
import './viewers.css'

const PICTURE_NAME = /\.(png|jpe?g|jfif|gif|webp|avif|bmp|svg)$/i

/** A picture as large as the window allows; a long one, such as a chat's, is scrolled. */
export function ImageViewer({ src, name }: { src: string; name: string }) {
  const close = useCloseDialog()
  useEffect(() => holdBlobUrl(src), [src])
  const [isLong, setIsLong] = useState(false)
  // The page may show what lies outside, but not save it.
  const isOwn = /^(blob|data):/.test(src)
  const save = async () => {
    if (!isOwn) return talvio.openExternal(src).catch(() => {})
    if (PICTURE_NAME.test(name)) return saveUrl(src, name)
    // A picture from a link bears a title or a site's name: "example.com" would be a program.
    const { type } = await (await fetch(src)).blob()
    saveUrl(src, `${name}.${/^image\/(\w+)/.exec(type)?.[1] ?? 'png'}`)
  }
  return (
    <Modal size="lg" className="image-viewer" label={name}>
      <div className="image-viewer-stage" data-long={isLong}>
        <img
          src={src}
          alt={name}
          onLoad={({ currentTarget: image }) => setIsLong(image.naturalHeight > 3 * image.naturalWidth)}
        />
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
