import { type KeyboardEvent, type PointerEvent, useLayoutEffect, useRef } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import { CORNERS, type Crop, dragCrop, type Grip } from './crop.ts'

export const STICKER_CANVAS_WIDTH = 460
export const STICKER_CANVAS_HEIGHT = 340

interface CropStageProps {
  picture: ImageBitmap
  crop: Crop
  onChange: (crop: Crop) => void
  round: boolean
  square: boolean
}

const percent = (share: number) => `${share * 100}%`

interface Drag {
  grip: Grip
  x: number
  y: number
  start: Crop
}

/** The whole picture, and over it the box that says what is kept. */
export function CropStage({ picture, crop, onChange, round, square }: CropStageProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const drag = useRef<Drag | null>(null)
  const largest = Math.min(STICKER_CANVAS_WIDTH / picture.width, STICKER_CANVAS_HEIGHT / picture.height, 1.5)
  const width = Math.round(picture.width * largest)
  const height = Math.round(picture.height * largest)
  // A narrow window shows it smaller.
  const scale = () => canvas.current!.clientWidth / picture.width
  useLayoutEffect(() => {
    paintInSight(canvas.current!, (pen) => {
      pen.imageSmoothingQuality = 'high'
      pen.clearRect(0, 0, width, height)
      pen.drawImage(picture, 0, 0, width, height)
    })
  }, [picture, width, height])

  const take = (event: PointerEvent) => {
    if (event.button !== 0) return
    const grip = ((event.target as HTMLElement).dataset.grip ?? 'move') as Grip
    event.currentTarget.setPointerCapture(event.pointerId)
    drag.current = { grip, x: event.clientX, y: event.clientY, start: crop }
  }
  const pull = ({ clientX, clientY }: PointerEvent) => {
    if (!drag.current) return
    const { grip, x, y, start } = drag.current
    onChange(dragCrop(start, grip, (clientX - x) / scale(), (clientY - y) / scale(), picture, square))
  }
  const letGo = () => (drag.current = null)
  const step = (event: KeyboardEvent) => {
    const [dx, dy] = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[
      event.key
    ] ?? [0, 0]
    if (!dx && !dy) return
    event.preventDefault()
    const by = 8 / scale()
    if (!event.shiftKey) return onChange(dragCrop(crop, 'move', dx! * by, dy! * by, picture))
    // A square that grew on one side only would stay as it is.
    const both = square && dx! + dy!
    onChange(dragCrop(crop, 'br', (both || dx!) * by, (both || dy!) * by, picture, square))
  }
  return (
    <div className="crop-stage">
      <canvas ref={canvas} width={width} height={height} />
      <div
        className="crop-box"
        data-round={round || undefined}
        role="group"
        tabIndex={0}
        aria-label="Recorte: as setas movem, com Shift mudam o tamanho"
        style={{
          left: percent(crop.x / picture.width),
          top: percent(crop.y / picture.height),
          width: percent(crop.w / picture.width),
          height: percent(crop.h / picture.height),
        }}
        onPointerDown={take}
        onPointerMove={pull}
        onPointerUp={letGo}
        onPointerCancel={letGo}
        onKeyDown={step}
      >
        {CORNERS.map((corner) => (
          <i key={corner} data-grip={corner} />
        ))}
      </div>
    </div>
  )
}
