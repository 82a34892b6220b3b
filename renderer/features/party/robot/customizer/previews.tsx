import { useEffect, useRef, useState } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import { hasWebGL } from '#core/graphics/webgl.ts'
import type { RobotLook } from '#shared/party/robots.ts'
import { createFace } from '../face/drawn-face.ts'
import { drawLedFace } from '../face/led-face.ts'
import { hexCss } from '../looks.ts'
import { openPreview, type PreviewPose } from './preview-scene.ts'

export function RobotPreview({ look, pose }: { look: RobotLook; pose: PreviewPose }) {
  const host = useRef<HTMLDivElement>(null)
  const [preview, setPreview] = useState<ReturnType<typeof openPreview>>()
  useEffect(() => {
    try {
      const opened = hasWebGL() ? openPreview(host.current!) : undefined
      setPreview(opened)
      return () => opened?.close()
    } catch {
      // The options can be chosen without the picture.
    }
  }, [])
  useEffect(() => preview?.setLook(look), [preview, look])
  useEffect(() => preview?.setPose(pose), [preview, pose])
  return <div className="robot-preview" ref={host} role="img" aria-label="Seu robô" />
}

const THUMB = { width: 96, height: 63 }

/** `style` is a place in `ROBOT_EYES`, `led` a colour. */
export function LedFacePreview({ style, led }: { style: number; led: number }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    paintInSight(canvas.current!, (pen) => {
      // At full size first: the glow's width doesn't follow a scale.
      const face = createFace()
      drawLedFace(face, { expr: 'idle', eyes: style, color: hexCss(led) })
      pen.fillStyle = '#151823'
      pen.fillRect(0, 0, THUMB.width, THUMB.height)
      pen.imageSmoothingQuality = 'high'
      pen.drawImage(face.canvas, 0, 0, THUMB.width, THUMB.height)
    })
  }, [style, led])
  return <canvas ref={canvas} {...THUMB} aria-hidden />
}
