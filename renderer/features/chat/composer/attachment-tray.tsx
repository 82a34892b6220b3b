import { useState } from 'react'
import { safeFileName } from '#core/text/file-names.ts'
import { formatBytes } from '#core/text/file-sizes.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import { useBlobAddress } from '#core/ui/loading/use-blob-address.ts'
import './attachment-tray.css'

const SHOWN_TYPES = /^image\/(png|jpeg|gif|webp|avif|bmp)$/

export interface ChosenFile {
  key: number
  file: File
  spoiler: boolean
}

interface AttachmentTrayProps {
  files: readonly ChosenFile[]
  onChange: (files: ChosenFile[]) => void
}

/** The files that go with the next message. */
export function AttachmentTray({ files, onChange }: AttachmentTrayProps) {
  return (
    <ul className="attachment-tray" aria-label="Arquivos escolhidos">
      {files.map((chosen) => (
        <AttachmentPreview
          key={chosen.key}
          file={chosen.file}
          spoiler={chosen.spoiler}
          onToggleSpoiler={() =>
            onChange(files.map((other) => (other === chosen ? { ...other, spoiler: !other.spoiler } : other)))
          }
          onRemove={() => onChange(files.filter((other) => other !== chosen))}
        />
      ))}
    </ul>
  )
}

interface AttachmentPreviewProps {
  file: File
  spoiler: boolean
  onToggleSpoiler: () => void
  onRemove: () => void
}

function AttachmentPreview({ file, spoiler, onToggleSpoiler, onRemove }: AttachmentPreviewProps) {
  const address = useBlobAddress(file)
  const [isBroken, setIsBroken] = useState(false)
  const name = safeFileName(file.name)
  const spoilerLabel = spoiler ? 'Tirar o spoiler' : 'Enviar como spoiler'
  return (
    <li className="attachment-preview" data-spoiler={spoiler}>
      {SHOWN_TYPES.test(file.type) && !isBroken ? (
        <button
          type="button"
          className="attachment-preview-picture"
          title="Ver imagem"
          aria-label={`Ver ${name}`}
          onClick={({ currentTarget }) =>
            openModal({ kind: 'imagePreview', src: currentTarget.querySelector('img')!.src, name })
          }
        >
          {/* Until the guard has seen its size: to unpack a huge photo would hold up the window. */}
          <img
            ref={address}
            style={{ visibility: 'hidden' }}
            alt=""
            draggable={false}
            onError={() => setIsBroken(true)}
          />
          {spoiler && <Icon name="eyeOff" />}
        </button>
      ) : (
        <span className="attachment-preview-picture">
          <Icon name="file" size={28} />
        </span>
      )}
      <span className="attachment-preview-name">
        <b className="cut" title={name}>
          {name}
        </b>
        <small className="muted">{formatBytes(file.size)}</small>
      </span>
      <IconButton
        icon={spoiler ? 'eyeOff' : 'eye'}
        size={18}
        on={spoiler}
        title={spoiler ? 'Vai como spoiler (clique para tirar)' : spoilerLabel}
        label={spoilerLabel}
        aria-description={name}
        onClick={onToggleSpoiler}
      />
      <IconButton
        icon="trash"
        size={18}
        className="danger"
        label="Remover anexo"
        aria-description={name}
        onClick={onRemove}
      />
    </li>
  )
}
