/**
 * A picture of the program: npm run look -- --user ana [--theme light] [--size 940x560] [--scale 1.4] [--steps steps.mjs] out.png
 * Steps: export default async ({ page, pages, server, shot }) => {…}, Playwright pages; --users ana,bruno opens several (out-ana.png …).
 * Clips are off, unless --clips is given.
 * --line 250 puts 250 ms between the program and its server, --rate 1000 leaves 1,000 kbit/s; steps get it as `line`.
 * Steps in 3-D begin with `const time = await holdTime()` and end with `await time.draw()`.
 */
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { parseArgs } from 'node:util'
import type { Page } from 'playwright-core'
import { startMediaServer } from '../dev-server/media/index.ts'
import { startClient, startServer, type Client } from '../test/e2e/client.ts'
import { stopPages } from '../test/e2e/pages.ts'
import { holdTime } from '../test/e2e/time.ts'
import { openLine } from './line.ts'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    user: { type: 'string' },
    users: { type: 'string' },
    theme: { type: 'string' },
    size: { type: 'string', default: '1280x800' },
    scale: { type: 'string' },
    steps: { type: 'string' },
    clips: { type: 'boolean' },
    line: { type: 'string', default: '0' },
    rate: { type: 'string', default: '0' },
    'signed-out': { type: 'boolean' },
  },
})
const out = resolve(positionals[0] ?? 'look.png')
const [width, height] = values.size.split('x').map(Number)
const size = { width: width!, height: height! }
const users = values['signed-out'] ? [undefined] : (values.users ?? values.user ?? 'ana').split(',')
const theme = values.theme === 'light' ? 'light' : 'dark'
const scale = values.scale ? Number(values.scale) : undefined

// Only a picture with steps can be one of a call.
const server = await startServer({ media: values.steps ? await startMediaServer() : undefined })
const line = await openLine(server.url)
line.rtt = Number(values.line)
line.kbps = Number(values.rate)
// Pictures come over it, too.
server.app.url = line.url
const env = { TALVIO_API_URL: line.url }
const clients: Client[] = []
const pages: Record<string, Page> = {}
const shot = async (page: Page, file: string) => {
  await page.screenshot({ path: file, timeout: 120_000 })
  console.log(file)
}
try {
  for (const user of users) {
    const client = await startClient({ server, user, theme, scale, size, clips: values.clips, env })
    clients.push(client)
    const { page } = client
    pages[user ?? 'ninguem'] = page
    page.on('pageerror', (error) => console.error(`[${user}]`, error.stack ?? error.message))
    page.on('console', (message) => {
      if (message.location().url.endsWith('/favicon.ico') || message.text().includes('GPU stall')) return
      if (['error', 'warning'].includes(message.type())) console.error(`[${user}]`, message.text())
    })
    page.setDefaultTimeout(10_000)
    await page.waitForLoadState('networkidle', { timeout: 15_000 }).catch(() => {})
  }
  if (values.steps) {
    const { default: steps } = await import(pathToFileURL(resolve(values.steps)).href)
    const [{ page, evaluate }] = clients as [Client]
    const hold = () => holdTime(server, ...Object.values(pages))
    await steps({ line, page, pages, server, evaluate, clients, shot, holdTime: hold })
  }
} catch (error) {
  // The picture shows where the steps got stuck.
  console.error(error)
  process.exitCode = 1
} finally {
  for (const [user, page] of Object.entries(pages))
    await shot(page, users.length > 1 ? out.replace(/(\.\w+)?$/, `-${user}$1`) : out).catch(console.error)
  await Promise.all(clients.map((client) => client.close()))
  await stopPages()
  line.close()
  await server.close()
}
process.exit()
