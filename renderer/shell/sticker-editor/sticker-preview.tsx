import { type PointerEvent, useLayoutEffect, useRef } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import type { Crop } from './crop.ts'
import { STICKER_CANVAS_HEIGHT, STICKER_CANVAS_WIDTH } from './crop-stage.tsx'
import { type Caption, captionAt, renderSticker, type Stroke } from './render-sticker.ts'

interface StickerPreviewProps {
  picture: ImageBitmap
  crop: Crop
  round: boolean
  strokes: Stroke[]
  captions: Caption[]
  /** Absent while only captions can be moved. */
  pen?: Pick<Stroke, 'color' | 'size'>
  onStrokes: (change: (strokes: Stroke[]) => Stroke[]) => void
  onCaptions: (change: (captions: Caption[]) => Caption[]) => void
}

type Drag = { draws: true } | { draws: false; id: number; x: number; y: number }

/** What will be saved, to draw on and to move captions in. */
export function StickerPreview({
  picture,
  crop,
  round,
  strokes,
  captions,
  pen,
  onStrokes,
  onCaptions,
}: StickerPreviewProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const drag = useRef<Drag | null>(null)
  const scale = Math.min(STICKER_CANVAS_WIDTH / crop.w, STICKER_CANVAS_HEIGHT / crop.h)
  const width = Math.max(1, Math.round(crop.w * scale))
  const height = Math.max(1, Math.round(crop.h * scale))
  useLayoutEffect(() => {
    paintInSight(canvas.current!, (pen) =>
      renderSticker(pen, picture, crop, round, strokes, captions, width, height),
    )
  }, [picture, crop, round, strokes, captions, width, height])

  const place = ({ clientX, clientY }: Pick<PointerEvent, 'clientX' | 'clientY'>): [number, number] => {
    const box = canvas.current!.getBoundingClientRect()
    return [(clientX - box.left) / box.width, (clientY - box.top) / box.height]
  }
  const take = (event: PointerEvent) => {
    if (event.button !== 0) return
    const [x, y] = place(event)
    const caption = captionAt(canvas.current!, captions, x, y)
    if (!caption && !pen) return
    event.currentTarget.setPointerCapture(event.pointerId)
    if (caption) {
      drag.current = { draws: false, id: caption.id, x: caption.x - x, y: caption.y - y }
    } else {
      drag.current = { draws: true }
      onStrokes((now) => [...now, { ...pen!, points: [[x, y]] }])
    }
  }
  const pull = (event: PointerEvent) => {
    const held = drag.current
    if (!held) return
    if (held.draws) {
      // A pen moves several times between two frames.
      const samples = event.nativeEvent.getCoalescedEvents?.() ?? []
      const points = (samples.length ? samples : [event]).map(place)
      onStrokes((now) => {
        const last = now.at(-1)!
        return [...now.slice(0, -1), { ...last, points: [...last.points, ...points] }]
      })
    } else {
      const [x, y] = place(event)
      onCaptions((now) =>
        now.map((caption) =>
          caption.id === held.id ? { ...caption, x: x + held.x, y: y + held.y } : caption,
        ),
      )
    }
  }
  const letGo = () => (drag.current = null)
  return (
    <canvas
      ref={canvas}
      className="sticker-preview"
      data-draws={pen !== undefined || undefined}
      width={width}
      height={height}
      onPointerDown={take}
      onPointerMove={pull}
      onPointerUp={letGo}
      onPointerCancel={letGo}
    />
  )
}
