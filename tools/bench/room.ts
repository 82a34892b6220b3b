/** npm run bench -- room: the processor's work for a large, lively room. Blurs are painted on other threads, so all count. */
import { openModules, outside } from '../../test/browser/modules.ts'
import { line } from '../bench-line.ts'

/** Written out, since the tools' types know no style sheets. */
interface BusyRoom {
  showRoom(wall: string, floor: string): void
  restAllDrawings(rest: boolean): void
}

const { page, run, close } = await openModules()
const browser = await page.context().browser()!.newBrowserCDPSession()

async function processorSeconds(): Promise<number> {
  const { processInfo } = await browser.send('SystemInfo.getProcessInfo')
  return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0)
}

/** Milliseconds of work in a second, once a change to the room has settled. */
async function costAfter(change: (room: BusyRoom) => Promise<void>): Promise<number> {
  await run([outside('test/graphics/busy-room.tsx')], change)
  await page.waitForTimeout(1500)
  const [before, since] = [await processorSeconds(), performance.now()]
  await page.waitForTimeout(4000)
  return (1e6 * ((await processorSeconds()) - before)) / (performance.now() - since)
}

const plain = await costAfter(async (room) => room.showRoom('papel-listrado', 'piso-madeira'))
const blurred = await costAfter(async (room) => room.showRoom('parede-fogo-gelo', 'piso-galaxia'))
const hidden = await costAfter(async (room) => room.restAllDrawings(true))
line(
  'Quarto com fogo e galáxia, por segundo',
  blurred,
  'ms',
  { value: plain, name: 'com papel e madeira' },
  2,
)
line('Quarto com a janela oculta', hidden, 'ms', { value: blurred, name: 'com a janela à vista' }, 0.1)
await close()
process.exit()
