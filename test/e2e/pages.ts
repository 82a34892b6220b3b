import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createServer, type ViteDevServer } from 'vite'
import { UI_CONFIG } from '../../tools/build.ts'

let serving: Promise<ViteDevServer> | undefined

/** Serves the pages from their sources, so nobody builds the whole tree for one look. One server for each process. */
export async function servePages(): Promise<string> {
  serving ??= serve()
  const address = (await serving).httpServer!.address()
  if (!address || typeof address === 'string') throw new Error('The pages have no port')
  return `http://127.0.0.1:${address.port}/`
}

async function serve(): Promise<ViteDevServer> {
  const server = await createServer({
    ...UI_CONFIG,
    // Two servers that prepare the packages in one folder take them away from each other's pages.
    cacheDir: await mkdtemp(join(tmpdir(), 'bramblo-pages-')),
    logLevel: 'error',
    clearScreen: false,
    // Without watching and hot reloading a file that somebody saves meanwhile doesn't disturb the page.
    server: { port: 0, strictPort: false, hmr: false, watch: null },
  })
  return server.listen()
}

export async function stopPages(): Promise<void> {
  const server = await serving
  serving = undefined
  if (!server) return
  await server.close()
  // Packages may still be on their way into the folder; what is left of it then is the system's to clear.
  await rm(server.config.cacheDir, { recursive: true, force: true, maxRetries: 5 }).catch(() => {})
}
