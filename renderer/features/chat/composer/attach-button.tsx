import { type MouseEvent, useRef } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { menuAbove } from '#core/ui/layers/open-menu.ts'
import { pickImage } from '#core/ui/controls/pick-image.ts'
import { type MenuCommand, openModal } from '#core/ui/store.ts'
import { sendMessage } from '../delivery.ts'

interface AttachButtonProps {
  channelId: string
  canAttach: boolean
  onFiles: (files: File[]) => void
  /** What is opened from here gives the focus back to the text. */
  focusText: () => void
}

/** The way to everything that isn't text. */
export function AttachButton({ channelId, canAttach, onFiles, focusText }: AttachButtonProps) {
  const chooser = useRef<HTMLInputElement>(null)

  const sendViewOnce = async () => {
    const picture = await pickImage()
    if (picture) sendMessage(channelId, '', [picture], { viewOnce: true })
  }
  const openMenu = ({ currentTarget }: MouseEvent) => {
    const files: MenuCommand = {
      label: 'Enviar arquivo',
      hint: 'Fotos, vídeos e documentos',
      icon: 'upload',
      onClick: () => chooser.current?.click(),
    }
    const poll: MenuCommand = {
      label: 'Criar enquete',
      hint: 'A turma vota e o resultado aparece na hora',
      icon: 'poll',
      onClick: () => openModal({ kind: 'createPoll', channelId }),
    }
    const viewOnce: MenuCommand = {
      label: 'Imagem bomba',
      hint: 'Cada pessoa vê uma vez só, depois some',
      icon: 'bomb',
      onClick: () => void sendViewOnce(),
    }
    const sticker: MenuCommand = {
      label: 'Criar figurinha',
      hint: 'Recorte, escreva e rabisque uma imagem',
      icon: 'sticker',
      onClick: () => openModal({ kind: 'stickerEditor', channelId }),
    }
    const items = (canAttach ? [files, poll, viewOnce, sticker] : [poll, sticker]).map((item) => ({
      ...item,
      onClick() {
        focusText()
        item.onClick()
      },
    }))
    menuAbove(currentTarget, items)
  }
  return (
    <>
      <IconButton
        icon="plus"
        label="Mais opções"
        title="Anexar, enquete ou imagem bomba"
        aria-haspopup="menu"
        onClick={openMenu}
      />
      <input
        ref={chooser}
        type="file"
        multiple
        hidden
        onChange={({ currentTarget }) => {
          onFiles([...(currentTarget.files ?? [])])
          // The same file may be chosen again.
          currentTarget.value = ''
        }}
      />
    </>
  )
}
