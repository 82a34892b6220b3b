import { expect, test } from 'vitest'
import { intoBlocks } from './blocks.ts'

const range = (from: number, to: number) => Array.from({ length: to - from }, (_, at) => String(from + at))

test('a message keeps its block whatever comes or goes around it', () => {
  const blockOf = new Map<string, number>()
  const look = (ids: string[]) =>
    new Map(intoBlocks(ids, blockOf).flatMap(({ key, ids: held }) => held.map((id) => [id, key] as const)))
  const first = look(range(500, 600))
  for (const ids of [
    range(500, 700),
    range(400, 700),
    range(400, 700).filter((id) => Number(id) % 7),
    range(333, 750).filter((id) => Number(id) % 7),
  ]) {
    const now = look(ids)
    const held = (key: number) => [...now.values()].filter((other) => other === key).length
    expect([...now.keys()]).toEqual(ids)
    for (const [id, key] of first) if (now.has(id)) expect(now.get(id)).toBe(key)
    expect(Math.max(...[...now.values()].map(held))).toBeLessThanOrEqual(40)
  }
})
