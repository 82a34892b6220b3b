import type { Texture } from 'three'
import { canvasTexture, type Paint } from '#core/graphics/textures.ts'
import { RUNNER_POWERS, type RunnerPower } from '#shared/party/runner-rules.ts'
import { keptTexture, starPath } from '../../core/textures.ts'
import { fillDisc } from '../../core/scenery.ts'

function iconTexture(power: RunnerPower, paintSign: Paint): () => Texture {
  return keptTexture(() =>
    canvasTexture(128, 128, (pen) => {
      fillDisc(pen, RUNNER_POWERS[power].color, 64, 64, 58)
      pen.strokeStyle = 'rgba(255,255,255,.9)'
      pen.lineWidth = 7
      pen.stroke()
      pen.fillStyle = pen.strokeStyle = '#fff'
      pen.lineCap = pen.lineJoin = 'round'
      paintSign(pen)
    }),
  )
}

const TEXTURES: Record<RunnerPower, () => Texture> = {
  boost: iconTexture('boost', (pen) => {
    pen.lineWidth = 13
    pen.stroke(new Path2D('M34 36l28 28l-28 28M64 36l28 28l-28 28'))
  }),
  inv: iconTexture('inv', (pen) => {
    starPath(pen, 64, 66, 38, 17, 5)
    pen.fill()
  }),
  wave: iconTexture('wave', (pen) => {
    fillDisc(pen, '#fff', 64, 64, 9)
    pen.lineWidth = 8
    for (const radius of [22, 36])
      for (const facing of [0, Math.PI]) {
        pen.beginPath()
        pen.arc(64, 64, radius, facing - 0.9, facing + 0.9)
        pen.stroke()
      }
  }),
}

export const runnerItemTexture = (power: RunnerPower): Texture => TEXTURES[power]()
