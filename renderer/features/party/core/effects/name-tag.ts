import { Sprite, SpriteMaterial } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'

const FONT = '800 44px "Segoe UI", system-ui, sans-serif'
const HEIGHT_PX = 72
const WIDEST_PX = 560
export const NAME_HEIGHT = 0.24

let ruler: CanvasRenderingContext2D | undefined

function widthOf(name: string): number {
  ruler ??= document.createElement('canvas').getContext('2d')!
  ruler.font = FONT
  return Math.min(WIDEST_PX, Math.ceil(ruler.measureText(name).width) + 56)
}

/** A name on a dark pill, seen through walls. */
export class NameTag extends Sprite {
  constructor(name: string, color: string) {
    const width = widthOf(name)
    const map = canvasTexture(width, HEIGHT_PX, (pen) => {
      pen.fillStyle = 'rgba(14,16,30,.78)'
      pen.beginPath()
      pen.roundRect(2, 6, width - 4, 60, 30)
      pen.fill()
      pen.fillStyle = color
      pen.beginPath()
      pen.arc(32, 36, 11, 0, 2 * Math.PI)
      pen.fill()
      pen.fillStyle = '#fff'
      pen.font = FONT
      pen.textBaseline = 'middle'
      pen.fillText(name, 50, 38, width - 64)
    })
    super(new SpriteMaterial({ map, transparent: true, depthTest: false }))
    this.scale.set((width / HEIGHT_PX) * NAME_HEIGHT, NAME_HEIGHT, 1)
    this.renderOrder = 10
  }
}
