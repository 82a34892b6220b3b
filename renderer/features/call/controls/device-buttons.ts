import { useCall } from '#core/call/store.ts'
import type { IconName } from '#core/ui/controls/icon.tsx'
import { callEngine } from '../door.ts'
import { openCameraMenu } from '../menus/camera-menu.ts'
import { toggleCamera } from '../menus/camera.ts'
import { openScreenMenu, requestScreenShare } from '../menus/screen.ts'

interface DeviceButton {
  label: string
  title: string
  icon: IconName
  on: boolean
  disabled: boolean
  press: () => void
  menuTitle: string
  openMenu: (caret: Element) => unknown
}

/** What the buttons of camera and screen show and do, whatever they look like. */
export function useDeviceButtons(): DeviceButton[] {
  const cameraOn = useCall((call) => call.cameraOn)
  const screenOn = useCall((call) => call.screenOn)
  const allowed = useCall(({ status, canPublish }) => (status === 'connected' ? canPublish : null))
  /** A grey button alone would pass for a fault. */
  const refusal = (source: string, deed: string) =>
    allowed?.includes(source) === false && `Você não tem permissão para ${deed} neste canal`
  return [
    {
      label: 'Câmera',
      title: refusal('camera', 'usar vídeo') || (cameraOn ? 'Desligar câmera' : 'Ligar câmera'),
      icon: cameraOn ? 'video' : 'videoOff',
      on: cameraOn,
      disabled: !allowed?.includes('camera'),
      press: toggleCamera,
      menuTitle: 'Escolher câmera',
      openMenu: openCameraMenu,
    },
    {
      label: 'Tela',
      title:
        refusal('screen_share', 'compartilhar a tela') ||
        (screenOn ? 'Parar compartilhamento' : 'Compartilhar tela'),
      icon: screenOn ? 'screenOff' : 'screen',
      on: screenOn,
      disabled: !allowed?.includes('screen_share'),
      press: screenOn ? () => void callEngine.stopScreenShare() : requestScreenShare,
      menuTitle: 'Trocar tela',
      openMenu: openScreenMenu,
    },
  ]
}
