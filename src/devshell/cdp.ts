import { EventEmitter } from 'node:events'
import type { Readable, Writable } from 'node:stream'

type Params = Record<string, any>
interface Call {
  method: string
  ok: (result: any) => void
  fail: (error: Error) => void
}

/** A DevTools connection over --remote-debugging-pipe: JSON messages ended by a NUL. */
export class Cdp extends EventEmitter {
  private lastId = 0
  private readonly out: Writable
  private readonly calls = new Map<number, Call>()
  private readonly sessions = new Map<string, CdpSession>()

  constructor(out: Writable, input: Readable) {
    super()
    this.setMaxListeners(0)
    this.out = out
    out.on('error', () => {})
    let rest = ''
    input.setEncoding('utf8')
    input.on('data', (chunk: string) => {
      const parts = (rest + chunk).split('\0')
      rest = parts.pop()!
      for (const part of parts) this.receive(JSON.parse(part))
    })
    input.on('close', () => {
      for (const { method, fail } of this.calls.values()) fail(new Error(`${method}: the browser is gone`))
      this.calls.clear()
      this.emit('closed')
    })
  }

  private receive(message: any): void {
    if (message.id) {
      const call = this.calls.get(message.id)
      this.calls.delete(message.id)
      if (message.error) call?.fail(new Error(`${call.method}: ${message.error.message}`))
      else call?.ok(message.result)
    } else if (message.sessionId) this.session(message.sessionId).emit(message.method, message.params)
    else this.emit(message.method, message.params)
  }

  session(id: string): CdpSession {
    let session = this.sessions.get(id)
    if (!session) this.sessions.set(id, (session = new CdpSession(this, id)))
    return session
  }

  send(method: string, params: Params = {}, sessionId?: string): Promise<any> {
    const id = ++this.lastId
    return new Promise((ok, fail) => {
      this.calls.set(id, { method, ok, fail })
      this.out.write(JSON.stringify({ id, method, params, sessionId }) + '\0')
    })
  }
}

/** The messages of one page. */
export class CdpSession extends EventEmitter {
  private readonly cdp: Cdp
  readonly id: string

  constructor(cdp: Cdp, id: string) {
    super()
    this.setMaxListeners(0)
    this.cdp = cdp
    this.id = id
  }

  send(method: string, params: Params = {}): Promise<any> {
    return this.cdp.send(method, params, this.id)
  }
}
