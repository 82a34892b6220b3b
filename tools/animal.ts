/**
 * A picture of an animal: npm run animal -- 'species=cheetah&speed=trot&sheet' out.png
 * It shows the page renderer/features/worlds/animals/ for that address; options.ts there lists what it may say.
 */
import { resolve } from 'node:path'
import { launchChromium, openPage } from '../test/browser/chromium.ts'
import { servePages, stopPages } from '../test/e2e/pages.ts'

const [address = '', out = 'animal.png'] = process.argv.slice(2)
const browser = await launchChromium()
try {
  const page = await openPage(browser)
  page.on('pageerror', (error) => console.error(error.stack ?? error.message))
  page.on('console', (message) => {
    if (message.type() === 'error' && !/favicon|@vite/.test(message.location().url))
      console.error(message.text())
  })
  await page.goto(`${await servePages()}features/worlds/animals/index.html?${address}`)
  await page.locator('[data-ready]').waitFor()
  console.log(await page.title())
  const sheet = page.locator('canvas:not(#stage)')
  if (await sheet.count()) await sheet.screenshot({ path: resolve(out) })
  else await page.screenshot({ path: resolve(out) })
  console.log(resolve(out))
} finally {
  await browser.close()
  await stopPages()
}
process.exit()
