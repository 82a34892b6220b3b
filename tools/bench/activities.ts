/** npm run bench -- activities: a frame of the whiteboard with a new piece of a stroke, full beside nearly empty. */
import type * as Composite from '../../renderer/features/activities/drawing/composite.ts'
import { openModules } from '../../test/browser/modules.ts'
import { line } from '../bench-line.ts'

const { page, run, close } = await openModules()
// The tool that runs this file marks functions with a helper, which the page needs as well.
await page.evaluate('globalThis.__name = (work) => work')

const [few, many] = await run(
  ['features/activities/drawing/composite.ts'],
  async (composite: typeof Composite) => {
    const FRAMES = 40
    const POINTS = 60
    const scribble = (at: number) => ({
      u: `${at % 3}`,
      id: `${at}`,
      c: '#f8fafc',
      w: 7,
      p: Array.from({ length: POINTS }, (_, step) => [
        ((at * 137) % 1300) + step * 5,
        ((at * 59) % 900) + 50 + 40 * Math.sin(step / 4),
      ]).flat(),
    })
    const boards = [30, 3000].map((count) => ({
      strokes: Array.from({ length: count }, (_, at) => scribble(at)),
      picture: composite.createLayer(1600, 1000),
      cache: composite.createRenderCache(),
      times: [] as number[],
    }))
    // In turns, so that a busy moment of the machine meets both.
    for (let frame = 0; frame < FRAMES; frame++) {
      for (const { strokes, picture, cache, times } of boards) {
        strokes.at(-1)!.p.push(frame * 20, 500, frame * 20 + 10, 520)
        const start = performance.now()
        composite.compositeBoard(picture.canvas, strokes, cache)
        // A canvas paints only when somebody wants its pixels.
        picture.getImageData(0, 0, 1, 1)
        times.push(performance.now() - start)
      }
    }
    return boards.map(({ times }) => times.sort((a, b) => a - b)[FRAMES / 2])
  },
)
line('Quadro: novo trecho com 3.000 traços', many, 'ms', { value: few, name: 'com 30 traços' }, 2)
await close()
process.exit()
