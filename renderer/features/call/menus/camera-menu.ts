import { useCall } from '#core/call/store.ts'
import { saveDevice } from '#core/session/settings.ts'
import { useSession } from '#core/session/store.ts'
import { menuAbove } from '#core/ui/layers/open-menu.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { type ContextMenuItem, showToast, stillHere } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'
import { rememberCameraPreview, toggleCamera, wantsCameraPreview } from './camera.ts'

async function chooseCamera(videoDeviceId: string): Promise<void> {
  const { device } = useSession.getState()
  if (device) saveDevice({ audio: { ...device.audio, videoDeviceId } }).catch(reportError)
  await callEngine.selectCamera(videoDeviceId)
}

/** The menu beside the camera's button. */
export async function openCameraMenu(caret: Element): Promise<void> {
  const here = stillHere()
  const cameras = await callEngine.listCameras().catch(() => [])
  if (!here()) return
  const current = useSession.getState().device?.audio.videoDeviceId ?? cameras[0]?.deviceId
  if (!cameras.length) showToast('Conecte uma câmera e tente de novo')
  const choices: ContextMenuItem[] = cameras.map(({ deviceId, label }) => ({
    label,
    checked: deviceId === current,
    onClick: () => void chooseCamera(deviceId),
  }))
  const isPreviewed = wantsCameraPreview()
  menuAbove(caret, [
    ...(choices.length
      ? choices
      : [{ label: 'Nenhuma câmera encontrada', disabled: true, onClick: () => {} }]),
    { separator: true },
    { label: useCall.getState().cameraOn ? 'Desligar câmera' : 'Ligar câmera', onClick: toggleCamera },
    {
      label: 'Sempre mostrar antes de ligar',
      checked: isPreviewed,
      onClick: () => rememberCameraPreview(!isPreviewed),
    },
  ])
}
