/**
 * npm run bench -- idle: what the program takes of a processor core while nobody does anything, beside an empty page: with
 * clips off, with clips on, and while it records, which outside of a call it does for somebody with a shortcut for clips.
 * All are measured at the same time, so that a busy machine changes no ratio.
 */
import type { TalvioBridge } from '#shared/host/bridge.ts'
import { startClient, startServer, type Client } from '../../test/e2e/client.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const MEASURE_MS = 20_000
/** Until what was just opened has come to rest. */
const SETTLE_MS = 8_000

await Promise.all([buildHost(), buildUi()])
const server = await startServer()
// With fake media the recorder would get Chromium's test pattern in place of the window.
const env = { TALVIO_FAKE_MEDIA: '0' }
const open = (clips: boolean) => startClient({ server, user: 'ana', pages: null, clips, env })
const [empty, off, on, recording] = [await open(false), await open(false), await open(true), await open(true)]
const programs = [off, on, recording]

await recording.page.evaluate(async () => {
  const { config } = (window as unknown as { talvio: TalvioBridge }).talvio
  const { shortcuts } = await config.get()
  const clip = { id: 'clip', action: 'clip', enabled: true, vk: 120, label: 'F9' } as const
  await config.set({ shortcuts: { ...shortcuts, customList: [clip] } })
})
await recording.page.reload()

/** The seconds that all processes of the browser have worked. */
async function readClock({ page }: Client): Promise<() => Promise<number>> {
  const session = await page.context().browser()!.newBrowserCDPSession()
  return async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo')
    return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0)
  }
}
const clocks = await Promise.all([empty, ...programs].map(readClock))

/** In percent of one core. */
async function measure(): Promise<number[]> {
  await empty.page.waitForTimeout(SETTLE_MS)
  const begin = performance.now()
  const before = await Promise.all(clocks.map((read) => read()))
  await empty.page.waitForTimeout(MEASURE_MS)
  const after = await Promise.all(clocks.map((read) => read()))
  const passed = (performance.now() - begin) / 1000
  return after.map((seconds, at) => (100 * (seconds - before[at]!)) / passed)
}

async function compare(scene: string, offGoal: number, recordingGoal: number): Promise<void> {
  const [nothing, without, withClips, recorded] = await measure()
  line(`${scene}, clipes desligados`, without!, '%', { value: nothing!, name: 'página vazia' }, offGoal)
  const baseline = { value: without!, name: 'desligados' }
  line(`${scene}, ligados`, withClips!, '%', baseline, 1.5)
  line(`${scene}, gravando`, recorded!, '%', baseline, recordingGoal)
}

await empty.page.setContent('')
for (const { page } of programs) {
  await page.getByRole('button', { name: 'Turma', exact: true }).click()
  await page.locator('.sidebar').getByText('geral', { exact: true }).click()
  await page.locator('.pet-dock .room-art').waitFor()
}
// Without a graphics card each step of the pet has the whole window drawn anew while it is recorded.
await compare('Com mascote', 15, 4)
for (const { evaluate } of programs)
  await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.blur())
await compare('Ao lado de um jogo', 8, 4)

for (const { evaluate } of programs)
  await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.minimize())
const [nothing, ...hidden] = await measure()
for (const [at, name] of ['clipes desligados', 'ligados', 'gravando'].entries()) {
  const limit = { value: 2, name: '% acima da página vazia' }
  line(`Minimizado, ${name}`, Math.max(0, hidden[at]! - nothing!), '%', limit, 1)
}

for (const { evaluate } of programs)
  await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.restore())
for (const { page } of programs) await page.locator('.pet-dock').evaluate((dock) => dock.remove())
await compare('Sem mascote', 4, 2.5)

await Promise.all([empty, ...programs].map(({ close }) => close()))
await server.close()
process.exit()
