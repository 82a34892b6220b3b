import { type CanvasTexture, Mesh, PlaneGeometry } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import type { LakeKit } from '../lake-kit.ts'

interface SignLine {
  text: string
  /** In pixels, like the board. */
  size: number
  color: string
}

/** A framed board with one or two lines. */
export const paintSign = (lines: readonly SignLine[], width: number, height: number): CanvasTexture =>
  canvasTexture(width, height, (pen) => {
    const border = Math.round(0.07 * height)
    pen.fillStyle = '#f3dfb2'
    pen.fillRect(0, 0, width, height)
    pen.strokeStyle = '#7a4a22'
    pen.lineWidth = border
    pen.strokeRect(border / 2, border / 2, width - border, height - border)
    pen.textAlign = 'center'
    pen.textBaseline = 'middle'
    let y = height * (lines.length === 1 ? 0.5 : 0.36)
    for (const { text, size, color } of lines) {
      pen.font = `800 ${size}px Georgia, 'Trebuchet MS', serif`
      pen.fillStyle = color
      pen.fillText(text, width / 2, y)
      y += 1.15 * size + 0.06 * height
    }
  })

/** It can be read at night, and vanishes with what it hangs on. */
export function makeSign(
  { keep, rock }: LakeKit,
  texture: CanvasTexture,
  width: number,
  height: number,
): Mesh {
  const paint = Object.assign(rock.clone(), { vertexColors: false })
  // A copy lacks what makes the rock vanish.
  paint.onBeforeCompile = (shader, renderer) => rock.onBeforeCompile(shader, renderer)
  paint.customProgramCacheKey = () => rock.customProgramCacheKey()
  paint.color.set('black')
  paint.emissive.set('white')
  paint.emissiveMap = keep(texture)
  return new Mesh(keep(new PlaneGeometry(width, height)), keep(paint))
}
