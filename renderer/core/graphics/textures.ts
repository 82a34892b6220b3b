import { CanvasTexture, RepeatWrapping, SRGBColorSpace } from 'three'
import { hiddenPicture } from './pictures.ts'

export type Paint = (pen: CanvasRenderingContext2D) => void

export function canvasTexture(
  width: number,
  height: number,
  draw: Paint,
  repeat?: readonly [x: number, y: number],
): CanvasTexture {
  const pen = hiddenPicture(width, height)
  draw(pen)
  const texture = new CanvasTexture(pen.canvas)
  texture.colorSpace = SRGBColorSpace
  texture.anisotropy = 4
  if (repeat) {
    texture.wrapS = texture.wrapT = RepeatWrapping
    texture.repeat.set(...repeat)
  }
  return texture
}

export type Stops = readonly (readonly [offset: number, color: string])[]

export function withStops(gradient: CanvasGradient, stops: Stops): CanvasGradient {
  for (const [offset, color] of stops) gradient.addColorStop(offset, color)
  return gradient
}
