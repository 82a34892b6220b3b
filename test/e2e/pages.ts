import { createServer, type ViteDevServer } from 'vite'
import { UI_CONFIG } from '../../tools/build.ts'

let serving: Promise<ViteDevServer> | undefined

/** Serves the pages from their sources, so nobody builds the whole tree for one look. One server for each process. */
export async function servePages(): Promise<string> {
  serving ??= createServer({
    ...UI_CONFIG,
    logLevel: 'error',
    clearScreen: false,
    // Without watching and hot reloading a file that somebody saves meanwhile doesn't disturb the page.
    server: { port: 0, strictPort: false, hmr: false, watch: null },
  }).then((server) => server.listen())
  const address = (await serving).httpServer!.address()
  if (!address || typeof address === 'string') throw new Error('The pages have no port')
  return `http://127.0.0.1:${address.port}/`
}

export async function stopPages(): Promise<void> {
  const server = await serving
  serving = undefined
  await server?.close()
}
