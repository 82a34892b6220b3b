import { afterEach, beforeEach, expect, test } from 'vitest'
import { openDemo } from '../test-client.ts'
import { WATCH_MS } from './numbers.ts'
import { addTable, watch } from './tables.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => void (demo = await openDemo()))
afterEach(() => demo.close())

test('a table moves while somebody watches it or has chips there, and wakes up fresh', async () => {
  const { server, ana, bruno } = demo
  const { app } = server
  const seen = { ticks: 0, wakes: 0, company: 0 }
  const players = new Set<string>()
  addTable(app, 'test', {
    event: 'BET_TABLE',
    view: (reader) => ({ reader, ...seen }),
    players: () => players,
    tick: () => ++seen.ticks % 100 === 0,
    wake: () => seen.wakes++,
    company: () => seen.company++,
  })
  const pass = (ms: number) => app.clock.advance(ms)
  pass(5000)
  expect(seen.ticks).toBe(0)

  watch(app, 'test', ana.id)
  players.add(bruno.id)
  pass(10_000)
  expect(await ana.next('BET_TABLE')).toMatchObject({ reader: ana.id, ticks: 100 })
  expect(await bruno.next('BET_TABLE')).toMatchObject({ reader: bruno.id, ticks: 100 })
  pass(WATCH_MS)
  expect(seen.ticks).toBe(550)
  expect(seen.company).toBeLessThan(WATCH_MS / 100)

  players.clear()
  pass(100)
  pass(60_000)
  expect(seen).toMatchObject({ ticks: 551, wakes: 1 })
  watch(app, 'test', bruno.id)
  expect(seen.wakes).toBe(2)
})
