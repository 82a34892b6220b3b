/**
 * node -r ./dist/devshell/index.cjs dist/main/index.cjs
 * The built host runs unchanged; only its require('electron') is answered here.
 */
import Module from 'node:module'
import { dirname } from 'node:path'
import { runInThisContext } from 'node:vm'
import * as browser from './browser.ts'
import * as electron from './index.ts'
import { enter } from './refusals.ts'

enter('loading')
const modules = Module as unknown as { _load: (name: string, ...rest: unknown[]) => unknown }
const load = modules._load
modules._load = function (name, ...rest) {
  return name === 'electron' ? electron : load.call(this, name, ...rest)
}
const { isPackaged } = electron.app
const program = electron.app.getAppPath()
Object.assign(process, { defaultApp: !isPackaged, resourcesPath: isPackaged ? dirname(program) : program })
// Copies are installed on Windows, where the updater is another one than here.
if (isPackaged) Object.defineProperty(process, 'platform', { value: 'win32' })

setImmediate(async () => {
  try {
    await electron.app.start()
  } catch (error) {
    console.error('devshell:', error instanceof Error ? error.message : error)
    electron.app.exit(1)
  }
  process.send?.({ ready: browser.devtoolsUrl })
})
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => electron.app.exit(0))

// A test runs functions inside the host, as with Playwright's own electron.evaluate.
process.on('message', async ({ id, code, arg }: { id: number; code: string; arg: unknown }) => {
  try {
    process.send!({ id, value: await runInThisContext(`(${code})`)(electron, arg) })
  } catch (error) {
    process.send!({ id, error: String(error) })
  }
})
process.once('disconnect', () => electron.app.exit(1)) // whoever started the host is gone
process.channel?.unref()
