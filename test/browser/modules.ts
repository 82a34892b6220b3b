import { resolve } from 'node:path'
import { normalizePath } from 'vite'
import { servePages, stopPages } from '../e2e/pages.ts'
import { launchChromium, openPage } from './chromium.ts'

/** The path for `run` of a file of the project that lies outside `renderer/`. In a text, Windows' backslashes would go. */
export const outside = (file: string) => `@fs/${normalizePath(resolve(file))}`

/** A page with the program's modules, but without the program. */
export async function openModules() {
  const browser = await launchChromium()
  const page = await openPage(browser)
  page.on('console', (message) => {
    // The page server's own script complains that nothing is reloaded here.
    if (message.type() === 'error' && !message.location().url.includes('/@vite/'))
      console.error(message.text())
  })
  await page.route('**/empty.html', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }),
  )
  await page.goto(`${await servePages()}empty.html`)
  return {
    page,
    /** Runs a function in the page. It gets the modules of these paths under `renderer/`. */
    run: <Modules extends unknown[], Result>(
      paths: { [At in keyof Modules]: string },
      work: (...modules: Modules) => Promise<Result>,
    ): Promise<Result> => {
      // As text, or the test runner would make the imports its own.
      const imports = paths.map((path) => `import('/${path}')`).join()
      return page.evaluate(`Promise.all([${imports}]).then((modules) => (${String(work)})(...modules))`)
    },
    close: async () => {
      await browser.close()
      await stopPages()
    },
  }
}
