import { useCall } from '#core/call/store.ts'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { openModal } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'

const PREVIEW_KEY = 'kiv.cameraPreview'

/** Whether the user wants to see themselves before others do. */
export const wantsCameraPreview = (): boolean => readStoredWord(PREVIEW_KEY) !== 'off'

export const rememberCameraPreview = (on: boolean): void => writeStoredWord(PREVIEW_KEY, on ? 'on' : 'off')

export function toggleCamera(): void {
  const { cameraOn } = useCall.getState()
  if (cameraOn || !wantsCameraPreview()) void callEngine.setCamera(!cameraOn)
  else openModal({ kind: 'cameraPreview' })
}
