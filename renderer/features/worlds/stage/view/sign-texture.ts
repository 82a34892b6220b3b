/*
 * Paints a wooden board with centred text onto a canvas and returns it as a texture.
 */
import type { CanvasTexture } from 'three'
import { canvasTexture, withStops } from '#core/graphics/textures.ts'

/** A painted board with a name, which shrinks to fit down to a size that can still be read. */
export const paintSign = (text: string, width = 640, height = 160): CanvasTexture =>
  canvasTexture(width, height, (pen) => {
    pen.fillStyle = withStops(pen.createLinearGradient(0, 0, 0, height), [
      [0, '#e3ad6c'],
      [1, '#b87b42'],
    ])
    pen.strokeStyle = '#6b3d1c'
    pen.lineWidth = 10
    pen.beginPath()
    // The 10 px outline straddles the path, 5 px to each side, so the inset of 6 keeps it whole
    // within the canvas.
    pen.roundRect(6, 6, width - 12, height - 12, 26)
    pen.fill()
    pen.stroke()

    pen.strokeStyle = 'rgba(107,61,28,0.25)'
    pen.lineWidth = 3
    for (const share of [0.3, 0.58, 0.8]) {
      const y = share * height
      pen.beginPath()
      pen.moveTo(24, y)
      pen.bezierCurveTo(0.31 * width, y - 6, 0.66 * width, y + 6, width - 24, y - 2)
      pen.stroke()
    }

    pen.fillStyle = '#4a2810'
    pen.textAlign = 'center'
    pen.textBaseline = 'middle'
    let size = Math.round(0.46 * height)
    const setSize = () => (pen.font = `900 ${size}px system-ui, sans-serif`)
    // The font must be set before each measuring, as `measureText` uses the current one. At height
    // 160 the size starts at 74 and falls by 4 to 22 at the lowest (26 still passes the test);
    // longer text then runs into the margin.
    for (setSize(); pen.measureText(text).width > width - 80 && size > 24; setSize()) size -= 4
    pen.fillText(text, width / 2, 0.53 * height)
  })
