import { PolaroidPicture } from '#art/polaroid.tsx'
import { PhotoViewer } from '#core/ui/dialogs/photo-viewer.tsx'
import { usePolaroidViewer } from './store.ts'

/** Of the window's sides, and of the picture's own. */
const SHARE = 0.86
const WIDTH_TO_HEIGHT = 46 / 42
const WIDTH_MAX = 1100

export const polaroidWidth = (width: number, height: number): number =>
  Math.round(Math.min(width * SHARE, height * SHARE * WIDTH_TO_HEIGHT, WIDTH_MAX))

export function PolaroidViewer() {
  return (
    <PhotoViewer label="Polaroide Bramblo" onClose={usePolaroidViewer.getState().close}>
      <PolaroidPicture size={polaroidWidth(innerWidth, innerHeight)} />
    </PhotoViewer>
  )
}
