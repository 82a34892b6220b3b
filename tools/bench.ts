/** npm run bench [-- chat start]: the named measurements of tools/bench/, or those that make up the table, one after the other. */
import { spawnSync } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'

const TABLE = ['start', 'core', 'chat', 'activities', 'music', 'karaoke', 'art', 'memory']
const folder = resolve(import.meta.dirname, 'bench')
const all = readdirSync(folder).map((file) => file.replace(/\.ts$/, ''))
const chosen = process.argv.slice(2)
const unknown = chosen.filter((name) => !all.includes(name))
if (unknown.length > 0) {
  console.error(`Não existe a medição "${unknown[0]}". Há: ${all.join(', ')}`)
  process.exit(1)
}
let failed = false
for (const name of chosen.length > 0 ? chosen : TABLE) {
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', resolve(folder, `${name}.ts`)], {
    stdio: 'inherit',
  })
  failed ||= status !== 0
}
process.exit(failed ? 1 : 0)
