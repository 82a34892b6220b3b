/** npm run bench -- start: how long the program takes to its signed-in frame, beside an empty page on the same host. */
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import { startClient, startServer, type ClientOptions } from '../../test/e2e/client.ts'
import { startSmallSite } from '../../test/e2e/small-site.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const RUNS = 5
await Promise.all([buildHost(), buildUi()])
const server = await startServer()
const site = await startSmallSite()

interface Start {
  /** Until the wanted element is there. */
  whole: number
  /** From the page's request to its first picture. */
  picture: number
}
let scripts: string[] = []

async function measure(options: ClientOptions, selector: string): Promise<Start> {
  const start = performance.now()
  const { page, close } = await startClient(options)
  await page.locator(selector).first().waitFor()
  const whole = performance.now() - start
  const picture = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]!.startTime,
  )
  // What the dock and the chat load once they are seen arrives in the meantime.
  scripts = await page.evaluate(
    (until) =>
      performance
        .getEntriesByType('resource')
        .filter(({ startTime }) => startTime < until)
        .map(({ name }) => new URL(name).pathname)
        .filter((path) => path.endsWith('.js')),
    picture,
  )
  await close()
  return { whole, picture }
}

const empty: Start[] = []
const frame: Start[] = []
for (let run = 0; run < RUNS; run++) {
  empty.push(await measure({ server, pages: site.url }, '#oi'))
  frame.push(await measure({ server, user: 'ana', pages: null, clips: true }, '.app'))
}
await Promise.all([server.close(), site.close()])

// The quickest run: other programs on the machine only add time.
const best = (starts: Start[], part: keyof Start) => Math.min(...starts.map((start) => start[part]))
const loaded = await Promise.all(
  [...new Set(scripts)].map((path) => readFile(resolve(import.meta.dirname, `../../dist/renderer${path}`))),
)
const kilobytes = loaded.reduce((sum, code) => sum + gzipSync(code).length, 0) / 1024
const beside = (part: keyof Start) => ({ value: best(empty, part), name: 'página vazia' })
line('Programa aberto', best(frame, 'whole'), 'ms', beside('whole'), 2)
line('Primeiro quadro', best(frame, 'picture'), 'ms', beside('picture'), 5)
line('Scripts até aí, comprimidos', kilobytes, 'KB', { value: 180, name: 'limite' }, 1)
process.exit()
