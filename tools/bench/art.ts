/** npm run bench -- art: the main thread's work for a whole wardrobe of dressed pets, beside the part of it in view. */
import { openModules, outside } from '../../test/browser/modules.ts'
import { line } from '../bench-line.ts'

/** Written out, since the tools' types know no style sheets. */
interface Wardrobe {
  IN_VIEW: number
  showWardrobe(count: number): Promise<void>
  restAllDrawings(rest: boolean): void
}

const SETTLE_MS = 1000
const MEASURE_MS = 3000

const { page, run, close } = await openModules()
const devtools = await page.context().newCDPSession(page)
await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })

async function busyMs(): Promise<number> {
  const { metrics } = await devtools.send('Performance.getMetrics')
  return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
}

/** Milliseconds of work in a second, after a change to the page. */
async function costAfter(change: (wardrobe: Wardrobe) => Promise<void>): Promise<number> {
  await run([outside('test/graphics/wardrobe.tsx')], change)
  await page.waitForTimeout(SETTLE_MS)
  const before = await busyMs()
  await page.waitForTimeout(MEASURE_MS)
  return (((await busyMs()) - before) * 1000) / MEASURE_MS
}

const visible = await costAfter(async (wardrobe) => wardrobe.showWardrobe(wardrobe.IN_VIEW))
const whole = await costAfter(async (wardrobe) => wardrobe.showWardrobe(Infinity))
const hidden = await costAfter(async (wardrobe) => wardrobe.restAllDrawings(true))
line('Guarda-roupa inteiro, por segundo', whole, 'ms', { value: visible, name: 'só o que se vê' }, 2)
line('Guarda-roupa com a janela oculta', hidden, 'ms', { value: whole, name: 'com a janela à vista' }, 0.1)
await close()
process.exit()
