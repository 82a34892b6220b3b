/** npm run bench -- karaoke: what new marks cost the page, in a long song and in a short one. */
import type { KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { channelNamed } from '../../dev-server/test-client.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { joinAndListen } from '../../test/e2e/listener.ts'
import { stopPages } from '../../test/e2e/pages.ts'
import { line } from '../bench-line.ts'

const LINE = 'vem pra varanda vem cantar'
const WORDS_PER_LINE = 5
const EVENTS = 50

const server = await startServer({ media: await startMediaServer() })
const { page, close } = await startClient({ server, user: 'ana' })
await joinAndListen(page)
await page.getByRole('button', { name: 'Atividades' }).first().click()
await page.getByRole('dialog').getByText('Bramblo Karaoke').first().click()
await page.getByText('Que música vai ser?').waitFor()

const [me, channelId] = [server.userId('ana'), channelNamed(server, 'Sala').id]
const tell = (event: { t: string; view?: KaraokeView; live?: object }) =>
  server.app.gateway.send(me, 'KARAOKE', { channelId, ...event })
const devtools = await page.context().newCDPSession(page)
// The thread's own time: a busy machine adds nothing to it.
await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })

async function busyMs(): Promise<number> {
  const { metrics } = await devtools.send('Performance.getMetrics')
  const counted = metrics.filter(({ name }) => /^(Script|Layout|RecalcStyle)Duration$/.test(name))
  return 1000 * counted.reduce((sum, { value }) => sum + value, 0)
}

async function costOfMark(lineCount: number): Promise<number> {
  const lines = Array.from({ length: lineCount }, (_, at) => ({ x: LINE, t: at * 1000 }))
  const song = {
    id: `${lineCount}`,
    title: 'Medida',
    artist: 'Bramblo',
    by: me,
    synced: true,
    lines,
    videos: {},
  }
  const view: KaraokeView = {
    ...{ channelId, song, serverTime: Date.now(), startAt: Date.now() - 5000, hostId: me },
    ...{ people: [], queue: [], singers: [], live: {} },
    phase: 'sing',
    config: { mode: 'juntos', version: 'karaoke' },
  }
  tell({ t: 'view', view })
  await page.waitForFunction(`document.querySelectorAll('.lyric-line').length === ${lineCount}`)
  await page.waitForTimeout(1000)
  const before = await busyMs()
  for (let sung = 1; sung <= EVENTS; sung++) {
    const m = '2'.repeat(sung).padEnd(lineCount * WORDS_PER_LINE, '0')
    const p = lines.map((_, at) => ((at + 1) * WORDS_PER_LINE <= sung ? 2 : 0))
    tell({ t: 'live', live: { [me]: { s: 0, h: sung, n: m.length, p, m } } })
    await page.waitForTimeout(60)
  }
  await page.waitForFunction(`document.querySelectorAll('[data-mark="2"]').length === ${EVENTS}`)
  return ((await busyMs()) - before) / EVENTS
}

await costOfMark(20)
const short = await costOfMark(12)
line('Palavra marcada, 120 linhas', await costOfMark(120), 'ms', { value: short, name: 'com 12 linhas' }, 2)

await close()
await stopPages()
await server.close()
process.exit()
