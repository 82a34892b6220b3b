/** npm test: types, lint, format, build and every test, closed by one line with the numbers. */
import { spawnSync } from 'node:child_process'
import { resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')

/** The tests open what was built, not the sources. */
const env = { ...process.env, E2E_BUILT: '1' }

function step(what: string, program: string, ...args: string[]): boolean {
  console.log(`\n${what}…`)
  const bin = resolve(root, 'node_modules/.bin', program)
  const { status } = spawnSync(bin, args, {
    cwd: root,
    env,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) console.error(`Falhou: ${what}`)
  return status === 0
}

// Every step runs, so that one run shows everything that is wrong.
const passed = [
  step('Tipos', 'tsx', 'tools/check.ts'),
  step('Regras do código', 'oxlint', '--deny-warnings'),
  step('Formatação', 'oxfmt', '--check'),
  step('Montagem', 'tsx', 'tools/build.ts'),
  step('Testes', 'vitest', 'run', ...process.argv.slice(2)),
]
process.exit(passed.every(Boolean) ? 0 : 1)
