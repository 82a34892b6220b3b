import { app } from 'electron'
import { appendFileSync, mkdirSync, mkdtempSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gunzipSync } from 'node:zlib'
import { beforeEach, expect, test } from 'vitest'
import { ackDiagChunk, logLine, nextDiagChunk } from './diag-logs.ts'

let logs: string
const LOG = 'transmissao.jsonl'
const text = (gz: string) => gunzipSync(Buffer.from(gz, 'base64')).toString()

beforeEach(() => {
  const folder = mkdtempSync(join(tmpdir(), 'logs-'))
  app.setPath('userData', folder)
  logs = join(folder, 'logs')
  mkdirSync(logs)
})

test('lines written at once land in order', async () => {
  for (let n = 0; n < 200; n++) logLine({ t: 'x', n })
  const lines = () => readFileSync(join(logs, LOG), 'utf8').trim().split('\n')
  await expect.poll(lines).toHaveLength(200)
  expect(lines().map((line) => JSON.parse(line).n)).toEqual([...Array(200).keys()])
  expect(lines()[0]).toMatch(/^\{"at":"\d{4}-.*Z","t":"x","n":0\}$/)
})

test('a log above its limit makes room for a new one', async () => {
  writeFileSync(join(logs, LOG), 'x'.repeat(5_242_881))
  logLine({ t: 'novo' })
  await expect.poll(() => readFileSync(join(logs, LOG), 'utf8')).toContain('novo')
  expect(readFileSync(join(logs, 'transmissao.old.jsonl'))).toHaveLength(5_242_881)
})

test('sends each line once, also after the log was renamed', async () => {
  writeFileSync(join(logs, LOG), '{"n":1}\n{"n":2}\n{"n":')
  const first = (await nextDiagChunk())!
  expect(text(first.gz)).toBe('{"n":1}\n{"n":2}\n')
  await ackDiagChunk(first.key, first.end)
  await ackDiagChunk(first.key, 3) // an older answer changes nothing
  expect(await nextDiagChunk()).toBeNull()

  renameSync(join(logs, LOG), join(logs, 'transmissao.old.jsonl'))
  appendFileSync(join(logs, 'transmissao.old.jsonl'), '3}\n')
  const rest = (await nextDiagChunk())!
  expect(rest).toMatchObject({ key: first.key, offset: first.end })
  expect(text(rest.gz)).toBe('{"n":3}\n')
  // Asked for everything again, the ledger doesn't matter.
  expect((await nextDiagChunk({}))!.offset).toBe(0)
})

test('a line longer than a piece goes out in blocks', async () => {
  writeFileSync(join(logs, LOG), 'x'.repeat(6_291_456 + 10))
  const { end, offset } = (await nextDiagChunk())!
  expect([offset, end]).toEqual([0, 6_291_456])
})
