import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'
import { expect, test } from 'vitest'

const { imports } = JSON.parse(readFileSync('package.json', 'utf8')) as { imports: Record<string, string> }

function resolve(from: string, path: string): string {
  const alias = Object.keys(imports).find((key) => path.startsWith(key.slice(0, -1)))
  return alias ? join(imports[alias]!.slice(0, -1), path.slice(alias.length - 1)) : join(dirname(from), path)
}

/** What is paid for at every start: each module, with the way by which it first comes. */
function startModules(): Map<string, string> {
  const ways = new Map([['renderer/main.tsx', 'renderer/main.tsx']])
  for (const [file, way] of ways) {
    const code = readFileSync(file, 'utf8')
    for (const [, path] of code.matchAll(
      /^(?:import|export)\s+(?!type\s)(?:[\w\s{},*$]*\sfrom\s+)?'([#.][^']*\.tsx?)'/gm,
    )) {
      const to = resolve(file, path!)
      if (!ways.has(to) && existsSync(to)) ways.set(to, `${to} < ${way}`)
    }
  }
  return ways
}

test('the start loads no drawing, no animal and no block of a game', () => {
  const heavy = /^(renderer\/(art|core\/ui\/play)|procedural-animals)\//
  const ways = [...startModules()].filter(([file]) => heavy.test(file) && !file.endsWith('/playing.ts'))
  expect(ways.map(([, way]) => way)).toEqual([])
})
