/**
 * npm run bench -- idle: what the program takes of a processor core while nobody does anything, beside an empty page, with
 * the clip recorder off and on. All are measured at the same time, so that a busy machine changes no ratio.
 */
import type { CDPSession } from 'playwright-core'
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
const [empty, off, on] = [await open(false), await open(false), await open(true)]
const programs = [off, on]
const clients = [empty, off, on]

const sessions = new Map<Client, CDPSession>()
for (const client of clients)
  sessions.set(client, await client.page.context().browser()!.newBrowserCDPSession())
const secondsOf = async (client: Client) => {
  const { processInfo } = await sessions.get(client)!.send('SystemInfo.getProcessInfo')
  return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0)
}

/** In percent of one core, for all processes of the browser together. */
async function measure() {
  await empty.page.waitForTimeout(SETTLE_MS)
  const begin = performance.now()
  const before = await Promise.all(clients.map(secondsOf))
  await empty.page.waitForTimeout(MEASURE_MS)
  const after = await Promise.all(clients.map(secondsOf))
  const passed = (performance.now() - begin) / 1000
  const [nothing, without, withClips] = clients.map((_, at) => (100 * (after[at]! - before[at]!)) / passed)
  return { nothing: nothing!, without: without!, withClips: withClips! }
}

async function compare(scene: string): Promise<void> {
  const { nothing, without, withClips } = await measure()
  line(`${scene}, sem clipes`, without, '%', { value: nothing, name: 'página vazia' }, Infinity)
  line(`${scene}, com clipes`, withClips, '%', { value: without, name: 'sem clipes' }, 1.5)
}

await empty.page.setContent('')
for (const { page } of programs) {
  await page.getByRole('button', { name: 'Turma', exact: true }).click()
  await page.locator('.sidebar').getByText('geral', { exact: true }).click()
  await page.locator('.pet-dock .room-art').waitFor()
}
await compare('Mascote à vista')

for (const { evaluate } of programs)
  await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.blur())
await compare('O mesmo, ao lado de um jogo')

for (const { page } of programs) await page.locator('.pet-dock').evaluate((dock) => dock.remove())
await compare('Sem mascote')

for (const { evaluate } of programs)
  await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.minimize())
const hidden = await measure()
const limit = { value: 2, name: '% a mais que a página vazia' }
line('Minimizado, sem clipes', hidden.without - hidden.nothing, '%', limit, 1)
line('Minimizado, com clipes', hidden.withClips - hidden.nothing, '%', limit, 1)

await Promise.all(clients.map(({ close }) => close()))
await server.close()
process.exit()
