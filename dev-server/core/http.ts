import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { parseUrl } from '#shared/links.ts'
import { areaState, type App } from './app.ts'
import type { Account, Session } from '../people/records.ts'
import { Failure } from './failure.ts'
import { say } from './habits.ts'
import { Download, type Call, type Upload } from './routes.ts'
import { sessionOf } from '../people/sessions.ts'

const MB = 1024 * 1024

/** The page lies on another origin, so every call is cross-origin. */
const CORS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': 'Authorization, Content-Type, X-Session-Mode',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
  // The longest that browsers allow: until then an address costs no second trip.
  'Access-Control-Max-Age': '7200',
}

export async function answer(app: App, request: IncomingMessage, response: ServerResponse): Promise<void> {
  for (const [name, value] of Object.entries(CORS)) response.setHeader(name, value)
  if (request.method === 'OPTIONS') return void response.writeHead(204).end()

  const url = parseUrl(`http://server${request.url}`)
  if (!url) return void response.writeHead(400).end()
  const { pathname, searchParams } = url
  const picture = /^\/pictures\/([\w-]+)/.exec(pathname)
  if (picture) return sendPicture(app, picture[1], response)

  const method = request.method ?? 'GET'
  const path = pathname.replace(/^\/api\/v1(?=\/)/, '')
  const trouble = app.troubles.take(method, path)
  try {
    if (!trouble?.holdAnswer) trouble?.arrived?.()
    if (trouble?.delay) await wait(trouble.delay)
    await trouble?.hold
    if (trouble?.cut === 'request') return void request.socket.destroy()
    if (trouble?.fail)
      throw new Failure(trouble.fail, trouble.message ?? 'O servidor não conseguiu responder')

    const route = app.routes.find(path === pathname ? 'PAGE' : method, path)
    if (!route) throw new Failure(404, 'Não encontrado')
    const session = sessionOf(app, request.headers.authorization?.replace(/^Bearer /, ''))
    if (!session && !route.open) throw new Failure(401, 'Sua sessão terminou. Entre novamente.')
    if (session) session.lastUsedAt = new Date().toISOString()

    const sent = await readBody(request, path)
    const content = await understand(sent, request)
    const call: Call = {
      // Handlers of open routes don't read these two.
      me: (session && app.data.accounts.get(session.userId)) as Account,
      session: session as Session,
      params: route.params,
      query: Object.fromEntries(searchParams),
      address: request.socket.remoteAddress,
      userAgent: request.headers['user-agent'],
      ...content,
    }
    const run = async () => {
      const result = await route.handler(call)
      if (method !== 'GET') for (const tell of app.onChange) tell(call, path)
      return result
    }
    const result = await (method === 'POST' ? once(app, request, response, sent, run) : run())

    if (trouble?.answerDelay) await wait(trouble.answerDelay)
    if (trouble?.holdAnswer) {
      trouble.arrived?.()
      await trouble.holdAnswer
    }
    if (trouble?.cut === 'answer') return void request.socket.destroy()
    send(response, result instanceof Download ? result : say(app.habits, `${method} ${path}`, result))
  } catch (error) {
    // A session that has ended is one everywhere.
    const isRefusal = error instanceof Failure && error.status < 500 && error.status !== 401
    const isBlunt = isRefusal && app.habits.has('blunt')
    sendError(response, isBlunt ? new Failure(400, error.message, error) : error)
  }
}

/** Longer than a page waits for an answer, and shorter than a connection stays open with nothing to do. */
const REPEAT_MS = 40_000
/** Once it has arrived, what comes is somebody's next click. */
const ARRIVAL_MS = 1_000
const answersOf = areaState(() => new Map<string, { socket: Socket; answer: Promise<unknown> }>())

/**
 * A browser sends a request again by itself, also one that pays, when the connection ends before its answer: the second
 * one gets the answer of the first. On a connection that lives, two equal requests are two.
 */
function once(
  app: App,
  request: IncomingMessage,
  response: ServerResponse,
  sent: Buffer,
  run: () => Promise<unknown>,
): Promise<unknown> {
  const { headers, url, socket } = request
  const key = createHash('sha1').update(`${headers.authorization} ${url} `).update(sent).digest('base64')
  const answers = answersOf(app)
  const before = answers.get(key)
  const entry = { socket, answer: before?.socket.destroyed ? before.answer : run() }
  answers.set(key, entry)
  const forgetIn = (ms: number) =>
    void setTimeout(() => answers.get(key) === entry && answers.delete(key), ms).unref()
  forgetIn(REPEAT_MS)
  response.on('finish', () => forgetIn(ARRIVAL_MS))
  return entry.answer
}

const isForm = ({ headers }: IncomingMessage) => headers['content-type']?.startsWith('multipart/form-data')

async function readBody(request: IncomingMessage, path: string): Promise<Buffer<ArrayBuffer>> {
  const limit = isForm(request) ? 260 * MB : path === '/diag/logs' ? 10 * MB : MB
  const parts: Buffer[] = []
  let size = 0
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length
    // What is too much is still read, or the sender sees a broken connection instead of the answer.
    if (size <= limit) parts.push(part)
  }
  if (size > limit) throw new Failure(413, 'Isso é grande demais para enviar')
  return Buffer.concat(parts)
}

async function understand(
  bytes: Buffer<ArrayBuffer>,
  request: IncomingMessage,
): Promise<Pick<Call, 'body' | 'files'>> {
  if (isForm(request)) return { body: {}, files: await readForm(bytes, request.headers['content-type']!) }
  if (bytes.length === 0) return { body: {}, files: [] }
  try {
    return { body: JSON.parse(bytes.toString('utf8')), files: [] }
  } catch {
    throw new Failure(400, 'O pedido não é JSON válido')
  }
}

async function readForm(bytes: Buffer<ArrayBuffer>, type: string): Promise<Upload[]> {
  const form = await new Response(bytes, { headers: { 'Content-Type': type } }).formData().catch(() => {
    throw new Failure(400, 'O formulário está incompleto')
  })
  const files = form.getAll('file').filter((part) => part instanceof File)
  return Promise.all(
    files.map(async (file) => ({
      filename: file.name,
      type: file.type,
      bytes: new Uint8Array(await file.arrayBuffer()),
    })),
  )
}

function send(response: ServerResponse, result: unknown): void {
  if (result === undefined) return void response.writeHead(204).end()
  if (!(result instanceof Download)) {
    return void response.writeHead(200, { 'Content-Type': 'application/json' }).end(JSON.stringify(result))
  }
  const headers: Record<string, string> = {
    'Content-Type': result.type || 'application/octet-stream',
    // A file that somebody uploaded is never a page of this server.
    'X-Content-Type-Options': 'nosniff',
  }
  if (result.filename !== undefined) {
    headers['Content-Disposition'] = `attachment; filename*=UTF-8''${encodeURIComponent(result.filename)}`
  }
  if (result.onSent) response.on('finish', result.onSent)
  response.writeHead(200, headers).end(result.bytes)
}

function sendPicture(app: App, key: string, response: ServerResponse): void {
  const picture = app.data.pictures.get(key)
  if (!picture) return void response.writeHead(404).end()
  // A changed picture gets another address.
  response.writeHead(200, { 'Content-Type': picture.type, 'Cache-Control': 'max-age=31536000, immutable' })
  response.end(picture.bytes)
}

function sendError(response: ServerResponse, error: unknown): void {
  if (response.headersSent || response.destroyed) return
  const failure =
    error instanceof Failure ? error : new Failure(500, 'Algo deu errado no servidor', { code: 'INTERNAL' })
  if (failure !== error) console.error(error)
  const { status, code, message, details } = failure
  response.writeHead(status, { 'Content-Type': 'application/json' })
  response.end(JSON.stringify({ error: { code, message, details } }))
}
