import { api } from '#core/net/api.ts'
import { myId, useSession } from '#core/session/store.ts'
import { hostLog, putLinesBack, takeLines } from './diag-log.ts'

const MAX_PIECES = 12

async function compress(text: string): Promise<string> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('gzip'))
  const bytes = new Uint8Array(await new Response(packed).arrayBuffer())
  let binary = ''
  // Too many arguments at once overflow the stack.
  for (let at = 0; at < bytes.length; at += 32_768)
    binary += String.fromCharCode(...bytes.subarray(at, at + 32_768))
  return btoa(binary)
}

const version = () => useSession.getState().appInfo?.version ?? ''

async function uploadOwnLines(): Promise<void> {
  const lines = takeLines()
  if (!lines.length) return
  try {
    const gz = await compress(`${lines.join('\n')}\n`)
    const file = 'web-transmissao.jsonl'
    await api.post('/diag/logs', { file, platform: 'web', version: version(), offset: 0, gz })
  } catch (error) {
    putLinesBack(lines)
    throw error
  }
}

async function uploadHostLog(host: NonNullable<ReturnType<typeof hostLog>>, force: boolean): Promise<void> {
  const cursor: Record<string, number> | undefined = force ? {} : undefined
  for (let count = 0; count < MAX_PIECES; count++) {
    const piece = await host.chunk(cursor)
    if (!piece) return
    const { file, offset, end, key, gz } = piece
    await api.post('/diag/logs', { file, platform: 'app', version: version(), offset, gz })
    await host.ack(key, end)
    if (cursor) cursor[key] = end
  }
}

let running = false

/** Sends the technical log to the server; with `force` from its beginning. Fails quietly, the next run goes on. */
export async function uploadDiagLogs(force = false): Promise<void> {
  if (running || !myId()) return
  running = true
  try {
    const host = hostLog()
    await (host ? uploadHostLog(host, force) : uploadOwnLines())
  } catch {
    // What was acknowledged stays so.
  } finally {
    running = false
  }
}
