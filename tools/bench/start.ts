/** npm run bench -- start: how long the program takes to its signed-in frame, beside an empty page on the same host. */
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import { startClient, startServer, type ClientOptions } from '../../test/e2e/client.ts'
import { startSmallSite } from '../../test/e2e/small-site.ts'
import { buildHost, buildUi } from '../build.ts'

const RUNS = 5
await Promise.all([buildHost(), buildUi()])
const server = await startServer()
const site = await startSmallSite()
let scripts: string[] = []

async function measure(options: ClientOptions, selector: string): Promise<number> {
  const start = performance.now()
  const { page, close } = await startClient(options)
  await page.locator(selector).first().waitFor()
  const time = performance.now() - start
  scripts = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map(({ name }) => new URL(name).pathname)
      .filter((path) => path.endsWith('.js')),
  )
  await close()
  return time
}

const empty: number[] = []
const frame: number[] = []
for (let run = 0; run < RUNS; run++) {
  empty.push(await measure({ server, pages: site.url }, '#oi'))
  frame.push(await measure({ server, user: 'ana', pages: null }, '.app'))
}
await Promise.all([server.close(), site.close()])

const median = (times: number[]) => times.toSorted((a, b) => a - b)[RUNS >> 1]!
const loaded = await Promise.all(
  [...new Set(scripts)].map((path) => readFile(resolve(import.meta.dirname, `../../dist/renderer${path}`))),
)
const kilobytes = loaded.reduce((sum, code) => sum + gzipSync(code).length, 0) / 1024
console.log(`Página vazia      ${median(empty).toFixed(0)} ms
Programa aberto   ${median(frame).toFixed(0)} ms
Razão             ${(median(frame) / median(empty)).toFixed(2)}
Scripts até aí    ${kilobytes.toFixed(0)} KB comprimidos`)
process.exit()
