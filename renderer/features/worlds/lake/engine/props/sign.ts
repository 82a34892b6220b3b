import {
  type CanvasTexture,
  type Material,
  Mesh,
  type MeshLambertMaterialParameters,
  PlaneGeometry,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import type { LakeKit } from '../lake-kit.ts'

interface SignLine {
  text: string
  /** In pixels, like the board's. Long lines shrink. */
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
    const setSize = (size: number) => (pen.font = `800 ${size}px Georgia, 'Trebuchet MS', serif`)
    for (const { text, size, color } of lines) {
      setSize(size)
      const room = (width - 4 * border) / pen.measureText(text).width
      if (room < 1) setSize(Math.floor(size * room))
      pen.fillStyle = color
      pen.fillText(text, width / 2, y)
      y += 1.15 * size + 0.06 * height
    }
  })

/** Shines by itself, and vanishes with the painted things that it hangs on. */
export function shiningPaint({ keep, rock }: LakeKit, look: MeshLambertMaterialParameters): Material {
  const paint = Object.assign(rock.clone(), { vertexColors: false })
  paint.setValues({ color: 'black', ...look })
  // A copy lacks what makes the rocks vanish.
  paint.onBeforeCompile = (shader, renderer) => rock.onBeforeCompile(shader, renderer)
  paint.customProgramCacheKey = () => rock.customProgramCacheKey()
  return keep(paint)
}

/** It can be read at night. */
export const makeSign = (kit: LakeKit, texture: CanvasTexture, width: number, height: number): Mesh =>
  new Mesh(
    kit.keep(new PlaneGeometry(width, height)),
    shiningPaint(kit, { emissive: 'white', emissiveMap: kit.keep(texture) }),
  )
