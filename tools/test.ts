/** npm test: types, lint, format, build and every test, closed by one line with the numbers. */
import { needChromium } from './need-chromium.ts'
import { runTool } from './run-tool.ts'

const failed: string[] = []
needChromium()

function step(what: string, program: string, args: string[], env: Record<string, string> = {}): void {
  console.log(`\n${what}…`)
  if (!runTool(program, args, env)) failed.push(what)
}

// Every step runs, so that one run shows everything that is wrong.
step('Tipos', 'tsx/dist/cli.mjs', ['tools/check.ts'])
step('Regras do código', 'oxlint/bin/oxlint', ['--deny-warnings'])
step('Formatação', 'oxfmt/bin/oxfmt', ['--check'])
step('Montagem', 'tsx/dist/cli.mjs', ['tools/build.ts'])
if (failed.length) console.error(`\nFalhou: ${failed.join(', ')}`)
// The browser tests open what was built, not the sources.
const env = { E2E_BUILT: '1', FAILED_STEPS: String(failed.length) }
step('Testes', 'vitest/vitest.mjs', ['run', ...process.argv.slice(2)], env)
process.exitCode = failed.length ? 1 : 0
