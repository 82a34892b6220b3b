/** The technical log of calls and shares on this computer, and the pieces of it that the server hasn't got yet. */
import type { DiagChunk, DiagCursor } from '#shared/host/bridge.ts'
import { lane } from '#shared/lane.ts'
import { clamp } from '#shared/numbers.ts'
import { app } from 'electron'
import { appendFile, mkdir, open, readdir, readFile, rename, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import { writeWhole } from './files.ts'

const MAX_LOG = 5_242_880
const CHUNK_RAW = 6_291_456
const NEWLINE = 10

const inLogs = (name: string) => join(app.getPath('userData'), 'logs', name)
const LOG = 'transmissao.jsonl'
const OLD_LOG = 'transmissao.old.jsonl'

/** Lines written at once would land out of order. */
const inTurn = lane()

export function logLine(record: Record<string, unknown>): void {
  const line = JSON.stringify({ at: new Date().toISOString(), ...record }) + '\n'
  // A line that can't be written is lost; nobody waits for it.
  inTurn(() => append(line)).catch(() => {})
}
async function append(line: string): Promise<void> {
  await mkdir(inLogs(''), { recursive: true })
  const size = await stat(inLogs(LOG)).then(
    (found) => found.size,
    () => 0,
  )
  if (size > MAX_LOG) await rename(inLogs(LOG), inLogs(OLD_LOG))
  await appendFile(inLogs(LOG), line)
}

interface LogFile {
  name: string
  /** Stays the same when the file is renamed. */
  key: string
  born: number
  size: number
}
async function logFiles(): Promise<LogFile[]> {
  const names = (await readdir(inLogs(''))).filter((name) => /^[a-z0-9._-]{1,60}\.jsonl$/.test(name))
  const files = names.map(async (name) => {
    const { birthtimeNs, ino, size } = await stat(inLogs(name), { bigint: true })
    const born = Math.round(Number(birthtimeNs) / 1e6)
    // Windows gives a new file the creation time of one that had its name until just now.
    const key = process.platform === 'win32' ? `${born}-${ino}` : String(born)
    return { name, key, born, size: Number(size) }
  })
  return (await Promise.all(files)).toSorted((a, b) => a.born - b.born)
}

/** How far the server has each file. */
async function readLedger(): Promise<DiagCursor> {
  try {
    const ledger = JSON.parse(await readFile(inLogs('enviado.json'), 'utf8'))
    return ledger && typeof ledger === 'object' && !Array.isArray(ledger) ? ledger : {}
  } catch {
    return {}
  }
}

export async function nextDiagChunk(cursor?: DiagCursor): Promise<DiagChunk | null> {
  const files = await logFiles().catch(() => [])
  const sent = cursor ?? (await readLedger())
  for (const { name, key, size } of files) {
    const offset = clamp(Math.trunc(Number(sent[key])) || 0, 0, size)
    if (offset === size) continue
    const bytes = await readPart(inLogs(name), offset, Math.min(CHUNK_RAW, size - offset))
    const lines = bytes.subarray(0, bytes.lastIndexOf(NEWLINE) + 1)
    // A line longer than a piece goes out in blocks; an unfinished one waits for its end.
    const piece = lines.length || bytes.length < CHUNK_RAW ? lines : bytes
    if (!piece.length) continue
    const gz = (await promisify(gzip)(piece)).toString('base64')
    return { file: name, offset, end: offset + piece.length, key, gz }
  }
  return null
}
async function readPart(path: string, position: number, length: number): Promise<Buffer> {
  const file = await open(path)
  try {
    const { buffer, bytesRead } = await file.read(Buffer.alloc(length), 0, length, position)
    return buffer.subarray(0, bytesRead)
  } finally {
    await file.close()
  }
}

export async function ackDiagChunk(key: string, end: number): Promise<void> {
  const [ledger, files] = await Promise.all([readLedger(), logFiles().catch(() => null)])
  const known = Object.entries({ ...ledger, [key]: Math.max(Number(ledger[key]) || 0, end) })
  const kept = files ? known.filter(([entry]) => files.some((file) => file.key === entry)) : known
  try {
    writeWhole(inLogs('enviado.json'), JSON.stringify(Object.fromEntries(kept)))
  } catch {
    // The next upload sends the same piece again.
  }
}
