import type { Animal } from '../../../../procedural-animals/index.ts'
import type { ViewerOptions } from './options.ts'
import { openStage, VIEWS } from './stage.ts'

const STEP_S = 1 / 60
const PHASES = 8

/** Side, front and top in rows, through one stride; through two seconds when it has none. */
export function strideSheet(animal: Animal, options: ViewerOptions): HTMLCanvasElement {
  const { cell, after, zoom, aim } = options
  const stage = openStage(document.createElement('canvas'), animal, options)
  stage.resize(cell, cell)
  const views = Object.keys(VIEWS) as (keyof typeof VIEWS)[]
  const sheet = Object.assign(document.createElement('canvas'), {
    width: cell * PHASES,
    height: cell * views.length,
  })
  const board = sheet.getContext('2d')!
  const live = (seconds: number) => {
    for (let passed = 0; passed < seconds - STEP_S / 2; passed += STEP_S) animal.update(STEP_S)
  }
  live(after)
  const { freq } = animal.state.stats
  for (let phase = 0; phase < PHASES; phase++) {
    for (const [row, view] of views.entries()) {
      stage.draw(view, zoom, aim)
      board.drawImage(stage.surface.canvas, phase * cell, row * cell)
    }
    live((freq > 0 ? 1 / freq : 2) / PHASES)
  }
  stage.surface.dispose()
  return sheet
}
