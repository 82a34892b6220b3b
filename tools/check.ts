/** npm run check: the types of everything, and that the host uses only what the stand-in for Electron has. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { runTool } from './run-tool.ts'

const root = resolve(import.meta.dirname, '..')

// Electron's declarations claim the module's name, and would win over the stand-in without a word.
const declarations = readFileSync(resolve(root, 'node_modules/electron/electron.d.ts'), 'utf8')
mkdirSync(resolve(root, 'node_modules/.cache/electron'), { recursive: true })
writeFileSync(
  resolve(root, 'node_modules/.cache/electron/electron-types.d.ts'),
  declarations.replaceAll(/declare module '(electron[^']*)'/g, "declare module 'real-$1'"),
)

const tsc = (...args: string[]) => runTool('typescript/bin/tsc', args)
const passed = [tsc('-b'), tsc('-p', 'src/devshell/tsconfig.host.json')]
process.exit(passed.every(Boolean) ? 0 : 1)
