import { type RefObject, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { channelOfView } from '#core/ui/navigation/viewed-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { saveUrl, sendMessage } from '#features/chat/index.ts'
import { captureRoomPhoto } from './capture.ts'

const RELEASE_MS = 2000

function download(photo: File): void {
  const url = URL.createObjectURL(photo)
  saveUrl(url, photo.name)
  setTimeout(() => URL.revokeObjectURL(url), RELEASE_MS)
}

interface RoomPhotoRowProps {
  /** Holds the room's frame. */
  sceneRef: RefObject<Element | null>
  caption: string
  /** Icons alone, for a head. */
  compact?: boolean
}

/** Its buttons stand directly in the parent. */
export function RoomPhotoRow({ sceneRef, caption, compact }: RoomPhotoRowProps) {
  const channelId = useUi(({ view }) => channelOfView(view))
  const closeDialog = useCloseDialog()
  const [isBusy, setBusy] = useState(false)

  function send(photo: File): void {
    if (!sendMessage(channelId!, '', [photo])) return
    showToast('Foto enviada no chat', 'success')
    closeDialog()
  }

  async function take(deliver: (photo: File) => void): Promise<void> {
    const scene = sceneRef.current?.querySelector('.pet-scene')
    if (!scene) return
    setBusy(true)
    await captureRoomPhoto(scene, caption).then(deliver).catch(reportError)
    setBusy(false)
  }

  const ways = [
    {
      icon: 'image',
      label: 'Tirar foto',
      title: 'Baixar uma foto do cômodo, com quem estiver nele',
      deliver: download,
    },
    {
      icon: 'message',
      label: 'Mandar no chat',
      title: 'Mandar a foto do cômodo no chat aberto',
      deliver: send,
    },
  ] as const
  return ways.slice(0, channelId ? 2 : 1).map(({ icon, label, title, deliver }) => {
    const shared = { title, disabled: isBusy, onClick: () => take(deliver) }
    return compact ? (
      <IconButton key={icon} {...{ icon, label }} {...shared} />
    ) : (
      <BusyButton key={icon} className="btn secondary sm" {...shared}>
        <Icon name={icon} size={16} />
        {label}
      </BusyButton>
    )
  })
}
