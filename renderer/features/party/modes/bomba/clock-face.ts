import { canvasTexture } from '#core/graphics/textures.ts'
import { formatBombClock } from '#shared/party/rules.ts'

export const CLOCK_RED = '#ff3030'
export const CLOCK_GREEN = '#5cff7a'
const font = (size: number) => `bold ${size}px Consolas, "DejaVu Sans Mono", monospace`

/** The display of the clock box. */
export class ClockFace {
  readonly texture = canvasTexture(512, 256, () => {})
  /** The digits that are lit; empty in the dark half of a blink. */
  text = ''
  private key = ''

  /** Paints only what differs from the last call. */
  draw(text: string, color: string, target: number): void {
    const key = `${text}|${color}|${target}`
    if (key === this.key) return
    this.key = key
    this.text = text
    const pen = this.texture.image.getContext('2d')!
    pen.textAlign = 'center'
    pen.textBaseline = 'middle'
    pen.fillStyle = '#0a0304'
    pen.fillRect(0, 0, 512, 256)
    pen.font = font(150)
    pen.fillStyle = 'rgba(255,48,48,.08)'
    pen.fillText('88.88', 256, 104)
    pen.fillStyle = pen.shadowColor = color
    pen.shadowBlur = 26
    pen.fillText(text, 256, 104)
    pen.shadowBlur = 0
    pen.font = font(34)
    pen.fillStyle = '#ffb02e'
    if (target) pen.fillText(`TEMPO DA BOMBA ${formatBombClock(target)}`, 256, 214)
    this.texture.needsUpdate = true
  }
}
